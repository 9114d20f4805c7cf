/*
 * Lets a customer look up earlier network payments, either by a listed period or by a first and
 * last day, and answers with one list ready to show. The request fields are first turned into a
 * test for a single payment, which then filters the customer's payments. A search with bad fields
 * is refused even when there are no payments.
 */
import dayjs from 'dayjs'
import type { CodeList } from '../../../src/viewModels/mobileRecharge/billReplies'
import type { PaymentHistory, SearchLimits } from '../../../src/viewModels/mobileRecharge/paymentReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { networkPaymentsOf, type NetworkPayment } from '../billNetwork/bills'
import { momentText, readSentPeriod, today } from '../dates'
import { accountName } from '../ledger'
import { barredMoney } from '../money'
import type { Sent } from '../sparse'

/** The periods by which payments can be looked for, in days up to today. */
const PERIODS: Record<string, [text: string, days: number]> = {
  D7: ['Last 7 days', 7],
  D30: ['Last 30 days', 30],
  D90: ['Last 90 days', 90],
  D365: ['Last 365 days', 365],
}

const MOST_DAYS = 365

/**
 * Content carries the code and Value the text, so a search has to send back "D7", not "Last 7
 * days".
 */
export const offerPeriods = (): [Sent<CodeList>, Sent<SearchLimits>] => [
  { cocdList: Object.entries(PERIODS).map(([Content, [Value]]) => ({ Content, Value })) },
  { initialDate: 30, totalDays: String(MOST_DAYS) },
]

function readSearch(fields: Fields): (payment: NetworkPayment) => boolean {
  if (fields.searchBy === 'TXN_PERIOD') {
    const [, days] = PERIODS[fields.period ?? ''] ?? []
    if (!days) throw new Refusal('Please choose a period of the list.')
    // A payment made exactly at this moment still counts. With D7 on 10 March the search begins on
    // 3 March.
    const first = dayjs(today()).subtract(days, 'day')
    return ({ at }) => !first.isAfter(at)
  }
  const { from, to = today(), includes } = readSentPeriod(fields)
  if (!from) throw new Refusal('Please enter the first day.')
  // A difference of exactly 365 days passes, such as 1 January 2025 to 1 January 2026.
  if (dayjs(to).diff(from, 'day') > MOST_DAYS)
    throw new Refusal(`Please choose a period of ${MOST_DAYS} days or less.`)
  return ({ at }) => includes(at)
}

/** A biller confirms on the next day what it has got. */
const statusOf = ({ at }: NetworkPayment) =>
  dayjs(at).isBefore(today()) ? 'Confirmed by the biller' : 'Sent to the biller'

/** The latest first. */
export function searchPayments({ session: { customer }, fields }: Call): Sent<PaymentHistory>[] {
  // The stored list has the latest last. Filtering makes a new array, so reversing it leaves the
  // customer's own list in order.
  const found = networkPaymentsOf(customer).filter(readSearch(fields)).reverse()
  return [
    {
      vpaTxnList: found.map(payment => ({
        vpaTxnIndex: payment.requestId,
        requestId: payment.requestId,
        txnRefId: payment.reference,
        billerName: payment.biller,
        amount: barredMoney(payment.amount),
        date: momentText(customer, payment.at),
        txnStatus: statusOf(payment),
        debitAccount: accountName(payment.account),
      })),
    },
  ]
}
