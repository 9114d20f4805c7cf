/*
 * Checks the declaration from the offer to its effect on the deducted tax, then its refusals, the
 * choice of form and the signing of statement requests. Time starts on the first day of a
 * financial year, so that a whole year of interest lies ahead. `pass` moves the clock and then
 * runs `keepDeposits`, because moving the clock alone would not bring the deposits up to date.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { depositInterestOf, interestIn, keepDeposits } from '../deposits/deposits'
import { detailsOf } from '../identity/people'
import { amountText } from '../money'
import { declarationsOf } from './declarations'
import { taxForms } from './feature'

// Just `Date` is faked, so timers run as usual. Month 3 is April.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 3, 1) }))
afterEach(() => void vi.useRealTimers())

function signedIn(userId = 'senior') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, taxForms.adapters, { Mode: '123456' })
  const pass = (months: number) => {
    vi.setSystemTime(dayjs().add(months, 'month').toDate())
    keepDeposits(bank)
  }
  return { bank, customer, ask, pass }
}

it('foretells the interest of the year, and deducts no tax in the year of the declaration', () => {
  const { customer, ask, pass } = signedIn()
  // The offer has to come before the submission, after which `declarantOf` refuses to make one.
  const [offer] = ask('Form15InitService')
  expect(offer).toMatchObject({ formType: 'H' })
  ask('Form15PreviewService', { totalIncome: '300000' })
  ask('Form15SubmitService')
  // Leads to 1 March 2026, which is still in the declared year.
  pass(11)
  // The comparison below lets the ratio differ from 1 by less than 0.05, which leaves room for
  // compound interest.
  const earned = depositInterestOf(customer, 2025)
  // The interest of the interest is not foretold.
  expect(Number(amountText(earned)) / Number((offer as { fdInterest: string }).fdInterest)).toBeCloseTo(1, 1)
  const deposit = customer.accounts[1]!
  expect(interestIn(deposit, 2025).tax).toBe(0n)
  // Leads to 1 March 2027, in a year without a declaration, so tax is deducted again.
  pass(12)
  expect(interestIn(deposit, 2026).tax).toBeGreaterThan(0n)
})

it.each<[Fields, string]>([
  [{ totalIncome: '' }, 'total income'],
  [{ totalIncome: '1,000.00' }, 'check the amounts'],
  [{ totalIncome: '12345678' }, 'check the amounts'],
  [{ totalIncome: '1000' }, 'includes the interest'],
  [{ assessmentYear: '2018-2019' }, 'assessment years'],
  [{ otherIncome: '500' }, 'how many forms'],
  [{ otherForms: '0', otherIncome: '500' }, 'how many forms'],
  [{ deduction80C: '0.5' }, 'check the amounts'],
])('refuses %o', (fields, reason) => {
  const { customer, ask } = signedIn()
  // The row is spread last, so that it can replace the valid income.
  expect(() => ask('Form15PreviewService', { totalIncome: '300000', ...fields })).toThrow(reason)
  expect(declarationsOf(customer)).toEqual([])
})

it('offers form G to the younger, and none to who lives abroad', () => {
  const { customer, ask } = signedIn('retail')
  expect(ask('Form15InitService')).toMatchObject([{ formType: 'G' }])
  detailsOf(customer).country = 'AE'
  // The customer's details pass through `declarantOf` alone, which does not look at the country.
  // The offer goes through `formOf` and is refused.
  expect(ask('Form15CustomerService')).toMatchObject([{ residenceStatus: 'Y' }])
  expect(() => ask('Form15InitService')).toThrow('live in India')
})

it('takes no declaration of a company, and signs for no customer ID but the one that has the number', () => {
  const { ask } = signedIn('company')
  expect(() => ask('Form15CustomerService')).toThrow('not for companies')
  const [{ form26CustList }] = ask('TaxCreditCustomersService') as [{ form26CustList: Fields[] }]
  const [{ uniqTxNum }] = form26CustList as [Fields]
  // The number was given out in this very session, but for another customer ID.
  expect(() => ask('TaxCreditSignService', { uniqTxNum, custId: '100042317' })).toThrow('not found')
})
