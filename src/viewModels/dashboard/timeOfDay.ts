/*
 * Turns a date with its time into a clock text with the caller's words for AM and PM, trying the
 * customer's pattern first and the Date constructor second, and gives undefined when neither
 * yields a valid date.
 */
import { datePattern, isValidDate, readParts, USUAL_PATTERN } from '@/utils/format/dates'

function readByPattern(text: string, pattern: string): Date {
  const { year, month, day, rest } = readParts(text, datePattern(pattern) ?? USUAL_PATTERN)
  // A time of another shape leaves hours and minutes undefined: the date becomes invalid, and the
  // second way gets its turn.
  const [, hours, minutes, seconds = 0, half] = /^(\d+):(\d+)(?::(\d+))? ?([AP]M)?$/.exec(rest || '0:0') ?? []
  // "12" PM is 0 + 12 = 12, "02" PM is 14.
  const hour = half ? (Number(hours) % 12) + (half === 'PM' ? 12 : 0) : Number(hours)
  return new Date(year, month, day, hour, Number(minutes), Number(seconds))
}

/** "02:30:34 PM" out of a date with its time, written in the customer's pattern or in a common way. */
export function timeOfDay(text: string, pattern: string, { AM, PM }: { AM: string; PM: string }) {
  const time = [readByPattern(text, pattern), new Date(text)].find(isValidDate)
  if (!time) return undefined
  const hours = time.getHours()
  const parts = [hours > 12 ? hours - 12 : hours, time.getMinutes(), time.getSeconds()]
  return `${parts.map(part => String(part).padStart(2, '0')).join(':')} ${hours < 12 ? AM : PM}`
}
