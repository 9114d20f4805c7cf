import dayjs from 'dayjs'
import type { Paise } from '../money'
import { perAccount } from '../state'

/** What was agreed for a deposit or a loan. */
export interface Terms {
  start: Date
  months: number
  /** Beyond the whole months. */
  days?: number
  /** Per cent a year. */
  rate: number
  /** What was deposited, or granted. Of a recurring deposit, all its instalments. */
  amount: Paise
  /** Of the amount, what was paid back early: without the interest that it had earned. */
  withdrawn?: Paise
  instalment?: Paise
}

export const contractOf = perAccount<{ terms?: Terms }>(() => ({}))

export const maturityDateOf = ({ start, months, days = 0 }: Terms): Date =>
  dayjs(start).add(months, 'month').add(days, 'day').toDate()

/** What is still in a deposit of the amount that was agreed. */
export const heldOf = ({ amount, withdrawn = 0n }: Terms): Paise => amount - withdrawn

/** In whole months, and parts of a quarter. */
export function quartersBetween(start: Date, end: Date): number {
  const [from, to] = [dayjs(start).startOf('day'), dayjs(end).startOf('day')]
  const months = to.diff(from, 'month')
  return months / 3 + to.diff(from.add(months, 'month'), 'day') / 91
}

export const growth = (rate: number, quarters: number): number => (1 + rate / 400) ** quarters

const inWholeRupees = (money: number): Paise => BigInt(Math.round(money / 100)) * 100n

/** What a fixed deposit has grown to after some time. Interest is added every quarter, and paid in whole rupees. */
export const valueAfter = (terms: Terms, quarters: number, rate: number): Paise =>
  inWholeRupees(Number(heldOf(terms)) * growth(rate, quarters))

export function maturityAmountOf(terms: Terms): Paise {
  const { months, days = 0, rate, instalment } = terms
  if (!instalment) return valueAfter(terms, months / 3 + days / 91, rate)
  const instalments = Array.from({ length: months }, (_, paid) => growth(rate, (months - paid) / 3))
  return inWholeRupees(instalments.reduce((sum, grown) => sum + Number(instalment) * grown, 0))
}
