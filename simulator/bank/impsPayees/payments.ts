import type { ResultRecord } from '../../../src/viewModels/payee/replies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { today } from '../dates'
import { accountOf } from '../ledger'
import { amountText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { checkOrder, readAmount, readSchedule, withDay } from '../transfers/orders'
import { matterOf, transfersOf } from '../transfers/transfers'
import { impsPayeeIn, stillImpsPayee } from './impsPayees'
import { accountReached } from './reach'

/** Holds a payment to an IMPS payee until it is authorised. */
export function askToPayImpsPayee(call: Call) {
  const { bank, session, fields } = call
  const payer = session.customer
  const payee = impsPayeeIn(call)
  const { entered: amount, currency } = readAmount(call)
  if (currency !== RUPEES) throw new Refusal('IMPS pays in rupees.')
  const order = checkOrder({
    payer,
    from: accountOf(payer, 'OPR', fields.fromIndex),
    // The list from which other transfers choose their payees has nobody who is paid by IMPS alone.
    to: {
      type: 'ABN',
      name: payee.nickName,
      accountNumber: payee.accountNo || payee.mobileNo,
      network: 'IMF',
      account: accountReached(bank, payee),
    },
    amount,
    remarks: fields.remarks ?? '',
  })
  if (readSchedule(withDay(fields), 'once').first > today()) throw new Refusal('IMPS can only be paid now.')
  transfersOf(bank).check(order)

  const request: Request = {
    kind: 'payImpsPayee',
    auth: 'Transaction Password',
    rules: ['DIRECTOR', 'IN_TURN'],
    matter: matterOf(order),
    carryOut() {
      // Whom a company's approvers have let wait may have left the list.
      stillImpsPayee(payer, payee)
      return `The money is sent. Your reference number is ${transfersOf(bank).pay(order).reference}.`
    },
    answer: (words): Sent<ResultRecord>[] => [{ addBeneficiaryResponse: words }],
  }
  return askToAuthorise(call, request, { enteredAmt: amountText(amount) })
}
