/*
 * Checks when alerts put mail into a customer's inbox, what it says, and which settings are
 * refused. The clock is faked and stands still until a test moves it. A test sets an alert through
 * the adapters, books money or signs in, and then lets the bank catch up to a given moment. Mail
 * is thus the result of catching up, not of the booking itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { readAlertDays } from '../../../src/viewModels/myProfile/alerts/AlertDays'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { book } from '../ledger'
import { mailsIn } from '../mails/mails'
import { paise } from '../money'
import { ONE_TIME_PASSWORD } from '../../activations'
import { quietHoursOf } from '../quietHours/quietHours'
import { hasAlerts } from './alerts'
import { alerts } from './feature'
import type { listAlerts } from './requests'

/** A Saturday. */
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 0, 31, 10) }))
// Without this the faked clock would carry over into the next test.
afterEach(() => void vi.useRealTimers())

/** With a customer who has neither mails nor alerts yet. */
function begin() {
  const bank = new Bank()
  const customer = bank.customer('everything')
  const account = customer.accounts[0]!
  const usual = { accountNumber: account.number, status: 'ON', inbox: 'Y', Mode: ONE_TIME_PASSWORD }
  const ask = askAs(bank, customer, alerts.adapters, usual)
  return {
    customer,
    account,
    ask,
    // A test's own fields have to win over the usual ones, as inbox 'N' does further down.
    set(alertId: string, fields: Fields = {}) {
      ask('AlertPreviewService', { alertId, ...fields })
      return ask('AlertSubmitService')
    },
    /** What has come to the inbox, the latest first. */
    told(at = new Date()) {
      vi.setSystemTime(at)
      // Catching up twice at the same moment shows that the second run doesn't send the same mail
      // again.
      alerts.catchUp(bank)
      alerts.catchUp(bank)
      return mailsIn(customer, 'IB').map(({ text }) => text)
    },
  }
}

// The limit itself counts for money in and out: 100 is told, 99.99 isn't, and the sign decides the
// direction. The account starts with 73,400, so taking 3,000 leaves 70,400, which is not below
// 70,000, while taking 3,500 leaves 69,900.
it.each<[alert: string, amount: string, booked: string[], told: string[]]>([
  ['MONEYIN', '100', ['99.99', '100', '-500'], ['INR 100.00 came in: Test.']],
  ['MONEYOUT', '100', ['-99.99', '-100', '500'], ['INR 100.00 went out: Test.']],
  ['MONEYOUT', '', ['-1'], ['INR 1.00 went out: Test.']],
  ['LOWBAL', '70000', ['-3000'], []],
  ['LOWBAL', '70000', ['-3500'], ['Only INR 69,900.00 is left.']],
])('tells by %s from %s of %j', (alertId, amount, booked, expected) => {
  const { account, set, told } = begin()
  // These two cancel out and come before the alert is set. They would match each of the alerts in
  // the table, or take the balance below the limit, but must not be told.
  book(account, paise('-90000'), 'Before')
  book(account, paise('90000'), 'Before')
  set(alertId, { amount })
  for (const one of booked) book(account, paise(one), 'Test')
  expect(told()).toEqual(expected)
})

// In the weekly case 1 is Sunday and 2 is Monday: 1 February 2026 is a Sunday. Day 31 of a month
// falls on the 28th in February. The first day told is after 31 January, when the alert is set.
it.each<[fields: Fields, days: string[]]>([
  [
    { frequency: 'Weekly', weeklyFirstDate: '2', weeklySecondDate: '1' },
    ['1/2', '2/2', '8/2', '9/2', '15/2', '16/2', '22/2', '23/2', '1/3', '2/3'],
  ],
  [{ frequency: 'Monthly', monthlyFirstDate: '31' }, ['28/2']],
  [{ frequency: 'Yearly', yearDate1: '3', yearMonth1: '2', yearDate2: '3', yearMonth2: '3' }, ['3/2', '3/3']],
  [{ frequency: 'Daily', numberOfDays: '2' }, ['1/2', '2/2']],
])('tells the balance on the days of %j', (fields, days) => {
  const { customer, set, told } = begin()
  set('BALANCE', fields)
  // The bank catches up just twice, yet each mail must bear the day on which it was due, such as
  // 1/2 in the run of 9 February.
  told(new Date(2026, 1, 9, 12))
  told(new Date(2026, 2, 4))
  const seen = mailsIn(customer, 'IB').map(({ at }) => `${at.getDate()}/${at.getMonth() + 1}`)
  expect(seen.reverse()).toEqual(days)
  // An alert for a number of days is gone once they have passed; the others go on.
  expect(hasAlerts(customer)).toBe(!fields.numberOfDays)
})

