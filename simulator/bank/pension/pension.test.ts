/*
 * Tests the pension from the form to the contributions of later years, through the same adapters
 * that the app's requests reach. signedIn gives each test a new bank, and its join sends the three
 * requests in the order that they need. Time passes by moving the clock and then calling
 * collectContributions, since a new date alone books nothing. The expected dates take 11 March
 * 2025 as the day on which a test starts.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { detailsOf } from '../identity/people'
import { enrolmentsOf } from '../insurance/schemes'
import { book } from '../ledger'
import { amountText, paise } from '../money'
import { collectContributions } from './contributions'
import { pension } from './feature'
import { contributionFor } from './pension'

// Fakes the date alone, so that real timers go on running.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

const FORM = {
  accountNumber: '501004471926',
  title: 'Smt',
  maritalStatus: 'N',
  aadhaar: '234567890123',
  hasOtherScheme: 'N',
  pension: '1000',
  place: 'Palakkad',
  paysIncomeTax: 'N',
  nomineeName: 'Arun Pillai',
  nomineeRelation: 'Brother',
  nomineeMinor: 'N',
  frequency: 'Q',
}

/**
 * The account returned is the customer's first, which is where the tests look for contributions.
 * Fields given to join replace those of FORM one by one.
 */
function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, pension.adapters)
  function join(fields: Fields = {}): void {
    ask('PensionContributionService', { ...FORM, ...fields })
    ask('PensionContinueService')
    ask('PensionSubmitService', { Mode: '123456' })
  }
  return { bank, customer, account: customer.accounts[0]!, ask, join }
}

it.each<[Fields, string]>([
  [{ accountNumber: '501004475538 ' }, 'one of your accounts'],
  [{ title: 'Sir' }, 'your title'],
  [{ aadhaar: '23456789012' }, 'twelve digits'],
  [{ maritalStatus: 'Y', spouseName: 'Ravi' }, "husband's or wife's Aadhaar"],
  [{ maritalStatus: 'Y', spouseName: 'Ravi', spouseAadhaar: FORM.aadhaar }, 'Two people'],
  [{ pension: '6000' }, 'your pension'],
  [{ paysIncomeTax: 'Y' }, 'no income tax'],
  [{ nomineeBirthday: '12-03-2025' }, 'in the future'],
  [{ nomineeMinor: '' }, 'under 18'],
  [{ nomineeMinor: 'Y' }, 'guardian'],
  [{ frequency: 'D' }, 'how often'],
])('refuses %o, and holds nothing that could be confirmed', (fields, reason) => {
  // The form is kept after it has been read without a refusal. In a new session a refused one
  // therefore leaves nothing for the next two requests, and both must fail as well.
  const { ask, customer } = signedIn()
  expect(() => ask('PensionContributionService', { ...FORM, ...fields })).toThrow(reason)
  expect(() => ask('PensionContinueService')).toThrow('no longer open')
  expect(() => ask('PensionSubmitService', { Mode: '123456' })).toThrow('no longer open')
  expect(enrolmentsOf(customer)).toEqual([])
})

// Both ends of the range count. On 11 March 2025, somebody born on 2007-03-11 turns 18 and may
// join, while one day younger is still 17. Somebody born on 1984-03-12 is 40 for one more day, and
// one day older is already 41.
it.each([
  ['2007-03-12', 'from 18 to 40'],
  ['1984-03-11', 'from 18 to 40'],
  ['2007-03-11', undefined],
  ['1984-03-12', undefined],
])('looks at the age of who was born on %s', (birthday, reason) => {
  const { customer, ask } = signedIn()
  detailsOf(customer).birthday = birthday
  const open = () => ask('PensionFormService', { reqTypeForRelation: 'JRL' })
  if (reason) expect(open).toThrow(reason)
  else expect(open()).toHaveLength(2)
})

it('takes no company, and nobody twice', () => {
  expect(() => signedIn('company').ask('PensionFormService')).toThrow('A company')
  const { join, customer } = signedIn()
  join()
  expect(join).toThrow('already')
  expect(enrolmentsOf(customer)).toHaveLength(1)
})

it('asks for more the later somebody joins, and in proportion to pension and time', () => {
  // Covers the ages from 18 to 40. Removing duplicates and sorting must change nothing, so the
  // contribution has to rise with every year.
  const ages = Array.from({ length: 23 }, (_, at) => Number(contributionFor(18 + at, 1000, 1)))
  expect(ages).toEqual([...new Set(ages)].sort((a, b) => a - b))
  // Five times the pension and six times the months make 30 times the amount.
  expect(contributionFor(35, 5000, 6)).toBe(contributionFor(35, 1000, 1) * 30n)
})

it('collects each contribution when it is due, or once there is money for it, up to the age of 60', () => {
  const { bank, customer, account, join } = signedIn()
  const pass = (months: number) => {
    vi.setSystemTime(dayjs().add(months, 'month').toDate())
    collectContributions(bank)
  }
  const paid = () =>
    account.entries
      .filter(({ remarks }) => remarks === 'APY contribution')
      .map(({ at, amount }) => `${dayjs(at).format('YYYY-MM-DD')} ${amountText(amount)}`)
  join()
  // Seven months lead to 11 October, so the quarterly contributions of March, June and September
  // are booked, and the one of December is not due yet.
  pass(7)
  expect(paid()).toEqual(['2025-03-11 -564.00', '2025-06-11 -564.00', '2025-09-11 -564.00'])

  const { balance } = account
  // With the account empty, the contribution of 11 December fails on 11 January, and that day is
  // remembered as the shortage. Once there is money, the payment carries the day of collection, 11
  // February, instead of the day it was due.
  book(account, -balance, 'Cash')
  pass(3)
  expect(paid()).toHaveLength(3)
  book(account, paise('100000'), 'Harvest')
  pass(1)
  expect(paid().slice(3)).toEqual(['2026-02-11 -564.00'])

  // This birthday moves the 60th to 5 May 2026. The contribution of 11 March still falls before
  // it, but the next, of 11 June, doesn't, so a whole year adds one payment.
  detailsOf(customer).birthday = '1966-05-05'
  pass(12)
  expect(paid().slice(4)).toEqual(['2026-03-11 -564.00'])
})
