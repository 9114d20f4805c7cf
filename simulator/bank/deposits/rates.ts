import dayjs from 'dayjs'
import { maturityDateOf, type Terms } from '../accounts/contracts'

/** From how many days on, and per cent a year. */
const RATES = [
  [6, 3.5],
  [46, 5],
  [180, 6.25],
  [365, 7.1],
  [1095, 6.9],
] as const

export const rateFor = (days: number): number => RATES.findLast(([from]) => days >= from)?.[1] ?? RATES[0][1]

export const daysOf = (terms: Terms): number =>
  dayjs(maturityDateOf(terms)).diff(dayjs(terms.start).startOf('day'), 'day')
