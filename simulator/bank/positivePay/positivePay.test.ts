/*
 * Tests registered cheques from the form until their payees bring them. signedIn gives each test a
 * new bank and works on the second retail account, harvest, which has the sample cheque book. Its
 * register sends preview and submission together, and its pass moves the clock and then runs
 * catchUp, because cheques are presented there and not by the clock. The limits on age and waiting
 * are counted from the fixed day, 31 March 2026.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { statusOf, stopCheque } from '../cheques/cheques'
import { requestsOf } from '../requests/requests'
import { positivePay } from './feature'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 31, 10) }))
afterEach(() => void vi.useRealTimers())

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const [household, harvest] = customer.accounts as [
    (typeof customer.accounts)[0],
    (typeof customer.accounts)[0],
  ]
  const cheque = { chequeNumber: '7', chequeAlpha: 'ab1', amount: '62500.5', payee: 'Kairali Tractors' }
  const ask = askAs(bank, customer, positivePay.adapters, {
    accountNumber: harvest.number,
    date: '2026-03-31T00:00:00.000Z',
    ...cheque,
  })
  // Fields given here replace the defaults of the preview. The submission carries just the code,
  // as the cheque is already part of the request that awaits it.
  const register = (fields?: Fields) => {
    ask('PositivePayPreviewService', fields)
    return ask('PositivePaySubmitService', { Mode: '123456' })
  }
  const pass = (days: number) => {
    vi.setSystemTime(dayjs().add(days, 'day').toDate())
    positivePay.catchUp(bank)
  }
  return { customer, household, harvest, register, pass }
}

it('pays a cheque as it is registered, once, when the payee brings it', () => {
  const { customer, harvest, register, pass } = signedIn()
  const before = harvest.balance
  expect(register()).toMatchObject([{ SuccessMsg: expect.stringContaining('AB1 000007') as string }])
  expect(requestsOf(customer).at(-1)).toMatchObject({ status: 'Completed' })
  // Two days after registration is one too early, and the third day pays the cheque. The nine days
  // after that show that it isn't presented again: the balance falls once, by 62500.5 rupees or
  // 6250050 paise.
  pass(2)
  expect(statusOf(harvest, '000007')).toBe('Unused')
  pass(1)
  pass(9)
  expect([harvest.balance - before, statusOf(harvest, '000007')]).toEqual([-6250050n, 'Paid'])
  expect(harvest.entries.at(-1)).toMatchObject({ remarks: 'Cheque to Kairali Tractors' })
})

it('waits for the day on the cheque, and pays none that was stopped or is not covered', () => {
  const { harvest, register, pass } = signedIn()
  const before = harvest.balance
  // Cheque 8 is dated 10 April, so its three days count from then and not from its registration.
  // On 5 April it is still waiting, while 9 and 10 have been presented and left the balance as it
  // was. Eight more days lead to 13 April, when it is paid.
  register({ chequeNumber: '8', date: '2026-04-10' })
  register({ chequeNumber: '9' })
  register({ chequeNumber: '10', amount: '500000' })
  stopCheque(harvest, '000009')
  pass(5)
  expect([harvest.balance, statusOf(harvest, '000009'), statusOf(harvest, '000010')]).toEqual([
    before,
    'Stopped',
    'Unpaid',
  ])
  pass(8)
  expect(statusOf(harvest, '000008')).toBe('Paid')
})

it.each<[Fields, string]>([
  [{ accountNumber: '502007754001' }, 'one of your accounts'],
  [{ chequeNumber: '' }, 'not from a cheque book'],
  [{ chequeNumber: '26' }, 'not from a cheque book'],
  [{ chequeNumber: '000006' }, 'registered already'],
  [{ accountNumber: '501004471926', chequeNumber: '417' }, 'has been paid'],
  [{ accountNumber: '501004471926', chequeNumber: '418' }, 'sent back'],
  [{ accountNumber: '501004471926', chequeNumber: '419' }, 'is stopped'],
  [{ chequeAlpha: 'A-1' }, 'letters before'],
  [{ date: '2025-12-30' }, 'older than 90 days'],
  [{ date: '2026-04-31' }, 'valid date'],
  [{ amount: '49999.99' }, '50,000.00 or more'],
  [{ amount: '50,000' }, '50,000.00 or more'],
  [{ payee: ' ' }, 'payee'],
])('refuses %o', (fields, reason) => {
  const { register } = signedIn()
  // Registers a cheque that lies exactly on both limits, 90 days old and 50000 rupees, which must
  // succeed. It also takes leaf 6, so that the row with 000006 meets a registered one, the two
  // texts naming the same leaf.
  register({ chequeNumber: '6', date: '2025-12-31', amount: '50000' })
  expect(() => register(fields)).toThrow(reason)
})
