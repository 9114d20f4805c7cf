import { maybe, needed, read, textOrNumber } from '../../../src/utils/connection/blanks'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { readRecord } from '../../../src/utils/connection/records'
import type { PhoneBillOffer, PhoneBillResult } from '../../../src/viewModels/mobileRecharge/billReplies'
import type { TransferOffer } from '../../../src/viewModels/moveMoney/replies'
import type { ChosenBill } from '../../phone/bills'
import { Refusal, type Call } from '../adapter'
import { offerRules } from '../approvals/rules'
import { choiceIn, settle, tellResult, type Request } from '../authorisation'
import { detailsOf } from '../identity/people'
import { accountOf, ownAccounts } from '../ledger'
import { RUPEES, writtenMoney } from '../money'
import { tellOfDeed } from '../repeats'
import { challenge } from '../signIn/stepUp'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'
import { readAmount } from '../transfers/orders'
import { matterOf, transfersOf } from '../transfers/transfers'
import { claimOf, orderFor } from './bills'

/** Bills that the component on the customer's phone has named. The app hands them on as they came. */
const chosenBill = {
  paidAmount: textOrNumber,
  transactionNumber: needed(''),
  billerName: needed(''),
  customerNumber: '',
  billNumber: '',
}

/** The component knows its customers by their mobile number, without the dialling code of India. */
export const openComponent = ({ session }: Call): Sent<PhoneBillResult>[] => [
  { CUSTOMER_MOB_NO: detailsOf(session.customer).mobile.slice(-12) },
]

const billIn = ({ fields }: Call) => read(maybe(chosenBill), readRecord(fields.bill ?? ''))

/** Whose bill it is, what it can be paid from, and who has to approve that. */
export const accountsForBill = (call: Call): ResponseRecord[] => {
  const { session } = call
  const offer: Sent<TransferOffer & PhoneBillOffer> = {
    BILLER_NAME: billIn(call)?.billerName,
    fromAccountsList: ownAccounts(session.customer),
  }
  return session.customer.approvers ? [offer, offerRules(session, {})] : [offer]
}

/** The component's transactions that were carried out, by their numbers. Each is paid once, however often it is sent. */
const paidBills = perCustomer(() => new Map<string, Request>())

function readBill(call: Call): ChosenBill & { amount: bigint } {
  const bill = billIn(call)
  const { entered: amount, currency } = readAmount(call)
  if (!bill || currency !== RUPEES || String(amount) !== String(bill.paidAmount)) {
    throw new Refusal('This bill could not be read. Please choose it again.')
  }
  return { ...bill, paidAmount: Number(bill.paidAmount), amount }
}

/** The page on which a bill is paid asks for no proof, so the customer gives it in a challenge. */
export function payPhoneBill(call: Call): ResponseRecord[] {
  const { bank, session, fields } = call
  const { customer } = session
  const { transactionNumber, billerName, customerNumber, billNumber, amount } = readBill(call)
  const paid = paidBills(customer)
  const earlier = paid.get(transactionNumber)
  if (earlier) return tellResult(call, earlier)

  const account = accountOf(customer, 'OPR', fields.fromIndex)
  const claim = billNumber ? claimOf(bank, billNumber, amount) : undefined
  const bill = { biller: { name: billerName }, codes: [customerNumber], amount, claim }
  const order = orderFor(bill, { payer: customer, from: account, amount, remarks: '' })
  transfersOf(bank).check(order)

  let reference = ''
  const request: Request = {
    kind: 'phoneBill',
    auth: '',
    matter: matterOf(order),
    // The component numbers each transaction anew.
    asked: { ...fields, bill: undefined },
    onWait: given => (reference = given),
    carryOut() {
      ;({ reference } = transfersOf(bank).pay(order))
      return `The bill is paid. Your reference number is ${reference}.`
    },
    answer: (successMessage, isDone): Sent<PhoneBillResult>[] => [
      {
        successMessage,
        txnRefId: reference,
        status: isDone ? 'SUCCESS' : 'PENDING',
        AccountNo: account.number,
        BBPS_SDK_TXN_NO: transactionNumber,
      },
    ],
  }
  tellOfDeed(session, request)
  const choice = choiceIn(call, request)
  const pay = () => {
    const result = settle(call, request, choice)
    paid.set(transactionNumber, request)
    return result
  }
  const SMSOTPMessage = `Enter the OTP that we sent to your phone. You need it to pay ${writtenMoney(amount)} to ${billerName}.`
  return challenge(session, 'SMS_OTP', pay, { SMSOTPMessage })
}
