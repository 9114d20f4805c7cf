import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import type { Account } from '../customers'
import { today } from '../dates'
import { accountsOf, book, type Entry } from '../ledger'
import type { Paise } from '../money'
import { contractOf } from './contracts'

export const INTEREST = 'Interest'

const monthlyInterest = (owed: Paise, rate: number): Paise => BigInt(Math.round((Number(owed) * rate) / 1200))

/** What will be booked on a loan each month until it is paid off: its interest, and an instalment. */
export function* instalmentsToCome(loan: Account): Generator<Entry[]> {
  const { terms } = contractOf(loan)
  if (!terms?.instalment) return
  const last = loan.entries.at(-1)!.at
  let owed = -loan.balance
  for (let month = 1; owed > 0n; month += 1) {
    const at = dayjs(terms.start).add(month, 'month').toDate()
    if (at <= last) continue
    const interest = monthlyInterest(owed, terms.rate)
    const due = owed + interest
    const paid = terms.instalment < due ? terms.instalment : due
    yield [
      { at, amount: -interest, remarks: INTEREST },
      { at, amount: paid, remarks: 'Monthly instalment' },
    ]
    owed = due - paid
  }
}

export function keepLoans(bank: Bank): void {
  for (const loan of bank.customers.flatMap(customer => accountsOf(customer, 'LON'))) {
    for (const entries of instalmentsToCome(loan)) {
      if (entries[0]!.at > today()) break
      for (const { at, amount, remarks } of entries) book(loan, amount, remarks, at)
    }
  }
}
