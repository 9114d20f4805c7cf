/*
 * Answers requests to pay a biller from the customer's list, or any provider by its name, whether
 * now, once on a later day or repeatedly. The adapters before the preview offer accounts, billers
 * and the code fields to fill in. billPreviews then reads an order and hands askToAuthorise a
 * request, whose carryOut pays or schedules it. Both ways of naming the payee meet in
 * destinations, so the rest of the path is shared.
 */
import type {
  AdhocBillerOffer,
  BillPreview,
  BillResult,
} from '../../../src/viewModels/moveMoney/billPayment/replies'
import type { TransferOffer } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Adapter, type Call, type Fields } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { billDestination, billerIn } from '../billers/billers'
import { PROVIDERS, type Provider } from '../billers/directory'
import { codesIn, readCode } from '../billers/requests'
import { listBillers } from '../billers/views'
import { ONLY_RUPEES } from '../branches'
import { accountOf } from '../ledger'
import { RUPEES } from '../money'
import type { Sent } from '../sparse'
import { offer } from '../transfers/offers'
import { readAmount, readSchedule, startText, type When } from '../transfers/orders'
import {
  FREQUENCIES,
  HOLIDAY_RULES,
  matterOf,
  transfersOf,
  type Destination,
  type Order,
  type Schedule,
} from '../transfers/transfers'

export const toBiller = (call: Call): Sent<TransferOffer>[] => [
  { ...offer(call), billerList: listBillers(call.session.customer), currencyList: ONLY_RUPEES },
]

/** Whom anybody can pay. Requests tell their names. */
export const listAdhocBillers = (): Sent<AdhocBillerOffer>[] => [
  { billersList: PROVIDERS.map(({ name, description }) => ({ billerName: name, billerDesc: description })) },
]

/**
 * Gives undefined for an unknown name, which toScannedBiller needs; providerOf turns that into a
 * refusal. The match is exact, case included.
 */
const namedProvider = ({ billerName }: Fields) => PROVIDERS.find(({ name }) => name === billerName)

function providerOf(fields: Fields): Provider {
  const provider = namedProvider(fields)
  if (!provider) throw new Refusal('This biller is no longer on offer. Please choose another one.')
  return provider
}

const codesOf = ({ labels }: Provider): Sent<AdhocBillerOffer> => ({
  billerFields: labels.map(({ name, type, size }) => ({
    billerFieldsKey: name,
    billerFieldsTagType: type === 'numeric' ? 'number' : 'text',
    billerFieldsTagSize: String(size),
  })),
})

export const askForCodes = ({ fields }: Call) => [codesOf(providerOf(fields))]

/** A scanned bill names its biller. The app finds out whether there is one, and tells the customer. */
export function toScannedBiller({ fields }: Call): Sent<AdhocBillerOffer>[] {
  const provider = namedProvider(fields)
  // An unknown biller still gets its record, though an empty one, so that the list of billers is
  // followed by a second part either way.
  return [...listAdhocBillers(), provider ? codesOf(provider) : {}]
}

/** The ways in which a request names whose bill is paid. */
const destinations = {
  biller: (call: Call): Destination => billDestination(billerIn(call)),

  adhoc({ fields }: Call): Destination {
    const { id, name, labels } = providerOf(fields)
    const codes = codesIn(fields)
    // A provider with three labels needs '2' here. The comparison is between texts, so a missing
    // count is refused as well.
    if (fields.consumerCodeCount !== String(labels.length - 1)) {
      throw new Refusal('Please enter all that the biller knows you by.')
    }
    // Every label is read, so that a bad code in any place is refused, but only the first code
    // becomes the account number. The default covers a provider without labels.
    const [consumerCode = ''] = labels.map((label, at) => readCode(label, codes[at]))
    return { type: 'ABL', name, accountNumber: consumerCode, providerId: id }
  },
}

/** What a biller who is not registered can be paid from. In a scanned bill's reply it stands second. */
export function toAdhocBiller(call: Call): Sent<TransferOffer>[] {
  // Called for its refusals alone: wrong codes stop the customer here, before an account is
  // offered.
  destinations.adhoc(call)
  const offers = [{ ...offer(call), currencyList: ONLY_RUPEES }]
  return call.fields.isScanned === 'true' ? [{}, ...offers] : offers
}

type Who = keyof typeof destinations
/**
 * Built from the keys of destinations, so a new way of naming a payee brings its kinds with it.
 */
export type BillKind = `${Who} bill ${When}`

/**
 * Needs an entry for each key of destinations, since the answer looks up its field by who.
 */
const RESULT_FIELDS = { biller: 'billerPayResponse', adhoc: 'adhocTransferResponse' } as const

/**
 * The amount and its currency are read before the account and the payee, so a request with several
 * faults is refused for the amount first.
 */
function readOrder(call: Call, who: Who): Order {
  const { currency, entered: amount } = readAmount(call)
  if (currency !== RUPEES) throw new Refusal('Please enter an amount in rupees.')
  const { customer: payer } = call.session
  const { fromIndex, remarks = '' } = call.fields
  return { payer, from: accountOf(payer, 'OPR', fromIndex), to: destinations[who](call), amount, remarks }
}

/**
 * The days go out only with 'N', and the instalments with whatever is not 'O'. So 'N' with 10 days
 * and 2 payments gives nDays '10' and instalments '2'.
 */
const describe = ({ frequency, days, payments, holidayRule }: Schedule): Sent<BillPreview> => ({
  frequency: FREQUENCIES[frequency],
  holidays: HOLIDAY_RULES[holidayRule],
  ...(frequency === 'N' && { nDays: String(days) }),
  ...(frequency !== 'O' && { instalments: String(payments) }),
})

/** The adapter that checks one kind of bill payment, and holds it until it is authorised. */
export function billPreviews(who: Who, when: When): Adapter {
  // The outer function fixes who and when for one service; this inner one runs for each request
  // and holds its own order.
  return call => {
    const transfers = transfersOf(call.bank)
    const order = readOrder(call, who)
    const schedule = when === 'now' ? undefined : readSchedule(call.fields, when)
    // Only a payment for now is checked here. A scheduled one has its date read instead, and goes
    // to transfers.schedule once it is authorised.
    if (!schedule) transfers.check(order)

    const kind: BillKind = `${who} bill ${when}`
    const request: Request = {
      kind,
      auth: who === 'adhoc' ? 'SMS OTP' : 'Transaction Password',
      matter: matterOf(order, schedule),
      // Works with the order and the call of the preview, which it closes over. What was shown is
      // therefore what is paid, whatever fields the submission carries.
      carryOut() {
        // Whom a company's approvers have let wait may have left the list.
        destinations[who](call)
        if (!schedule) return `The bill is paid. Your reference number is ${transfers.pay(order).reference}.`
        transfers.schedule(order, schedule)
        return `The bill payment is scheduled ${startText(order.payer, schedule)}.`
      },
      stands: () => transfers.holds(schedule),
      answer: (words): Sent<BillResult>[] => [{ [RESULT_FIELDS[who]]: words }],
    }
    // For a payment without a schedule the spread adds nothing, and the preview holds just the
    // remarks.
    return askToAuthorise(call, request, { ...(schedule && describe(schedule)), remarks: order.remarks })
  }
}