it('keeps what happens in quiet hours until they end or are turned off, and is silent without an inbox', () => {
  const { customer, account, set, told } = begin()
  // Assigns to the stored object itself, so that switching isOn off through this variable later
  // reaches the bank.
  const hours = Object.assign(quietHoursOf(customer), { isOn: true, from: '22:00', to: '06:00' })
  set('MONEYOUT')
  // Booked for 23:00, within quiet hours that run past midnight. At 5:59 the mail is still held
  // back, and at 6:00 it comes.
  book(account, paise('-600'), 'Late', new Date(2026, 0, 31, 23))
  expect(told(new Date(2026, 1, 1, 5, 59))).toEqual([])
  expect(told(new Date(2026, 1, 1, 6))).toEqual(['INR 600.00 went out: Late.'])
  book(account, paise('-600'), 'Later', new Date(2026, 1, 1, 23))
  // The one mail here is that of the night before; the new one waits until the hours are turned
  // off, with the clock unmoved.
  expect(told(new Date(2026, 1, 1, 23, 30))).toHaveLength(1)
  hours.isOn = false
  expect(told()).toEqual(['INR 600.00 went out: Later.', 'INR 600.00 went out: Late.'])
  set('MONEYOUT', { inbox: 'N', email: 'Y' })
  book(account, paise('-600'), 'Again')
  // Still the two from before, as the alert now goes to email alone.
  expect(told()).toHaveLength(2)
})

it('tells once of each sign-in', () => {
  const { customer, set, told } = begin()
  set('SIGNIN')
  // The sign-in from before the alert was set is not told.
  expect(told()).toEqual([])
  customer.lastSignIn = new Date()
  expect(told()).toEqual([expect.stringContaining('logged in as you')])
})

it.each<[alertId: string, fields: Fields, reason: string]>([
  ['NONE', {}, 'not found'],
  ['MONEYIN', { accountNumber: '501004471926' }, 'not found'],
  ['MONEYIN', { inbox: 'N' }, 'how we should tell you'],
  ['LOWBAL', { amount: '0' }, 'amount'],
  ['BALANCE', { frequency: 'Hourly' }, 'how often'],
  ['BALANCE', { frequency: 'Weekly' }, 'a day'],
  ['BALANCE', { frequency: 'Weekly', weeklyFirstDate: '3', weeklySecondDate: '3' }, 'only once'],
  ['BALANCE', { frequency: 'Yearly', yearDate1: '3' }, 'another day'],
  ['BALANCE', { frequency: 'Daily', numberOfDays: '-3' }, 'number of days'],
])('refuses %s with %j', (alertId, fields, reason) => {
  const { customer, set } = begin()
  expect(() => set(alertId, fields)).toThrow(reason)
  // A refused request must not leave an alert behind, not even one that is partly set.
  expect(hasAlerts(customer)).toBe(false)
})

it('lists an alert as it was set, with days that the app can read', () => {
  const { ask, set } = begin()
  expect(set('BALANCE', { frequency: 'Monthly', monthlyFirstDate: '5', monthRefNo1: '7' })).toMatchObject([
    { message: expect.stringContaining('is on') },
  ])
  const [list] = ask('AlertListService') as ReturnType<typeof listAlerts>
  const category = list!.alertList!.find(({ alertCategory }) => alertCategory === 'Balance')
  const entry = category!.subAlerts!.find(({ alertId }) => alertId === 'BALANCE')!
  expect(entry).toMatchObject({ alertStatus: 'Subscribed', frequencyAlert: 'Monthly' })
  // Uses the app's own reader, so that the two sides can't drift apart: day 5 with reference 7
  // must come back as the same pair of numbers.
  expect(readAlertDays(entry.alertFrequency!)).toEqual([{ date: 5, freqSeqNumber: 7 }])
})
