import { dayParts } from './dates'

/** The first and the last day of a period, as requests send them. */
export const noPeriodParts = () => ({
  fromDateDay: '',
  fromDateMonth: '',
  fromDateYear: '',
  toDateDay: '',
  toDateMonth: '',
  toDateYear: '',
})

export function fromDateParts(day: unknown) {
  const { date, month, year } = dayParts(day)
  return { fromDateDay: date, fromDateMonth: month, fromDateYear: year }
}

export function toDateParts(day: unknown) {
  const { date, month, year } = dayParts(day)
  return { toDateDay: date, toDateMonth: month, toDateYear: year }
}
