import { looselyEqual, numericReading, textForm } from './values'

/** The first three numbers of a text such as "2024-05-31". */
const parts = (value: unknown) =>
  textForm(value)
    .split('-')
    .map(part => Math.trunc(numericReading(part)))

/**
 * Local midnight of the day that a text names. Days and months out of range carry on into the next ones;
 * a text that names no day gives an invalid date. An empty value comes back as it is.
 */
function midnight<T>(value: T, order: (numbers: number[]) => number[]): T | Date {
  if (looselyEqual(value, '')) return value
  const [year = NaN, month = NaN, day = NaN] = order(parts(value))
  return new Date(year, month - 1, day)
}

/** Reads year, month and day. */
export function parseDate<T>(value: T): T | Date {
  return midnight(value, numbers => numbers)
}

/** Reads month, day and year. */
export function parseDateTwo<T>(value: T): T | Date {
  return midnight(value, ([month = NaN, day = NaN, year = NaN]) => [year, month, day])
}
