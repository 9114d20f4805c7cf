/*
 * Checks the list of deposit requests against the sample data, and follows the waiting request
 * until it is opened or rejected. Every test opens its own bank under a faked clock.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Bank } from '../Bank'
import { accountsOf } from '../ledger'
import { paise } from '../money'
import { requestsOf, workOffRequests } from '../requests/requests'
import { listDepositRequests } from './list'

// Only `Date` is faked, so the tests can move the day while timers keep running normally.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

function openBank() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const session = bank.sessions.begin(customer)
  const list = (fields: object) =>
    listDepositRequests({ bank, session, sessKey: '', fields: { ...fields } })[0]!.fdAccountList
  return { bank, customer, list }
}

it('lists fixed or recurring deposits of a period, as they are opened', () => {
  const { customer, list } = openBank()
  const [schoolFees] = accountsOf(customer, 'DEP')
  // Three fixed requests are expected, two opened and one refused, and the one in second place is
  // looked at closely.
  const [, opened, ...others] = list({ callModeForFdRd: '1' })
  expect(others).toHaveLength(1)
  expect(opened).toMatchObject({
    FORM_REQ_STATE: 'CLO',
    fdAccountNo: schoolFees!.number,
    fdAmount: 'INR 2,00,000.00',
    fdDurationYear: '2',
  })
  const fromDate = `${dayjs().format('YYYY-MM-DD')}T00:00:00.000Z`
  expect(list({ callModeForFdRd: '1', fromDate })).toEqual([])
  // Only the waiting request was made today. Its amount is the instalment of 1,000.00, not the
  // 12,000.00 of the whole term.
  expect(list({ callModeForFdRd: '2', fromDate })).toMatchObject([
    { FORM_REQ_STATE: 'PEN', fdAmount: 'INR 1,000.00' },
  ])
  expect(() => list({})).toThrow('fixed or recurring')
})

it.each([
  [paise('0'), 'CLO', 'Completed'],
  [paise('8500'), 'FAL', 'Rejected'],
])('opens a waiting deposit the day after, unless the money has gone (%s spent)', (spent, state, status) => {
  const { bank, customer, list } = openBank()
  const shop = accountsOf(customer, 'OPR')[2]!
  // Taking 8,500.00 away leaves too little for the first instalment, which is what makes the
  // opening fail.
  shop.balance -= spent
  const before = shop.balance
  vi.setSystemTime(dayjs().add(1, 'day').toDate())
  workOffRequests(bank)
  expect(requestsOf(customer).find(({ reference }) => reference === 'DSR240116')).toMatchObject({ status })
  expect(list({ callModeForFdRd: '2' })[0]).toMatchObject({ FORM_REQ_STATE: state })
  expect(before - shop.balance).toBe(state === 'CLO' ? paise('1000') : 0n)
})
