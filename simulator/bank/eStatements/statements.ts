/** What was booked on an account in a period, with the balance that each entry has left. */
import dayjs from 'dayjs'
import type { Account } from '../customers'
import { today } from '../dates'
import { sumOf, type Entry } from '../ledger'
import type { Paise } from '../money'

/** From the first day to the end of the last. */
export interface Days {
  from: Date
  to: Date
}

export interface Statement extends Days {
  opening: Paise
  closing: Paise
  /** The earliest first. */
  lines: (Entry & { balance: Paise })[]
}

export function statementOf({ balance, entries }: Account, { from, to }: Days): Statement {
  const since = entries
    .filter(({ at }) => at >= from)
    .sort((one, other) => one.at.getTime() - other.at.getTime())
  const opening = balance - sumOf(since)
  let closing = opening
  const lines = since
    .filter(({ at }) => !dayjs(at).isAfter(to, 'day'))
    .map(entry => ({ ...entry, balance: (closing += entry.amount) }))
  return { from, to, opening, closing, lines }
}

export interface MonthlyFile extends Days {
  id: string
  name: string
  account: Account
}

/** A file for each month that has ended since the account's first entry. The latest comes first. */
export function monthlyFilesOf(account: Account): MonthlyFile[] {
  const files: MonthlyFile[] = []
  const first = account.entries[0]?.at ?? today()
  for (
    let month = dayjs(first).startOf('month');
    month.isBefore(today(), 'month');
    month = month.add(1, 'month')
  ) {
    const id = `${account.number}_${month.format('YYYY-MM')}`
    files.unshift({ id, name: `${id}.pdf`, account, from: month.toDate(), to: month.endOf('month').toDate() })
  }
  return files
}
