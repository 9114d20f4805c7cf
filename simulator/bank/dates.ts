import dayjs from 'dayjs'
import { Refusal, type Fields } from './adapter'
import type { Customer } from './customers'

/** How the bank writes dates for a customer. */
export const patternOf = (customer: Customer): string => customer.datePattern ?? 'dd-MM-yyyy'

export const dateText = (customer: Customer, date = new Date()): string =>
  dayjs(date).format(patternOf(customer).toUpperCase())

/** With its time: "11-03-2025 10:05". */
export const momentText = (customer: Customer, at: Date): string =>
  `${dateText(customer, at)} ${dayjs(at).format('HH:mm')}`

/** The beginning of the day whose business is caught up on. */
let pastDay: Date | undefined

export const now = (): Date => pastDay ?? new Date()
export const today = (): Date => dayjs(now()).startOf('day').toDate()

/** Does what was due on a day as if it had just begun. */
export function asOf(day: Date, work: () => void): void {
  pastDay = day
  try {
    work()
  } finally {
    pastDay = undefined
  }
}

/** A day as requests name it, with the month counted from 1. */
export function readDay(day?: string, month?: string, year?: string): Date {
  const date = new Date(Number(year), Number(month) - 1, Number(day))
  const exists = date.getDate() === Number(day) && date.getMonth() === Number(month) - 1
  if (!year || !exists) throw new Refusal('Please enter a valid date.')
  return date
}

/** A day that is sent as its first moment by the world's clock: "2025-03-25T00:00:00.000Z". Any other moment lies within its day. */
export function readSentDay(text = ''): Date {
  if (/T(?!00:00:00\.000Z$)/.test(text)) return dayjs(text).startOf('day').toDate()
  const [year, month, day] = text.slice(0, 10).split('-')
  return readDay(day, month, year)
}

/** A day that is sent as one text: "25/3/2025". */
export function readWrittenDay(text = ''): Date {
  const [day, month, year] = text.split('/')
  return readDay(day, month, year)
}

export interface Period {
  from?: Date
  to?: Date
  includes(moment: Date): boolean
}

/** The period that a search names by the parts of its days. */
export function readPeriod(fields: Fields): Period {
  const dayOf = (end: 'from' | 'to') =>
    fields[`${end}Day`]
      ? readDay(fields[`${end}Day`], fields[`${end}Month`], fields[`${end}Year`])
      : undefined
  return periodOf(dayOf('from'), dayOf('to'))
}

/** The period that a search names by two days, as `readSentDay` reads them. */
export const readSentPeriod = ({ fromDate, toDate }: Fields): Period => {
  const dayOf = (text?: string) => (text && text !== 'null' ? readSentDay(text) : undefined)
  return periodOf(dayOf(fromDate), dayOf(toDate))
}

/** An end that is left open excludes nothing. */
function periodOf(from?: Date, to?: Date): Period {
  if (from && to && from > to) throw new Refusal('The period must not end before it begins.')
  return {
    from,
    to,
    includes: moment => (!from || moment >= from) && (!to || !dayjs(moment).isAfter(to, 'day')),
  }
}

/** Reads a period whose ends are sent as one text each, the month first: "03-25-2025". */
export const readMonthFirstPeriod = ({ fromDate, toDate }: Fields): Period =>
  readDayFirstPeriod({ fromDate: swapped(fromDate), toDate: swapped(toDate) })

const swapped = (text?: string) => text?.replace(/^(\d+)-(\d+)/, '$2-$1')

/** Reads a period whose ends are sent as one text each, the day first: "25-03-2025". */
export function readDayFirstPeriod({ fromDate = '', toDate = '' }: Fields): Period {
  const [fromDay, fromMonth, fromYear] = fromDate.split('-')
  const [toDay, toMonth, toYear] = toDate.split('-')
  return readPeriod({ fromDay, fromMonth, fromYear, toDay, toMonth, toYear })
}
