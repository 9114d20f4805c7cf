import { financialYearOf } from '../../../src/utils/format/financialYears'
import { INTEREST, instalmentsToCome } from '../accounts/instalments'
import type { Account } from '../customers'
import { sumOf, type Entry } from '../ledger'
import type { Paise } from '../money'

/** What a loan has cost in a time, and what was paid for it. */
export interface LoanYear {
  interest: Paise
  /** What else the bank has debited. */
  charges: Paise
  /** The instalments, whole. */
  paid: Paise
  /** The part of the instalments that has made the debt smaller. */
  principal: Paise
}

function summed(entries: Entry[]): LoanYear {
  const interest = -sumOf(entries.filter(({ remarks }) => remarks === INTEREST))
  const paid = sumOf(entries.filter(({ amount }) => amount > 0n))
  return { interest, charges: paid - interest - sumOf(entries), paid, principal: paid - interest }
}

export const lastDayOf = (year: number): Date => new Date(year + 1, 2, 31)

/** What the statement has of a financial year. The loan itself was paid out by its first entry. */
export const bookedIn = ({ entries }: Account, year: number): LoanYear =>
  summed(entries.slice(1).filter(({ at }) => financialYearOf(at) === year))

export const owedAfter = ({ entries }: Account, year: number): Paise =>
  -sumOf(entries.filter(({ at }) => financialYearOf(at) <= year))

/** What is still to come in this financial year, if each instalment is paid on its day. */
export function expectedIn(loan: Account): LoanYear {
  const expected: Entry[] = []
  for (const entries of instalmentsToCome(loan)) {
    if (financialYearOf(entries[0]!.at) !== financialYearOf()) break
    expected.push(...entries)
  }
  return summed(expected)
}
