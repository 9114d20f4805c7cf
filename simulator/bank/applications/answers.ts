import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import { today } from '../dates'

const LATEST_DAYS = 30

/** The day on which something is to begin. */
export function readComingDay(day: Date, earliest = today()): Date {
  if (day < earliest) throw new Refusal('This day is too early. Please choose a later one.')
  if (dayjs(day).diff(today(), 'day') > LATEST_DAYS) {
    throw new Refusal(`Please choose a day within the next ${LATEST_DAYS} days.`)
  }
  return day
}

/** Looks for the PIN code of an address in India, which may be all of the text or a part of it. */
export function checkPostalCode(text = ''): string {
  if (!/(?<!\d)[1-9]\d{5}(?!\d)/.test(text)) throw new Refusal('Please check the PIN code. It has 6 digits.')
  return text
}
