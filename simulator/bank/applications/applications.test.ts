/*
 * Plays applications for accounts, car loans and credit cards through the services that the app
 * calls, from the preview to the day on which the bank acts. The clock stands still until a test
 * moves it, and each move also lets the bank work off its requests and collect instalments. Every
 * case starts with a bank of its own, so neither balances nor requests carry over.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import { keepLoans } from '../accounts/instalments'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { creditCardsOf, listCards } from '../creditCards/cards'
import { amountText, paise } from '../money'
import { requestsOf, workOffRequests } from '../requests/requests'
import { applications } from './feature'

// It is 11 March 2025, 10:00, as months count from 0 here. The days in the forms below are chosen
// around it. Only Date is replaced; timers run as usual.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) }))
afterEach(() => vi.useRealTimers())

const HOUSEHOLD = '501004471926'
const PASSWORD = { Mode: 'Txn@1234' }
const MARCH = { month: '3', year: '2025' }
/**
 * Begins today, which is what lets the account be opened online.
 */
const ACCOUNT = {
  ...MARCH,
  day: '11',
  currency: 'INR|1',
  amount: '2500.50',
  branch: '0014',
  account: HOUSEHOLD,
  name: 'Savings',
  address: '14 Temple Road',
  city: 'Palakkad',
  postalCode: '678001',
  country: 'IN',
}
/**
 * Begins tomorrow, the earliest day for a loan. The interest is paid at the branch, so only the
 * principal leaves the account.
 */
const LOAN = {
  ...MARCH,
  day: '12',
  currency: 'INR',
  amount: '450000',
  disbursementMode: 'Credit to Account',
  disbursementAccount: HOUSEHOLD,
  principalMode: 'Debit to Account',
  principalAccount: HOUSEHOLD,
  interestMode: 'Branch',
}
const CARD = {
  name: 'Meera Pillai',
  day: '5',
  month: '3',
  year: '1990',
  income: '2',
  occupation: 'FARM',
  cardType: 'CLA',
  address: '14 Temple Road Palakkad 678001 India',
}

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  // Empties the bank's own list in place, so that `states` shows only what the test has asked for.
  requestsOf(customer).length = 0
  // Jumps to the new day in one step. Requests come first, so that a loan paid out on that day
  // exists when the instalments are looked at.
  const passDays = (days: number) => {
    vi.setSystemTime(dayjs().add(days, 'day').toDate())
    workOffRequests(bank)
    keepLoans(bank)
  }
  const states = () => requestsOf(customer).map(({ status }) => status)
  return {
    ask: askAs(bank, customer, applications.adapters),
    customer,
    passDays,
    states,
    household: customer.accounts[0]!,
  }
}

it('opens an account at once, once, with money of the chosen one', () => {
  const { ask, customer, household, states } = signedIn()
  const before = household.balance
  expect(ask('OperativeAccountPreviewService', ACCOUNT)).toMatchObject([{ isOnline: 'true' }])
  ask('OperativeAccountSubmitService', PASSWORD)
  // Sending the form again succeeds too, but the next lines find one new account and one payment.
  expect(ask('OperativeAccountSubmitService', PASSWORD)).toMatchObject([{ responseStatus: 'SUC' }])
  // The customer has 8 accounts to begin with, so this shows only what has been added.
  expect(customer.accounts.slice(8)).toMatchObject([{ nickname: 'Savings', balance: paise('2500.50') }])
  expect(amountText(before - household.balance)).toBe('2500.50')
  expect(states()).toEqual(['Completed'])
})

