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
  instalment?: Paise
}

export const contractOf = perAccount<{ terms?: Terms }>(() => ({}))

export const maturityDateOf = ({ start, months, days = 0 }: Terms): Date =>
  dayjs(start).add(months, 'month').add(days, 'day').toDate()

/** Interest is added every quarter, and paid in whole rupees. */
export function maturityAmountOf({ months, days = 0, rate, amount, instalment }: Terms): Paise {
  const grown = (money: Paise, quarters: number) => (Number(money) / 100) * (1 + rate / 400) ** quarters
  const instalments = Array.from({ length: instalment ? months : 0 }, (_, paid) => (months - paid) / 3)
  const rupees = instalment
    ? instalments.reduce((sum, quarters) => sum + grown(instalment, quarters), 0)
    : grown(amount, months / 3 + days / 91)
  return BigInt(Math.round(rupees)) * 100n
}
