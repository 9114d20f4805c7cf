/*
 * Tests which payments count towards the daily limit, and when a change of limit needs nothing but
 * a code. The first test pays through the bank's transfers directly, the second asks through the
 * adapters as the app would. The faked date stands still unless a test moves it, so no payment
 * slips past midnight into another day's total.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import { Bank } from '../Bank'
import { today } from '../dates'
import { paise } from '../money'
import { transfersOf, type Destination, type Order, type Schedule } from '../transfers/transfers'
import { limits } from './feature'
import { choiceOf } from './limits'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

it('counts what goes to others on one day, however it is sent', () => {
  const bank = new Bank()
  const payer = bank.customer('retail')
  const [household, harvest] = payer.accounts as [Order['from'], Order['from']]
  // The bank's own payments and schedules are emptied in place, so that the sums below start from
  // nothing.
  const transfers = Object.assign(transfersOf(bank), { payments: [], scheduled: [] })
  choiceOf(payer).limit = paise('1000')

  const others: Destination = { type: 'ABN', name: 'Ravi', accountNumber: '447100298', network: 'NFT' }
  const own: Destination = { type: 'SL', name: 'Harvest', accountNumber: harvest.number, account: harvest }
  const order = (amount: string, to = others, from = household): Order => ({
    payer,
    from,
    to,
    amount: paise(amount),
    remarks: '',
  })
  // The 600 counts and the 5000 to an own account doesn't. From the other account, 400.01 would
  // make 1000.01 and is refused, while 400 makes exactly 1000 and passes. After that even 0.01 is
  // too much.
  transfers.pay(order('600'))
  transfers.pay(order('5000', own))
  expect(() => transfers.pay(order('400.01', others, harvest))).toThrow('limit of INR 1,000.00 a day')
  transfers.pay(order('400', { ...others, type: 'ABL', network: undefined }, harvest))
  expect(() => transfers.check(order('0.01'))).toThrow('limit')

  const daily: Schedule = {
    first: today(),
    frequency: 'N',
    days: 1,
    payments: 2,
    tried: 0,
    holidayRule: 'NEXT',
  }
  // Today's limit is used up, so the first of the two payments must fail and the second, on a
  // later day, succeed. If both counted on the day they are caught up with, the first would use
  // the limit and the results would be reversed.
  transfers.schedule(order('1000'), daily)
  vi.setSystemTime(dayjs().add(3, 'day').toDate())
  transfers.payWhatIsDue()
  expect(transfers.payments.slice(-2).map(({ isCompleted }) => isCompleted)).toEqual([false, true])
})

it.each([
  ['retail', '600000', true],
  ['retail', '400000', false],
  ['company', '3000000', false],
  ['token', '600000', false],
])('asks %s for a code alone before a limit of %s: %s', (userId, newLimit, asksOnlyForCode) => {
  const bank = new Bank()
  const ask = askAs(bank, bank.customer(userId), limits.adapters)
  const [asking] = ask('TransactionLimitPreviewService', { newLimit })
  expect(asking).toMatchObject({ asksOnlyForCode })
})
