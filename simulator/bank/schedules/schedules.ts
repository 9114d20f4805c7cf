/*
 * Finds a customer's scheduled orders and turns them into the records the app reads. Lists are
 * filtered by payer and by a condition of the caller, then sorted by next payment day. Single
 * orders are found by reference, with or without a check that they have not been stopped. Days and
 * remaining counts are worked out from the schedule on each call, so they follow payments and
 * changes.
 */
import dayjs from 'dayjs'
import type {
  LandingRecord,
  ScheduleDetails,
  ScheduledTransfer,
} from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Call } from '../adapter'
import { dateText, patternOf, today } from '../dates'
import { accountName } from '../ledger'
import { amountText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { FREQUENCIES, HOLIDAY_RULES, nextDay, transfersOf, type ScheduledOrder } from '../transfers/transfers'

const repeats = ({ schedule }: ScheduledOrder) => schedule.frequency !== 'O'

const rowOf = (order: ScheduledOrder): Sent<ScheduledTransfer> => ({
  referenceID: order.reference,
  type: order.to.type,
  existingFreqType: repeats(order) ? 'R' : 'O',
  billBeneficiaryName: order.to.name,
  toAccount: order.to.accountNumber,
  fromAccount: accountName(order.from),
  transAmount: amountText(order.amount),
  txnCurrency: RUPEES,
  transDate: dateText(order.payer, nextDay(order.schedule)),
  txnFrequency: FREQUENCIES[order.schedule.frequency],
  transStatusDesc: order.isStopped ? 'Cancelled' : 'Scheduled',
})

/**
 * The two dates set the period that the record states and filter nothing. Leaving out orders
 * beyond them is up to isWanted, which gets the next payment day for this.
 */
interface Search {
  from?: Date
  to?: Date
  isWanted(order: ScheduledOrder, day: Date): boolean
}

/** The scheduled payments by their next days. Without an end, the period holds them all. */
export function scheduleRecord(
  { bank, session: { customer } }: Call,
  { to, from = to && to < today() ? to : today(), isWanted }: Search,
): Sent<LandingRecord> {
  // When the period ends before today and has no start, it starts on its last day, since today
  // would come after the end. Filtering makes a new array, so the sort leaves the bank's own order
  // alone.
  const orders = transfersOf(bank)
    .scheduled.filter(order => order.payer === customer && isWanted(order, nextDay(order.schedule)))
    .sort((a, b) => nextDay(a.schedule).getTime() - nextDay(b.schedule).getTime())
  const days = orders.map(order => nextDay(order.schedule).getTime())
  // 30 days from the start, or the last listed payment if that is later. From 10 March this gives
  // 9 April, but a payment on 20 April moves the end to that day. With no orders, the 30 days
  // stand.
  const end = to ?? new Date(Math.max(dayjs(from).add(30, 'day').valueOf(), ...days))
  return {
    ServerDate: dateText(customer),
    userDateFormat: patternOf(customer),
    fromDate: dateText(customer, from),
    toDate: dateText(customer, end),
    scheduleList: orders.map(rowOf),
  }
}

/** Those that are still to be paid: the single ones, and then the repeating ones. */
export const scheduleRecords = (call: Call): Sent<LandingRecord>[] =>
  [false, true].map(isRepeating =>
    scheduleRecord(call, { isWanted: order => !order.isStopped && repeats(order) === isRepeating }),
  )

/** The customer's scheduled payment that a request names, by the reference that the list gives. */
export function scheduledOrderOf({ bank, session, fields }: Call): ScheduledOrder {
  // The payer is compared too, so a reference of another customer is refused just like one that
  // does not exist.
  const order = transfersOf(bank).scheduled.find(
    ({ payer, reference }) => payer === session.customer && reference === fields.referenceID,
  )
  if (!order) throw new Refusal('This transfer is no longer scheduled.')
  return order
}

/** The scheduled payment that a request names, if it has payments to come. */
export function scheduledOf(call: Call): ScheduledOrder {
  const order = scheduledOrderOf(call)
  if (order.isStopped) throw new Refusal('This transfer is no longer scheduled.')
  return order
}

/**
 * The count is what remains: 6 payments with 2 tried give "4". A single payment has an empty
 * count, and nDays is "0" unless the frequency is "N".
 */
export function detailsOf({ schedule }: ScheduledOrder): ScheduleDetails {
  const { frequency, days, payments, tried, holidayRule } = schedule
  const isOnce = frequency === 'O'
  return {
    recurringFrequency: FREQUENCIES[frequency],
    nDays: frequency === 'N' ? String(days) : '0',
    noOfInstallments: isOnce ? '' : String(payments - tried),
    selectedHolCriteriaDesc: HOLIDAY_RULES[holidayRule],
  }
}
