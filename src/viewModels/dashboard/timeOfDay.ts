import { isValidDate, readServerDate } from '@/utils/format/dates'

function readByPattern(text: string, pattern: string): Date {
  const date = readServerDate(text, pattern)
  const [, hours = 0, minutes = 0, seconds = 0, half] = / (\d+):(\d+):(\d+)(?: ([AP]M))?/i.exec(text) ?? []
  const hour = half ? (Number(hours) % 12) + (half.toUpperCase() === 'PM' ? 12 : 0) : Number(hours)
  date.setHours(hour, Number(minutes), Number(seconds))
  return date
}

/** "02:30:34 PM" out of a date with its time, written in a common way or in the customer's pattern. */
export function timeOfDay(text: string, pattern: string, { AM, PM }: { AM: string; PM: string }) {
  const time = [new Date(text), readByPattern(text, pattern)].find(isValidDate)
  if (!time) return undefined
  const hours = time.getHours()
  const parts = [hours > 12 ? hours - 12 : hours, time.getMinutes(), time.getSeconds()]
  return `${parts.map(part => String(part).padStart(2, '0')).join(':')} ${hours < 12 ? AM : PM}`
}
