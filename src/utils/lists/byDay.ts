import { dateOf } from '../format/dates'

/**
 * Sorts rows by the days that they name in the customer's pattern: the earliest first, or the latest. Those without a
 * day come last.
 */
export function byDay<Row>(
  rows: readonly Row[],
  dayOf: (row: Row) => string,
  userDateFormat: string,
  first: 'earliest' | 'latest' = 'earliest',
): Row[] {
  const direction = first === 'earliest' ? 1 : -1
  // Many rows are of one day, and reading a date takes time.
  const days = [...new Set(rows.map(dayOf))]
  const places = new Map(
    days.map(day => [day, direction * dateOf(day, userDateFormat).getTime() || Infinity]),
  )
  return rows
    .map(row => ({ row, place: places.get(dayOf(row))! }))
    .sort((one, other) => (one.place === other.place ? 0 : one.place - other.place))
    .map(({ row }) => row)
}
