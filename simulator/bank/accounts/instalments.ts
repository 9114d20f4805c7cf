import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import type { Account } from '../customers'
import { today } from '../dates'
import { accountsOf, book, type Entry } from '../ledger'
import type { Paise } from '../money'
import { perAccount } from '../state'
import { contractOf } from './contracts'

export const INTEREST = 'Interest'
const INSTALMENT = 'Monthly instalment'

const monthlyInterest = (owed: Paise, rate: number): Paise => BigInt(Math.round((Number(owed) * rate) / 1200))

/** What will be booked on a loan each month until it is paid off: its interest, and an instalment. */
export function* instalmentsToCome(loan: Account): Generator<Entry[]> {
  const { terms } = contractOf(loan)
  if (!terms?.instalment) return
  const last = loan.entries.at(-1)!.at
  let owed = -loan.balance
  // Months that are booked already are passed over at once.
  const booked = dayjs(last).diff(terms.start, 'month')
  for (let month = Math.max(booked, 1); owed > 0n; month += 1) {
    const at = dayjs(terms.start).add(month, 'month').toDate()
    if (at <= last) continue
    const interest = monthlyInterest(owed, terms.rate)
    const due = owed + interest
    const paid = terms.instalment < due ? terms.instalment : due
    yield [
      { at, amount: -interest, remarks: INTEREST },
      { at, amount: paid, remarks: INSTALMENT },
    ]
    owed = due - paid
  }
}

/** The accounts that pay for a loan. Without them its owner does so at the branch. */
export const repaidFrom = perAccount<{ interest?: Account; principal?: Account }>(() => ({}))

/** An account without enough money pays nothing, and the debt stays. */
function repay(loan: Account, from: Account | undefined, amount: Paise, at: Date): void {
  if (from && from.balance < amount) return
  if (from) book(from, -amount, `Loan ${loan.number}`, at)
  book(loan, amount, INSTALMENT, at)
}

export function keepLoans(bank: Bank): void {
  for (const loan of bank.customers.flatMap(customer => accountsOf(customer, 'LON'))) {
    const { interest: forInterest, principal: forPrincipal } = repaidFrom(loan)
    for (;;) {
      const [[interest, instalment] = []] = instalmentsToCome(loan)
      if (!interest || !instalment || interest.at > today()) break
      const { amount, remarks, at } = interest
      book(loan, amount, remarks, at)
      if (forInterest === forPrincipal) repay(loan, forPrincipal, instalment.amount, at)
      else {
        repay(loan, forInterest, -amount, at)
        repay(loan, forPrincipal, instalment.amount + amount, at)
      }
    }
  }
}
