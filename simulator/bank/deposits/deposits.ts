/** Fixed and recurring deposits: how they are opened, earn interest, and are paid back. */
import dayjs from 'dayjs'
import { financialYearOf } from '../../../src/utils/format/financialYears'
import {
  contractOf,
  heldOf,
  maturityAmountOf,
  maturityDateOf,
  valueOn,
  type Terms,
} from '../accounts/contracts'
import type { Bank } from '../Bank'
import { account, type Account, type Customer } from '../customers'
import { today } from '../dates'
import { book, checkFunds, sumOf, type Entry } from '../ledger'
import { paise, type Paise } from '../money'
import { perAccount, perBank, perCustomer } from '../state'
import { daysOf, rateFor } from './rates'

/** What was agreed beside the terms. */
export interface Agreement {
  type: 'Normal' | 'Tax Saver' | 'Recurring'
  /** Has paid for the deposit, and gets what it yields. */
  from: Account
  /** Months between two payments of interest into that account. Without them it stays in the deposit. */
  payout?: 1 | 3
  /** At maturity it begins anew, for the same time. */
  renews: boolean
  keepsNominee: boolean
  /** No part of it is paid out before maturity. */
  isKeptWhole?: boolean
  /** The day of the month on which the next instalment is paid by itself. */
  instalmentDay?: number
}

/** What the customer wants from the next maturity on. */
export interface Renewal {
  period: Pick<Terms, 'months' | 'days'>
  agreement: Agreement
  /** Gets what the deposit has earned until then. Without it that stays in the deposit. */
  interestTo?: Account
}

interface Course {
  agreement?: Agreement
  renewal?: Renewal
  interestPeriods: number
  instalments: number
}

/** The deposits from before the app have no agreement: they keep their interest, and are renewed. */
export const courseOf = perAccount<Course>(() => ({ interestPeriods: 0, instalments: 1 }))

/** Somebody who has asked for a deposit can follow that. */
export interface DepositRequest {
  id: string
  at: Date
  /** Waits for a company's approvers, was refused, or is opened. */
  state: 'PEN' | 'FAL' | 'CLO'
  terms: Terms
  agreement: Agreement
  deposit?: Account
}
export const depositRequestsOf = perCustomer<DepositRequest[]>(() => [])

/** The financial years, by their first one, for which the customer has declared that no tax is due. */
export const taxFreeYearsOf = perCustomer(() => new Set<number>())

const INTEREST = 'Interest'
/** What a deposit that is closed early gives back. Its year has earned so much less. */
const TAKEN_BACK = 'Interest taken back'
const TAX = 'Tax deducted at source'
const INSTALMENT = 'Instalment'
/** Interest of one financial year up to which no tax is deducted, and how much of all of it is deducted beyond. */
const TAX_LIMIT = paise('50000')
const TAX_PER_CENT = 10n

const numbers = perBank(() => ({ next: 601000930001 }))

export function openDeposit(bank: Bank, customer: Customer, terms: Terms, agreement: Agreement): Account {
  const { from } = agreement
  const first = terms.instalment ?? terms.amount
  checkFunds(from, first)
  const kind = terms.instalment ? 'recurring' : 'deposit'
  const deposit = account(kind, String(numbers(bank).next++), '', '0')
  contractOf(deposit).terms = terms
  courseOf(deposit).agreement = agreement
  book(from, -first, `Deposit ${deposit.number}`)
  book(deposit, first, terms.instalment ? INSTALMENT : 'Deposit opened')
  customer.accounts.push(deposit)
  return deposit
}

/** Pays some of a deposit, or all that is in it, into another account. */
export function payOut(deposit: Account, into: Account, amount = deposit.balance, at = new Date()): void {
  if (amount <= 0n) return
  book(deposit, -amount, `Paid to ${into.nickname || into.number}`, at)
  book(into, amount, `Deposit ${deposit.number}`, at)
}

export function closeDeposit(deposit: Account, into: Account, at = new Date()): void {
  payOut(deposit, into, deposit.balance, at)
  deposit.isClosed = true
}

const bookedAs = (entries: Entry[], remarks: string, year: number): Paise =>
  sumOf(entries.filter(entry => entry.remarks === remarks && financialYearOf(entry.at) === year))

/** What a deposit has earned in a financial year, and what was deducted of it. */
export const interestIn = ({ entries }: Account, year: number): { interest: Paise; tax: Paise } => ({
  interest: bookedAs(entries, INTEREST, year) + bookedAs(entries, TAKEN_BACK, year),
  tax: -bookedAs(entries, TAX, year),
})

/** All deposits that the customer has had, also those that are closed. */
export const allDepositsOf = ({ accounts }: Customer): Account[] =>
  accounts.filter(({ kind }) => kind === 'DEP')

const ofDeposits = (customer: Customer, year: number, what: 'interest' | 'tax'): Paise =>
  allDepositsOf(customer).reduce((sum, deposit) => sum + interestIn(deposit, year)[what], 0n)

export const depositInterestOf = (customer: Customer, year: number): Paise =>
  ofDeposits(customer, year, 'interest')

/** What is deducted of interest that is added now. When that passes the limit, it makes up for what came before. */
export function taxOn(customer: Customer, interest: Paise, at = new Date()): Paise {
  const year = financialYearOf(at)
  const total = depositInterestOf(customer, year) + interest
  if (total <= TAX_LIMIT || taxFreeYearsOf(customer).has(year)) return 0n
  const due = (total * TAX_PER_CENT) / 100n - ofDeposits(customer, year, 'tax')
  const tax = due < interest ? due : interest
  return tax > 0n ? tax : 0n
}

