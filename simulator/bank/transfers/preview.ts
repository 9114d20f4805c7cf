import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { TransferPreview, TransferResult } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Adapter, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { accountOf } from '../ledger'
import { amountText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { destinations } from './destinations'
import { checkOrder, readAmount, readSchedule, startText, type When } from './orders'
import { FREQUENCIES, HOLIDAY_RULES, matterOf, transfersOf, type Destination } from './transfers'

type Who = keyof typeof destinations
export type TransferKind = `${Who} ${When}`

const RESULT_FIELDS = {
  payee: 'transferBeneficiaryResponse',
  own: 'transferStatusMessage',
  adhoc: 'adhocTransferResponse',
} as const

/** What is asked for, until somebody says what kind of request it is and how it is answered. */
type Held = Omit<Request, 'kind' | 'answer'>

/** Checks a transfer. What comes of it is to be authorised, beside what the customer is shown of it. */
export function prepareTransfer(
  call: Call,
  destinationOf: (call: Call) => Destination,
  when: When,
): { preview: Sent<TransferPreview>; request: Held } {
  const { customer: payer } = call.session
  const { fromIndex, remarks = '' } = call.fields
  const from = accountOf(payer, 'OPR', fromIndex)
  const { amount, entered, exchangeRate } = readAmount(call)
  const order = checkOrder({ payer, from, to: destinationOf(call), amount, remarks })
  const transfers = transfersOf(call.bank)
  const schedule = when === 'now' ? undefined : readSchedule(call.fields, when)
  if (!schedule) transfers.check(order)
  else if (order.to.network === 'IMF')
    throw new Refusal('IMPS sends money at once. To send it on a date, choose another transfer type.')

  return {
    preview: {
      enteredAmt: amountText(entered),
      ...(exchangeRate && { exchangeRate }),
      ...(schedule && {
        recFreq: FREQUENCIES[schedule.frequency],
        recNdays: schedule.frequency === 'N' ? String(schedule.days) : '',
        recNoInstall: String(schedule.payments),
        holCrit: HOLIDAY_RULES[schedule.holidayRule],
      }),
    },
    request: {
      auth: 'Transaction Password',
      rules: ['DIRECTOR', 'IN_TURN'],
      matter: matterOf(order, schedule),
      carryOut() {
        // Whom a company's approvers have let wait may have left the list.
        destinationOf(call)
        if (!schedule) return `The money is sent. Your reference number is ${transfers.pay(order).reference}.`
        transfers.schedule(order, schedule)
        return `The transfer is scheduled ${startText(order.payer, schedule)}.`
      },
      stands: () => transfers.holds(schedule),
    },
  }
}

/** The adapter that checks one kind of transfer, and holds it until it is authorised. */
export function previews(who: Who, when: When): Adapter {
  return call => {
    const { preview, request } = prepareTransfer(call, destinations[who], when)
    const field = who === 'payee' && when === 'repeating' ? 'messagedescription' : RESULT_FIELDS[who]
    const kind: TransferKind = `${who} ${when}`
    const answer = (words: string): Sent<TransferResult>[] => [{ [field]: words }]
    const auth = who === 'adhoc' ? 'SMS OTP' : request.auth
    return askToAuthorise(call, { ...request, kind, auth, answer }, preview)
  }
}

/**
 * For the sample page that asks for the approvers and nothing else: they let a rupee go from the customer's first account
 * to the second.
 */
export function previewApproval(call: Call): ResponseRecord[] {
  const fields = { fromIndex: '0', toIndex: '1', amount: '1', currency: RUPEES }
  const { request } = prepareTransfer({ ...call, fields }, destinations.own, 'now')
  return askToAuthorise(call, {
    ...request,
    kind: 'approvalSample',
    auth: '',
    company: call.bank.customer('company'),
    answer: successMessage => [{ successMessage }],
  })
}
