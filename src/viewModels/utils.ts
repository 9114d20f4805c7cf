import dayjs from 'dayjs'
import { dateOf, isValidDate } from '@/utils/format/dates'
import { ViewModel } from './ViewModel'

const SUFFIXES: Record<number, string> = { 1: 'st', 2: 'nd', 3: 'rd' }

/** Small operations on dates and lists, for pages and for other view models. */
export class Utils extends ViewModel {
  /** @forBanks */
  formatDate(format: string, value: string | number | Date): string {
    return `'${dayjs(dateOf(value, this.context.root.userDateFormat)).format(format)}'`
  }

  /** The first date separator in a text. */
  checkSpecialCharacterInString(text: string): string | undefined {
    return /[-/|,:]/.exec(text)?.[0]
  }

  /**
   * Reads a date as the customer writes it; else as it stands, or, where that makes no sense, with the day first.
   * @forBanks
   */
  convertStringToUTCformattedDateString(text: string): Date {
    const own = dateOf(text, this.context.root.userDateFormat)
    if (isValidDate(own)) return own
    const date = new Date(text)
    const separator = this.checkSpecialCharacterInString(text)
    if (isValidDate(date) || !separator) return date
    const [day, month, ...rest] = text.split(separator)
    // Every web view reads dates with slashes.
    return new Date([month, day, ...rest].join('/'))
  }

  getDayNumberSuffix(day: number | string): string {
    const number = Number(day)
    const isTeen = number >= 11 && number <= 13
    return (!isTeen && SUFFIXES[number % 10]) || 'th'
  }

  /** The numbers from start to end as options of a drop-down, or the letters from start to end. */
  range(start: number, end: number, step?: number): { index: number; value: number }[]
  range(start: string, end: string, step?: number): string[]
  range(start: unknown, end: unknown, step = 1): unknown[] {
    if (step === 0) throw new TypeError('Step cannot be zero.')
    if (isAbsent(start) || isAbsent(end)) throw new TypeError('Must pass start and end arguments.')
    if (typeof start !== typeof end) throw new TypeError('Start and end arguments must be of same type.')

    if (typeof start === 'number' && typeof end === 'number') {
      return numbers(start, end, step).map(value => ({ index: value, value }))
    }
    if (typeof start === 'string' && typeof end === 'string') {
      if (start.length !== 1 || end.length !== 1) {
        throw new TypeError('Only strings with one character are supported.')
      }
      return numbers(start.charCodeAt(0), end.charCodeAt(0), step).map(code => String.fromCharCode(code))
    }
    throw new TypeError('Only string and number types are supported')
  }
}

const isAbsent = (value: unknown) => value === undefined || value === null

/** Counts down by itself when the end lies below the start. */
function numbers(start: number, end: number, step: number): number[] {
  const by = end < start ? -step : step
  const list: number[] = []
  for (let value = start; by > 0 ? value <= end : value >= end; value += by) list.push(value)
  return list
}
