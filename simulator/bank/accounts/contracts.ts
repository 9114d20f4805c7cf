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
function quartersBetween(start: Date, end: Date): number {
  const [from, to] = [dayjs(start).startOf('day'), dayjs(end).startOf('day')]
  const months = to.diff(from, 'month')
  return months / 3 + to.diff(from.add(months, 'month'), 'day') / 91
}

const growth = (rate: number, quarters: number): number => (1 + rate / 400) ** quarters

/** What each rupee of a fixed deposit has become by a day. Interest is added every quarter. */
export const growthUntil = ({ start, rate }: Terms, day: Date): number =>
  growth(rate, quartersBetween(start, day))

/** Interest is paid in whole rupees. */
const withInterest = (money: Paise, interest: number): Paise =>
  money + BigInt(Math.round(interest / 100)) * 100n

export function valueOn(terms: Terms, day: Date): Paise {
  const held = heldOf(terms)
  return withInterest(held, Number(held) * (growthUntil(terms, day) - 1))
}

export function maturityAmountOf(terms: Terms): Paise {
  const { months, rate, amount, instalment } = terms
  if (!instalment) return valueOn(terms, maturityDateOf(terms))
  const grown = Array.from({ length: months }, (_, paid) => growth(rate, (months - paid) / 3) - 1)
  return withInterest(amount, Number(instalment) * grown.reduce((sum, part) => sum + part, 0))
}
