import type { TransferPreview, TransferResult } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Adapter, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { accountOf } from '../ledger'
import { amountText } from '../money'
import type { Sent } from '../sparse'
import { destinations } from './destinations'
import { checkOrder, readAmount, readSchedule, startText, type When } from './orders'
import { FREQUENCIES, HOLIDAY_RULES, matterOf, transfersOf, type Order } from './transfers'

type Who = keyof typeof destinations
export type TransferKind = `${Who} ${When}`

const RESULT_FIELDS = {
  payee: 'transferBeneficiaryResponse',
  own: 'transferStatusMessage',
  adhoc: 'adhocTransferResponse',
} as const

function readOrder(call: Call, who: Who): Order {
  const { customer: payer } = call.session
  const { fromIndex, remarks = '' } = call.fields
  const from = accountOf(payer, 'OPR', fromIndex)
  const to = destinations[who](call)
  return checkOrder({ payer, from, to, amount: readAmount(call).amount, remarks })
}

/** The adapter that checks one kind of transfer, and holds it until it is authorised. */
export function previews(who: Who, when: When): Adapter {
  return call => {
    const transfers = transfersOf(call.bank)
    const order = readOrder(call, who)
    const schedule = when === 'now' ? undefined : readSchedule(call.fields, when)
    if (!schedule) transfers.check(order)
    else if (order.to.network === 'IMF') throw new Refusal('IMPS can only be paid now.')

    const { entered, exchangeRate } = readAmount(call)
    const preview: Sent<TransferPreview> = {
      enteredAmt: amountText(entered),
      ...(exchangeRate && { exchangeRate }),
      ...(schedule && {
        recFreq: FREQUENCIES[schedule.frequency],
        recNdays: schedule.frequency === 'N' ? String(schedule.days) : '',
        recNoInstall: String(schedule.payments),
        holCrit: HOLIDAY_RULES[schedule.holidayRule],
      }),
    }
    const field = who === 'payee' && when === 'repeating' ? 'messagedescription' : RESULT_FIELDS[who]
    const kind: TransferKind = `${who} ${when}`
    const request: Request = {
      kind,
      auth: who === 'adhoc' ? 'SMS OTP' : 'Transaction Password',
      rules: ['DIRECTOR', 'IN_TURN'],
      matter: matterOf(order, schedule),
      carryOut() {
        // Whom a company's approvers have let wait may have left the list.
        destinations[who](call)
        if (!schedule) return `The money is sent. Your reference is ${transfers.pay(order).reference}.`
        transfers.schedule(order, schedule)
        return `The transfer is scheduled ${startText(order.payer, schedule)}.`
      },
      answer: (words): Sent<TransferResult>[] => [{ [field]: words }],
    }
    return askToAuthorise(call, request, preview)
  }
}
