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

export const isValidDate = (value: unknown): value is Date =>
  value instanceof Date && !Number.isNaN(value.getTime())

/** A year of two digits lies at most ten years ahead. */
function fullYear(twoDigits: number): number {
  const year = new Date().getFullYear()
  return year - (year % 100) + twoDigits - (twoDigits > (year % 100) + 10 ? 100 : 0)
}

/** Reads a date of the bank in the customer's pattern, such as "dd-MMM-yy". A time behind it is left out. */
export function readServerDate(text: string, pattern: string): Date {
  const parts = text.trim().split(' ')[0]!.split('-')
  const kinds = pattern.toUpperCase().split('-')
  const [year, month, day] = ['Y', 'M', 'D'].map(
    letter => parts[kinds.findLastIndex(kind => kind.includes(letter))] || 'none',
  ) as [string, string, string]
  const named = MONTHS.findIndex(name => name === month.toUpperCase())
  return new Date(
    year.length === 2 ? fullYear(Number(year)) : Number(year),
    named < 0 ? Number(month) - 1 : named,
    Number(day),
  )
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

const padded = (number: number, width = 2) => String(number).padStart(width, '0')

/** Day, month and year as "15-08-2019". A text that is neither a time nor ISO 8601 is the bank's own, and stays. */
export function displayDate(value: Date | string | number): string {
  const date = value instanceof Date ? value : readInstant(String(value))
  if (!isValidDate(date)) return value instanceof Date ? '-' : String(value)
  return `${padded(date.getDate())}-${padded(date.getMonth() + 1)}-${padded(date.getFullYear(), 4)}`
}
