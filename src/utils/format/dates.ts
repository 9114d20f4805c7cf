import dayjs from 'dayjs'

export const MONTHS = [
  'JAN',
  'FEB',
  'MAR',
  'APR',
  'MAY',
  'JUN',
  'JUL',
  'AUG',
  'SEP',
  'OCT',
  'NOV',
  'DEC',
] as const

/** What a date field holds: nothing at first, and the text "null" when it was emptied. */
export type ChosenDate = Date | string

export const isValidDate = (value: unknown): value is Date =>
  value instanceof Date && !Number.isNaN(value.getTime())

/** Whether a day is still to come, as no birthday can be. */
export const liesAhead = (value: unknown): boolean => isValidDate(value) && value.getTime() > Date.now()

/** Whether what is done on this day comes after another one, such as the bank's. */
export const isLaterDay = (day: unknown, than: Date): boolean =>
  isValidDate(day) && dayjs(day).isAfter(than, 'day')

/** This moment, on a day that may be another one than the phone's. */
export function nowOn(day: Date): Date {
  const now = new Date()
  now.setFullYear(day.getFullYear(), day.getMonth(), day.getDate())
  return now
}

/** A day as it is sent: in texts without leading zeros, the month counted from 1. They are empty for what is no date. */
export function dayParts(day: unknown) {
  if (!isValidDate(day)) return { date: '', month: '', year: '' }
  return {
    date: String(day.getDate()),
    month: String(day.getMonth() + 1),
    year: String(day.getFullYear()),
  }
}

/** A day as it is sent, with two digits for the day and for the month. */
export function paddedDayParts(day: unknown) {
  const { date, month, year } = dayParts(day)
  return { day: date && date.padStart(2, '0'), month: month && month.padStart(2, '0'), year }
}

/** A year of two digits lies at most ten years ahead. */
function fullYear(twoDigits: number): number {
  const year = new Date().getFullYear()
  return year - (year % 100) + twoDigits - (twoDigits > (year % 100) + 10 ? 100 : 0)
}

/** How dates are written where the customer has no pattern, or none that makes sense. */
export const USUAL_PATTERN = 'DD-MM-YYYY'
export const ISO_PATTERN = 'YYYY-MM-DD'

const THREE_PARTS = /(D+|M+|Y+)([^\w[\]]*)(D+|M+|Y+)([^\w[\]]*)(D+|M+|Y+)/

function ourPart(part: string): string {
  if (part[0] === 'Y') return part === 'YY' ? part : 'YYYY'
  return part[0] === 'D' ? 'DD' : part.padEnd(2, 'M').slice(0, 4)
}

/**
 * The bank's pattern, such as "d/M/yyyy", as dayjs writes it and all below read it: "DD/MM/YYYY". Nothing, unless it
 * names a day, a month and a year.
 */
export function datePattern(ofBank: string | null | undefined): string | undefined {
  const pattern = THREE_PARTS.exec(ofBank?.toUpperCase() ?? '')?.[0].replace(/D+|M+|Y+/g, ourPart)
  return pattern && [...'DMY'].every(letter => pattern.includes(letter)) ? pattern : undefined
}

/**
 * How the app writes a date for a customer: in the usual pattern, unless their bank begins with the month or the year.
 * Beside its texts our 3rd of April would read as the 4th of March.
 */
export function shownPattern(ofBank: string): string {
  const pattern = datePattern(ofBank)
  return !pattern || pattern.startsWith('D') ? USUAL_PATTERN : pattern
}

/** A day as most requests name it in one text, whatever the customer reads: "15-08-2019". Empty for what is no date. */
export const sentDate = (day: unknown): string => (isValidDate(day) ? dayjs(day).format(USUAL_PATTERN) : '')

/** The day in a text that a request has named it by, "5-3-2024", whatever order the customer reads. Anything else stays. */
export const dayOfRequest = (day: ChosenDate): ChosenDate =>
  typeof day === 'string' && /^\d+-\d+-\d{4}$/.test(day) ? readDate(day, USUAL_PATTERN) : day

/** The three parts of one of our patterns, and the two separators between them, which may be empty. */
export function splitPattern(pattern: string): { parts: string[]; separators: string[] } {
  return { parts: pattern.match(/D+|M+|Y+/g)!, separators: pattern.split(/D+|M+|Y+/).slice(1, 3) }
}

const NUMBER = /\d\d|\d(?!\d)/.source

function formOf(part: string): string {
  if (part[0] === 'Y') return part === 'YY' ? '(?<year>\\d{4}|\\d\\d)' : '(?<year>\\d{4})'
  return part[0] === 'D' ? `(?<day>${NUMBER})` : `(?<month>${NUMBER}|[A-Z]{3,})`
}

