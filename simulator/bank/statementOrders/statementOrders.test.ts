/*
 * Follows a statement order from preview to sending, and checks what the preview refuses.
 * `signedIn` makes a fresh bank and an `ask` with usable default fields, so that a test names just
 * what it adds or changes. The clock is faked because both the start date and the sending depend
 * on the current day.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { workOffRequests } from '../requests/requests'
import { statementOrders } from './feature'
import { sendStatements, statementsOf } from './orders'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 0, 31) }))
afterEach(() => void vi.useRealTimers())

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const order = { accountIndex: '1', frequency: 'M', date: '31', month: '1', year: '2026', email: 'a@b.in' }
  const ask = askAs(bank, customer, statementOrders.adapters, order)
  return { bank, ask, statements: statementsOf(customer.accounts[1]!) }
}

it('sends statements when an officer has taken the order, each at the end of its months', () => {
  const { bank, ask, statements } = signedIn()
  ask('StatementOrderPreviewService', { dispatchMode: 'B' })
  ask('StatementOrderSubmitService', { Mode: 'Txn@1234' })
  // Authorising is not enough: the order waits until `workOffRequests` has run.
  expect(statements.order).toBeUndefined()
  vi.setSystemTime(dayjs().add(2, 'month').toDate())
  workOffRequests(bank)
  sendStatements(bank)
  const to = ['a@b.in', 'Meera Pillai, 14 Temple Road, Palakkad 678001, Kerala, India']
  // Each date is counted from the start: 31 January plus one month is cut to 28 February, but plus
  // two is 31 March again. Counting from the statement before would give 28 March.
  expect(statements.sent).toEqual([
    { at: new Date(2026, 1, 28), to },
    { at: new Date(2026, 2, 31), to },
  ])
})

it.each<[Fields, string]>([
  [{ accountIndex: '11' }, 'not found'],
  [{ frequency: 'D' }, 'how often'],
  [{ dispatchMode: '' }, 'how to send'],
  [{ date: '30' }, 'in the past'],
  [{ date: '' }, 'valid date'],
  [{ email: 'a@b' }, 'e-mail'],
])('refuses %o', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('StatementOrderPreviewService', { dispatchMode: 'E', ...fields })).toThrow(reason)
})