/** Adds interest to a deposit, less the tax on it, and answers what is left. */
export function addInterest(customer: Customer, deposit: Account, amount: Paise, at = new Date()): Paise {
  if (amount <= 0n) return 0n
  const tax = taxOn(customer, amount, at)
  book(deposit, amount, INTEREST, at)
  if (tax) book(deposit, -tax, TAX, at)
  return amount - tax
}

/** Gives a deposit what it still lacks of its interest, or takes back what it had too much. */
export function settleInterest(customer: Customer, deposit: Account, missing: Paise): void {
  if (missing < 0n) book(deposit, missing, TAKEN_BACK)
  else addInterest(customer, deposit, missing)
}

/** What is missing in a deposit that should have grown to an amount. Below zero when it has had too much interest. */
export function missingOf(deposit: Account, terms: Terms, grown: Paise): Paise {
  const withheld = deposit.entries.filter(({ remarks, at }) => remarks === TAX && at > terms.start)
  return grown - deposit.balance + sumOf(withheld)
}

/** What is paid back at maturity, when every instalment has come in. */
export const promisedBy = (terms: Terms, agreement?: Pick<Agreement, 'payout'>): Paise =>
  agreement?.payout ? heldOf(terms) : maturityAmountOf(terms)

/** The day after so many payments of interest. */
const interestDay = (deposit: Account, { start }: Terms, periods: number): Date =>
  dayjs(start)
    .add(periods * (courseOf(deposit).agreement?.payout ?? 3), 'month')
    .toDate()

/** What a deposit has earned since its last interest, for each day by what was in it. */
export function interestByDay(deposit: Account, terms: Terms, until: Date): Paise {
  const daysFrom = (day: Date) => dayjs(until).startOf('day').diff(dayjs(day).startOf('day'), 'day')
  const days = daysFrom(interestDay(deposit, terms, courseOf(deposit).interestPeriods))
  const heldDays = deposit.entries.reduce(
    (sum, { at, amount }) => sum + Number(amount) * Math.max(0, Math.min(days, daysFrom(at))),
    0,
  )
  return BigInt(Math.round((heldDays * terms.rate) / 36_500))
}

/** What a deposit should have grown to by a day. That is open while interest is paid out or instalments are missing. */
function grownBy(deposit: Account, terms: Terms, day: Date): Paise | undefined {
  if (!terms.instalment) return courseOf(deposit).agreement?.payout ? undefined : valueOn(terms, day)
  const instalments = deposit.entries.filter(({ remarks }) => remarks === INSTALMENT)
  const isComplete = instalments.length === terms.months && day >= maturityDateOf(terms)
  return isComplete ? maturityAmountOf(terms) : undefined
}

function payInterest(customer: Customer, deposit: Account, terms: Terms, day: Date): void {
  const course = courseOf(deposit)
  const grown = grownBy(deposit, terms, day)
  const due = grown === undefined ? interestByDay(deposit, terms, day) : missingOf(deposit, terms, grown)
  const left = addInterest(customer, deposit, due, day)
  if (course.agreement?.payout) payOut(deposit, course.agreement.from, left, day)
  course.interestPeriods += 1
}

function payInstalment(deposit: Account, { from }: Agreement, amount: Paise, day: Date): void {
  courseOf(deposit).instalments += 1
  if (from.balance < amount) return
  book(from, -amount, `Deposit ${deposit.number}`, day)
  book(deposit, amount, INSTALMENT, day)
}

/** Pays a deposit back, or begins it anew. */
function mature(customer: Customer, deposit: Account, terms: Terms, day: Date): void {
  payInterest(customer, deposit, terms, day)
  const course = courseOf(deposit)
  const { agreement, renewal } = course
  if (!renewal && agreement && !agreement.renews) return closeDeposit(deposit, agreement.from, day)
  if (renewal?.interestTo) payOut(deposit, renewal.interestTo, deposit.balance - heldOf(terms), day)
  const next = { ...terms, ...renewal?.period, start: day, amount: deposit.balance, withdrawn: 0n }
  contractOf(deposit).terms = { ...next, rate: rateFor(daysOf(next)) }
  if (renewal) course.agreement = renewal.agreement
  Object.assign(course, { renewal: undefined, interestPeriods: 0 })
}

/** A day of a month. The last one stands for one that it doesn't have. */
const monthDay = (month: dayjs.Dayjs, day: number): Date =>
  month.date(Math.min(day, month.daysInMonth())).toDate()

/** What comes next with a deposit: interest, an instalment, the end. */
function stepsOf(customer: Customer, deposit: Account): { day: Date; take(day: Date): void }[] {
  const { terms } = contractOf(deposit)
  if (!terms || deposit.isClosed) return []
  const { agreement, interestPeriods, instalments } = courseOf(deposit)
  const steps = [
    {
      day: interestDay(deposit, terms, interestPeriods + 1),
      take: (day: Date) => payInterest(customer, deposit, terms, day),
    },
    { day: maturityDateOf(terms), take: (day: Date) => mature(customer, deposit, terms, day) },
  ]
  const { instalment, start, months } = terms
  if (instalment && agreement?.instalmentDay && instalments < months) {
    steps.push({
      day: monthDay(dayjs(start).add(instalments, 'month'), agreement.instalmentDay),
      take: day => payInstalment(deposit, agreement, instalment, day),
    })
  }
  return steps
}

/** Does what has become due, the earliest first: what one deposit yields may pay the instalment of another. */
export function keepDeposits(bank: Bank): void {
  for (const customer of bank.customers) {
    const deposits = allDepositsOf(customer)
    for (;;) {
      const steps = deposits.flatMap(deposit => stepsOf(customer, deposit))
      const next = steps.sort((one, other) => +one.day - +other.day)[0]
      if (!next || next.day > today()) break
      next.take(next.day)
    }
  }
}