/** What a text names in one of our patterns, with the month from 0, and the time or whatever stands behind a blank. */
export function readParts(text: string, pattern: string) {
  const { parts, separators } = splitPattern(pattern)
  const between = `[${separators.join('').replace(/./g, '\\$&')}]*`
  const form = new RegExp(`^${parts.map(formOf).join(between)}(?: +(?<rest>.*))?$`)
  const { year, month, day, rest = '' } = form.exec(text.trim().toUpperCase())?.groups ?? {}
  const named = MONTHS.findIndex(name => month?.startsWith(name))
  return {
    year: year?.length === 2 ? fullYear(Number(year)) : Number(year),
    month: named < 0 ? Number(month) - 1 : named,
    day: Number(day),
    rest,
  }
}

/** Local midnight of the day that a text names in one of our patterns. Invalid, unless there is such a day. */
export function readDate(text: string, pattern: string): Date {
  const { year, month, day } = readParts(text, pattern)
  const date = new Date(year, month, day)
  return date.getFullYear() === year && date.getMonth() === month ? date : new Date(NaN)
}

const ISO =
  /^(\d{4})-?(\d\d)-?(\d\d)(?:T(\d\d)(?::?(\d\d)(?::?(\d\d)(?:\.\d+)?)?)?(?:(Z)|([+-]\d\d):?(\d\d))?)?$/

/** Milliseconds since 1970, or ISO 8601, which without a zone is the phone's own time. */
function readInstant(text: string): Date | undefined {
  if (/^-?\d+$/.test(text)) return new Date(Number(text))
  const found = ISO.exec(text)
  if (!found) return undefined
  const [, year, month, day, hours = '00', minutes = '00', seconds = '00', utc = '', ahead, aheadMinutes] =
    found
  const zone = ahead ? `${ahead}:${aheadMinutes}` : utc
  return new Date(`${year}-${month}-${day}T${hours}:${minutes}:${seconds}${zone}`)
}

/**
 * For a date that may have come as a text: in the customer's pattern, in the usual one, or as an instant. `new Date`
 * and dayjs would take 03/04/2026 for the 4th of March, whoever has written it.
 */
export function dateOf(value: Date | string | number, userDateFormat: string): Date {
  if (typeof value !== 'string') return new Date(value)
  const days = [datePattern(userDateFormat), USUAL_PATTERN].map(
    pattern => pattern && readDate(value, pattern),
  )
  return days.find(isValidDate) ?? readInstant(value) ?? new Date(NaN)
}

/**
 * The day of a moment that the bank has written: "14 Mar 2025" of "14 Mar 2025 10:04". A time with points stands behind a
 * digit: "Fri, 14.03.25" is a day.
 */
export const withoutTime = (moment: string): string =>
  moment.replace(/[\s,T]+\d{1,2}:\d\d.*$|(\d)[\s,T]+\d{1,2}\.\d\d.*$/, '$1')

const padded = (number: number) => String(number).padStart(2, '0')

/**
 * A day as the customer reads it: "15-08-2019", or in the order of their bank. A text that is neither a time nor ISO 8601
 * is the bank's own, and stays.
 */
export function displayDate(value: Date | string | number, userDateFormat: string): string {
  const date = value instanceof Date ? value : readInstant(String(value))
  if (isValidDate(date)) return dayjs(date).format(shownPattern(userDateFormat))
  return value instanceof Date ? '-' : String(value)
}

const DAY_AND_TIME = /^(\d{1,4}([-/.,])\w{1,9}\2\d{1,4}),? +(\d{1,2}):(\d\d)(?::\d\d)?(?: *([AP])M)?$/i

/**
 * A day with its time as "11-03-2025 10:04", also where the bank writes "11-03-2025 10:04:07 AM" or ISO 8601. The day keeps
 * the customer's pattern. Any other text stays.
 */
export function displayMoment(value: Date | string, userDateFormat: string): string {
  const [, day, , hours, minutes, half] = DAY_AND_TIME.exec(String(value)) ?? []
  if (day) {
    const hour = half ? (Number(hours) % 12) + (half.toUpperCase() === 'P' ? 12 : 0) : Number(hours)
    return `${day} ${padded(hour)}:${minutes}`
  }
  const moment = value instanceof Date ? value : value.includes('T') ? readInstant(value) : undefined
  return isValidDate(moment)
    ? `${displayDate(moment, userDateFormat)} ${padded(moment.getHours())}:${padded(moment.getMinutes())}`
    : String(value)
}
