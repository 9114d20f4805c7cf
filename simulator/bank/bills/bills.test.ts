/*
 * Checks through the adapters that bad requests to pay a bill are refused, and that a repeating
 * payment is booked on the right days. Each test gets a new bank from signedIn, whose ask fills in
 * a plain order that a test overrides field by field. The clock is faked because dates are judged
 * against today.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { transfersOf } from '../transfers/transfers'
import { bills } from './feature'

// Today is 28 December 2026, so the 27th is past and the 30th is still to come.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 11, 28) }))
afterEach(() => void vi.useRealTimers())

/** Meera, who pays from her shop's account. It holds 9,075.20. */
function signedIn() {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const order = { fromIndex: '2', toIndex: '0', currency: 'INR', amount: '400' }
  const ask = askAs(bank, meera, bills.adapters, { ...order, Mode: 'Txn@1234' })
  return { bank, ask, from: meera.accounts[2]! }
}

const day = { date: '30', month: '12', year: '2026' }
/**
 * This biller has three codes and the count is one less, hence '2'. The empty strings at the end
 * are surplus and do no harm.
 */
const gas = {
  billerName: 'Valley Gas Service',
  consumerCodes: '["4480012973","117","PKD12","",""]',
  consumerCodeCount: '2',
}

// Each row gives a request a reason to be refused: 9075.21 is one paisa more than the account
// holds, and November has no 31st day. The last row submits with no preview before it.
it.each<[keyof typeof bills.adapters, Fields, string]>([
  ['BillPaymentPreviewService', { amount: '9075.21' }, 'not enough'],
  ['BillPaymentPreviewService', { amount: '1.005' }, 'an amount'],
  ['BillPaymentPreviewService', { toIndex: '' }, 'not in your list'],
  ['BillPaymentPreviewService', { fromIndex: '9' }, 'not found'],
  ['ScheduledBillPaymentPreviewService', { ...day, date: '27' }, 'in the past'],
  ['ScheduledBillPaymentPreviewService', { ...day, date: '31', month: '11' }, 'valid date'],
  ['RecurringBillPaymentPreviewService', { ...day, frequencyType: 'N', installments: '2' }, 'how often'],
  ['AdhocBillerContinueService', { ...gas, consumerCodeCount: '1' }, 'all that the biller'],
  ['AdhocBillerContinueService', { ...gas, consumerCodes: '["4480012973","x7","PKD12"]' }, 'Dealer number'],
  ['AdhocBillPaymentPreviewService', { ...gas, consumerCodes: undefined }, 'Customer ID'],
  ['BillPaymentSubmitService', {}, 'no longer open'],
])('%s refuses %o', (adapter, fields, reason) => {
  const { bank, ask, from } = signedIn()
  const before = transfersOf(bank).payments.length
  expect(() => ask(adapter, fields)).toThrow(reason)
  // A refusal must leave no trace, neither in the balance nor in the number of payments.
  expect([from.balance, transfersOf(bank).payments.length]).toEqual([907520n, before])
})

it('pays a bill every few days, and only as the kind that was shown', () => {
  const { bank, ask, from } = signedIn()
  ask('RecurringBillPaymentPreviewService', {
    ...day,
    frequencyType: 'N',
    noOfDays: '10',
    installments: '2',
  })
  // The held request is of the repeating kind, so the submission for a plain payment does not find
  // it, and it stays open for the right one.
  expect(() => ask('BillPaymentSubmitService')).toThrow('no longer open')
  ask('RecurringBillPaymentSubmitService')
  vi.setSystemTime(new Date(2027, 2, 1))
  transfersOf(bank).payWhatIsDue()
  // Two instalments of 400 rupees, ten days apart: 30 December and 9 January. Both are booked at
  // the end of their own day, although the clock already stands at 1 March.
  expect(from.entries.slice(-2)).toMatchObject([
    { amount: -40000n, remarks: 'Bill payment to Home Power', at: new Date(2026, 11, 30, 23, 59, 59, 999) },
    { amount: -40000n, at: new Date(2027, 0, 9, 23, 59, 59, 999) },
  ])
})