it.each([
  ['1000', 'Completed', 9],
  ['48000', 'Rejected', 8],
])('leaves a later day to the branch, which finds %s spent: %s', (spent, status, accounts) => {
  const { ask, customer, household, passDays, states } = signedIn()
  expect(ask('OperativeAccountPreviewService', { ...ACCOUNT, day: '14' })).toMatchObject([
    { isOnline: 'false' },
  ])
  // What isn't online can't be submitted directly; it has to go to an officer.
  expect(() => ask('OperativeAccountSubmitService', PASSWORD)).toThrow('no longer open')
  ask('OperativeAccountToOfficerService', PASSWORD)
  // Spent after the application, so the money has to be checked again on the day itself. After
  // 1,000 there is enough for the 2,500.50, after 48,000 there isn't.
  household.balance -= paise(spent)
  // 13 March, a day before the account is to begin. The next step reaches the 14th.
  passDays(2)
  expect([states(), customer.accounts.length]).toEqual([['Pending'], 8])
  passDays(1)
  expect([states(), customer.accounts.length]).toEqual([[status], accounts])
})

it('pays a car loan out on its day, and takes the instalments as agreed', () => {
  const { ask, customer, household, passDays, states } = signedIn()
  ask('CarLoanPreviewService', LOAN)
  ask('CarLoanSubmitService', PASSWORD)
  const before = household.balance
  expect(states()).toEqual(['Pending'])
  passDays(1)
  const loan = customer.accounts.at(-1)!
  expect([loan.description, amountText(loan.balance)]).toEqual(['Car loan', '-450000.00'])
  expect(amountText(household.balance - before)).toBe('450000.00')

  // An instalment of 9,386.00, of which the interest of 3,450.00 is paid at the branch.
  passDays(31)
  // From 12 March to 12 April. The account pays 9,386 - 3,450 = 5,936, and the loan shrinks by the
  // same to 444,064.
  expect(amountText(before + paise('450000') - household.balance)).toBe('5936.00')
  expect(amountText(loan.balance)).toBe('-444064.00')
  // With nothing in the account, the instalment of 12 May is not taken, and neither balance moves.
  household.balance = 0n
  passDays(30)
  expect([amountText(household.balance), amountText(loan.balance)]).toEqual(['0.00', '-444064.00'])
})

it('sends a credit card the day after, which the customer finds among the others', () => {
  const { ask, customer, passDays } = signedIn()
  ask('NewCreditCardPreviewService', CARD)
  ask('NewCreditCardSubmitService', PASSWORD)
  expect(creditCardsOf(customer)).toHaveLength(2)
  passDays(1)
  // Two cards were there before, so the new one is the third.
  expect(listCards(customer)[2]).toMatchObject({ amountDue: '0.00', accountType: 'Classic' })
})

// Most cases change one field of a valid form to a value just outside a limit: 2,000,000.01 is one
// paisa too much, and whoever was born on 12 March 2007 turns 18 tomorrow. "toString" is a name
// that plain objects inherit, which must not pass for a way to pay.
it.each<[keyof typeof applications.adapters, Fields, string]>([
  ['OperativeAccountPreviewService', { ...ACCOUNT, day: '10' }, 'too early'],
  ['OperativeAccountPreviewService', { ...ACCOUNT, month: '5' }, 'next 30 days'],
  ['OperativeAccountPreviewService', { ...ACCOUNT, amount: '499.99' }, 'INR 500.00 or more'],
  ['OperativeAccountPreviewService', { ...ACCOUNT, amount: '50000' }, 'not enough money'],
  ['OperativeAccountPreviewService', { ...ACCOUNT, account: '501' }, 'one of your accounts'],
  ['OperativeAccountPreviewService', { ...ACCOUNT, postalCode: '6780' }, 'PIN code'],
  ['CarLoanPreviewService', { ...LOAN, day: '11' }, 'too early'],
  ['CarLoanPreviewService', { ...LOAN, amount: '2000000.01' }, 'INR 20,00,000.00'],
  ['CarLoanPreviewService', { ...LOAN, principalAccount: '' }, 'one of your accounts'],
  ['CarLoanPreviewService', { ...LOAN, interestMode: 'toString' }, 'how the loan'],
  ['NewCreditCardPreviewService', { ...CARD, year: '2007', day: '12' }, 'age of 18'],
  ['NewCreditCardPreviewService', { ...CARD, cardType: '' }, 'kind of card'],
])('refuses in %s %j: %s', (adapter, fields, reason) => {
  expect(() => signedIn().ask(adapter, fields)).toThrow(reason)
})
