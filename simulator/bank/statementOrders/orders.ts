/** Statements that the bank sends by itself, again and again. */
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import type { Account } from '../customers'
import { today } from '../dates'
import { perAccount } from '../state'

/** The months between two statements, and how the bank calls that. */
export const FREQUENCIES = {
  M: { months: 1, name: 'Every month' },
  Q: { months: 3, name: 'Every three months' },
  H: { months: 6, name: 'Every six months' },
  Y: { months: 12, name: 'Every year' },
}

export interface StatementOrder {
  frequency: keyof typeof FREQUENCIES
  /** The first day that the first statement shows. */
  start: Date
  /** Where it is sent. */
  email?: string
  address?: string
}

/** A later order takes the place of the one before. */
export const statementsOf = perAccount<{ order?: StatementOrder; sent: { at: Date; to: string[] }[] }>(
  () => ({ sent: [] }),
)

export function orderStatements(account: Account, order: StatementOrder): void {
  Object.assign(statementsOf(account), { order, sent: [] })
}

export function sendStatements({ customers }: Bank): void {
  for (const { order, sent } of customers.flatMap(({ accounts }) => accounts.map(statementsOf))) {
    if (!order) continue
    const { start, frequency, email, address } = order
    const nextDay = () => dayjs(start).add(FREQUENCIES[frequency].months * (sent.length + 1), 'month')
    while (!nextDay().isAfter(today())) {
      sent.push({ at: nextDay().toDate(), to: [email, address].filter(one => one !== undefined) })
    }
  }
}
