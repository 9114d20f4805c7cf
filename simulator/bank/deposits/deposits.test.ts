/*
 * Follows deposits through time: opening, instalments, interest, tax, withdrawal and maturity. The
 * tests open deposits from the household account, move a faked clock with `pass`, and compare
 * balances with sums that can be worked out by hand. The tax test also uses the deposits that the
 * sample customer already has.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { Bank } from '../Bank'
import type { Account } from '../customers'
import { amountText, paise } from '../money'
import { today } from '../dates'
import {
  depositInterestOf,
  interestIn,
  keepDeposits,
  openDeposit,
  payOut,
  taxFreeYearsOf,
  taxOn,
  type Agreement,
} from './deposits'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

function openBank() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  // Declared free of tax, so that the interest in the tests arrives without a deduction. A test
  // that reaches beyond these years or clears them has to reckon with tax.
  for (const year of [2024, 2025, 2026]) taxFreeYearsOf(customer).add(year)
  const [household] = customer.accounts as [(typeof customer.accounts)[0]]
  const agree = (agreement: Partial<Agreement>): Agreement => ({
    type: 'Normal',
    from: household,
    renews: false,
    keepsNominee: true,
    ...agreement,
  })
  // Moving the clock does nothing by itself, so `keepDeposits` has to follow to book what has
  // become due. `dayjs()` reads the faked time, which makes calls add up: 11 months and then 1
  // reach maturity after a year.
  const pass = (months: number) => {
    vi.setSystemTime(dayjs().add(months, 'month').toDate())
    keepDeposits(bank)
  }
  return { bank, customer, household, agree, pass }
}

it('pays back at maturity what was promised, and closes the deposit', () => {
  const { bank, customer, household, agree, pass } = openBank()
  const before = household.balance
  const terms = { start: today(), months: 12, rate: 7.1, amount: paise('10000') }
  const deposit = openDeposit(bank, customer, terms, agree({}))
  expect(household.balance).toBe(before - paise('10000'))
  pass(11)
  expect(deposit.isClosed).toBeUndefined()
  pass(1)
  expect([deposit.isClosed, deposit.balance]).toEqual([true, 0n])
  // The balance started before the deposit was paid in, so only the interest is left: 7.1 percent
  // compounded quarterly on 10,000.00, in whole rupees.
  expect(amountText(household.balance - before)).toBe('729.00')
})

it('pays interest out each month, and the instalments of a recurring deposit in', () => {
  const { bank, customer, household, agree, pass } = openBank()
  const before = household.balance
  const terms = { start: today(), months: 12, rate: 6, amount: paise('12000') }
  openDeposit(bank, customer, terms, agree({ payout: 1 }))
  const recurring = openDeposit(
    bank,
    customer,
    { ...terms, instalment: paise('1000') },
    agree({ type: 'Recurring', instalmentDay: 31 }),
  )
  pass(2)
  expect(recurring.balance).toBe(paise('2000'))
  // Gone out are 12,000.00 and two instalments of 1,000.00, and 120.33 has come back as interest,
  // which is 61 days at 720.00 a year.
  expect(amountText(before - household.balance)).toBe('13879.67')
  // Fourteen months in all, so both deposits have matured and their capital is back in the
  // account.
  pass(12)
  expect(recurring.isClosed).toBe(true)
  // 720.00 in the year, and what the instalments have earned.
  expect(amountText(household.balance - before)).toBe('1115.00')
})

it('deducts a tenth of all interest beyond the limit, unless the customer has declared that no tax is due', () => {
  const { customer, pass } = openBank()
  const in2030 = new Date(2030, 5, 1)
  // At the limit nothing is due, and one paisa more makes the whole interest taxable, not just the
  // excess: a tenth of 50,000.01 is 5,000.00. Negative interest gives no tax either.
  const taxes = ['-10', '50000', '50000.01'].map(interest => taxOn(customer, paise(interest), in2030))
  expect(taxes).toEqual([0n, 0n, paise('5000')])
  taxFreeYearsOf(customer).add(2030)
  expect(taxOn(customer, paise('60000'), in2030)).toBe(0n)

  // What was deducted before the declaration stays so.
  const [schoolFees, landSale] = ['School fees', 'Land sale'].map(name =>
    customer.accounts.find(({ nickname }) => nickname === name)!,
  ) as [Account, Account]
  // The sample deposits earned this before `openBank` declared 2024 free, so their tax had already
  // been deducted.
  expect(depositInterestOf(customer, 2024)).toBeGreaterThan(paise('50000'))
  expect(interestIn(schoolFees, 2024).tax + interestIn(landSale, 2024).tax).toBe(
    depositInterestOf(customer, 2024) / 10n,
  )
  pass(12)
  expect(interestIn(landSale, 2025).interest).toBeGreaterThan(paise('50000'))
  // The interest is above the limit again, but 2025 was declared before it was paid.
  expect(interestIn(landSale, 2025).tax).toBe(0n)
})

it('pays interest for the days after the last payment of it, and for what has come in of a recurring deposit', () => {
  const { bank, customer, household, agree, pass } = openBank()
  const terms = { start: today(), months: 0, days: 20, rate: 7.3, amount: paise('10000') }
  const before = household.balance
  openDeposit(bank, customer, terms, agree({ payout: 1 }))
  pass(1)
  // 7.3 percent of 10,000.00 is 730.00 a year or 2.00 a day, so 20 days bring 40.00.
  expect(amountText(household.balance - before)).toBe('40.00')

  const years = { start: today(), months: 12, rate: 6, amount: paise('12000'), instalment: paise('1000') }
  const recurring = openDeposit(bank, customer, years, agree({ type: 'Recurring', instalmentDay: 5 }))
  pass(1)
  const left = household.balance
  // With an empty account the instalment due in this month finds no money. The balance is put back
  // afterwards for the remaining ones.
  household.balance = 0n
  pass(1)
  household.balance = left
  pass(10)
  expect(recurring.isClosed).toBe(true)
  const yielded = household.balance - before - paise('40')
  expect(yielded).toBeGreaterThan(paise('300'))
  expect(yielded).toBeLessThan(paise('400'))
})

it('pays interest for every day, also from the end of a month and for what is withdrawn later', () => {
  // From 31 January one month leads to 28 February, so the first payment covers 28 days at 2.00:
  // 10,000.00 out and 56.00 in.
  vi.setSystemTime(new Date(2025, 0, 31, 10))
  const { bank, customer, household, agree, pass } = openBank()
  const before = household.balance
  const terms = { start: today(), months: 12, rate: 7.3, amount: paise('10000') }
  const deposit = openDeposit(bank, customer, terms, agree({ payout: 1 }))
  pass(1)
  expect(amountText(household.balance - before)).toBe('-9944.00')
  vi.setSystemTime(new Date(2025, 2, 10, 10))
  payOut(deposit, household, paise('5000'))
  // Interest runs to 31 March and comes to 20.00 and 21.00. With the 5,000.00 withdrawn, -9,944.00
  // turns into -4,903.00.
  pass(1)
  // For 10 days of 10,000.00 and 21 days of 5,000.00.
  expect(amountText(household.balance - before)).toBe('-4903.00')
})

it('comes to the same, whether the bank looks after its deposits every day or after years', () => {
  // Runs the same three years with a given number of looks, either 36 steps of one month or a
  // single step of 36.
  const balancesAfter = (looks: number) => {
    vi.setSystemTime(new Date(2025, 2, 11, 10))
    const { bank, customer, household, agree, pass } = openBank()
    // Tax is switched on again, so that deductions too must not depend on how often the bank
    // looks.
    taxFreeYearsOf(customer).clear()
    const terms = { start: today(), months: 12, rate: 7.1, amount: paise('12000') }
    openDeposit(bank, customer, terms, agree({ payout: 3, renews: true }))
    const instalment = { ...terms, months: 24, instalment: paise('500') }
    openDeposit(bank, customer, instalment, agree({ type: 'Recurring', instalmentDay: 31 }))
    // Enough for one instalment of 500.00 but not for two, so the order in which interest comes in
    // and instalments go out affects the result.
    household.balance = paise('900')
    for (let look = 0; look < looks; look += 1) pass(36 / looks)
    return customer.accounts.map(({ balance }) => balance)
  }
  expect(balancesAfter(1)).toEqual(balancesAfter(36))
})
