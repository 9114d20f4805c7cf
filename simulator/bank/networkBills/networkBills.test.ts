/*
 * Follows network bills from preview to payment, with the clock held still because dates decide
 * whether a bill is paid at once or scheduled. The adapters for changing scheduled transfers are
 * joined in, so that a bill can be scheduled by one feature and edited by the other. The list of
 * network payments shows what was really paid.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { billFor, networkPaymentsOf } from '../billNetwork/bills'
import { networkBillerOf } from '../billNetwork/directory'
import { amountText } from '../money'
import { scheduleChanges } from '../scheduleChanges/feature'
import { transfersOf } from '../transfers/transfers'
import { networkBills } from './feature'

// Months count from zero: this is 11 March 2025, the day on which the usual payment below is made.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10) }))
afterEach(() => void vi.useRealTimers())

const CODE = '1150048817301'
/**
 * Asks the bank for the open amount, since this bill can only be paid as a whole.
 */
const amountDue = (bank: Bank) => amountText(billFor(bank, networkBillerOf('PPS01'), [CODE]).amount)

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const bill = { billerNumber: 'PPS01', field1: CODE, amount: amountDue(bank), txnDate: '11/3/2025' }
  const fields = { ...bill, fromIndex: '0', toIndex: 'PPS01', Mode: ONE_TIME_PASSWORD }
  const adapters = { ...networkBills.adapters, ...scheduleChanges.adapters }
  return {
    bank,
    customer,
    payments: networkPaymentsOf(customer),
    ask: askAs(bank, customer, adapters, fields),
  }
}

/**
 * A biller that takes any amount within limits, unlike the usual one.
 */
const television = { billerNumber: 'SDT01', field1: '20348817755', toIndex: 'SDT01' }

// The amounts 49.99 and 5000.01 lie one paisa outside the limits. A recipient "SDT01" is refused
// because the bill belongs to "PPS01".
it.each<[Fields, string]>([
  [{ amount: '1' }, 'only be paid as a whole'],
  [{ amount: 'x' }, 'only be paid as a whole'],
  [{ ...television, amount: '49.99' }, 'takes INR 50.00 to INR 5,000.00'],
  [{ ...television, amount: '5000.01' }, 'takes INR 50.00 to INR 5,000.00'],
  [{ field1: '12' }, '4 characters at least'],
  [{ toIndex: 'SDT01' }, 'whom to pay'],
  [{ txnDate: '10/3/2025' }, 'in the past'],
  [{ txnDate: '31/2/2025' }, 'valid date'],
  [{ purpose: 'NOTHING' }, 'what the payment is for'],
])('refuses %o', (fields, reason) => {
  expect(() => signedIn().ask('NetworkPaymentPreviewService', fields)).toThrow(reason)
})

it('pays a bill on its day, unless it was paid before', () => {
  const { bank, customer, payments, ask } = signedIn()
  const transfers = transfersOf(bank)
  const known = payments.length
  // The same bill can be scheduled for two days, as it stays unpaid until the first of them comes.
  for (const txnDate of ['13/3/2025', '14/3/2025']) {
    ask('NetworkPaymentPreviewService', { txnDate })
    ask('NetworkPaymentSubmitService')
  }
  // The later of the two, set for the 14th; the changes below are made to this one.
  const scheduled = transfers.scheduled.at(-1)!
  const day = { date: '14', month: '3', year: '2025' }
  const usual = { ...day, referenceID: scheduled.reference, toType: 'H', txnType: 'PMT', currency: 'INR' }
  const change = (fields: Fields) => ask('ScheduledTransferEditPreviewService', { ...usual, ...fields })
  const payee = { toType: 'P', toIndex: '0', networkId: 'WIB' }
  // Another amount, another payee and a repetition are each refused, since the order stands for
  // one bill. The account it is paid from may change.
  for (const other of [{ amount: '1' }, payee, { frequencyType: 'M', installments: '2' }]) {
    expect(() => change(other)).toThrow('one bill')
  }
  change({ fromIndex: '1' })
  ask('ScheduledTransferEditSubmitService')
  expect(scheduled.from).toBe(customer.accounts[1])
  // Scheduling and editing have paid nothing yet.
  expect(payments).toHaveLength(known)

  // Both days have passed by now. The first payment settles the bill, so the second fails, and the
  // list grows by one and not by two.
  vi.setSystemTime(new Date(2025, 2, 15, 10))
  transfers.payWhatIsDue()
  expect(payments).toHaveLength(known + 1)
  expect(transfers.payments.slice(-2).map(one => one.isCompleted)).toEqual([true, false])
  expect(() => ask('RepeatBillInitService', { txnId: payments.at(-1)!.requestId })).toThrow('paid already')
})

it('offers no payment again whose biller it does not know', () => {
  const { payments, ask } = signedIn()
  const listed = () => ask('PastBillPaymentsService')[0]!.BBPS_REDO_LIST_ARRAY
  const before = listed()
  // A copy of a known payment, without its biller. It has to be missing from the list while the
  // others stay.
  payments.push({ ...payments[0]!, billerId: undefined })
  // The copy is counted in the length by now, so one less means that all the earlier payments were
  // offered.
  expect(before).toHaveLength(payments.length - 1)
  expect(listed()).toEqual(before)
})
