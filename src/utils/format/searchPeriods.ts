import dayjs from 'dayjs'
import { isValidDate } from './dates'
import { noDateParts, type SearchDate, type SearchDates } from './searchFields'

export const PERIOD = { NONE: 0, WEEK: 1, MONTH: 2, THREE_MONTHS: 3, ONE_DAY: 4, RANGE: 5 } as const

/** What is no date stays an invalid one, so that its field can say so. */
const dayOf = (date: SearchDate) => (!date || date === 'null' ? '' : dayjs(date).startOf('day').toDate())

const twoDigits = (number: number) => String(number).padStart(2, '0')

const partsOf = (day: Date | ''): [string, string, string] =>
  isValidDate(day)
    ? [twoDigits(day.getDate()), twoDigits(day.getMonth()), String(day.getFullYear())]
    : ['', '', '']

function between(first: SearchDate, last: SearchDate): SearchDates {
  const [from, to] = [dayOf(first), dayOf(last)] as const
  const dates = { ...noDateParts(), trxnSearchByDate1: from, trxnSearchByDate2: to }
  ;[dates.txnSrcFromDate_day, dates.txnSrcFromDate_month, dates.txnSrcFromDate_year] = partsOf(from)
  ;[dates.txnSrcToDate_day, dates.txnSrcToDate_month, dates.txnSrcToDate_year] = partsOf(to)
  return dates
}

/** A month that is too short for today's number begins the period with its last day. */
function startOf(period: number, today: Date): Date {
  if (period === PERIOD.WEEK) return dayjs(today).subtract(7, 'day').toDate()
  const months = period === PERIOD.MONTH ? 1 : period === PERIOD.THREE_MONTHS ? 3 : 0
  return dayjs(today).subtract(months, 'month').toDate()
}

/** The first and the last day of a period that ends `today`, or of one that the customer has named. */
export function searchDates(option: unknown, today: Date, date1: SearchDate, date2: SearchDate): SearchDates {
  const period = parseInt(String(option))
  if (!period) return { ...noDateParts(), trxnSearchByDate1: 'null', trxnSearchByDate2: 'null' }
  if (period < PERIOD.ONE_DAY) return between(startOf(period, today), today)
  if (period > PERIOD.RANGE) return noDateParts()
  return between(date1, period === PERIOD.RANGE ? date2 : date1)
}
