/*
 * Tests paying by UPI, from the refusals at the preview to the submission with a code. The
 * defaults describe a payment that would succeed, and each case spoils one thing. Some tests
 * change the customer's state between the steps, to show that the last step checks again.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { book } from '../ledger'
import { paise } from '../money'
import { TRANSACTION_PASSWORD } from '../proofs'
import { addAddress, paymentsOf, upiOf } from '../upi/upi'
import { upiPayments } from './feature'

/**
 * The confirm step takes the transaction password, the submit step after it the one-time password.
 */
const PASSWORD = { Mode: TRANSACTION_PASSWORD }
const CODE = { Mode: ONE_TIME_PASSWORD }
const PAYMENT = {
  fromIndex: '0',
  toAddress: 'ravi.kumar@kaverin',
  amount: '50000',
  remarks: 'Tractor',
}

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('everything')
  const [household, workshop] = customer.accounts
  addAddress(bank, customer, 'home@dravelin', household!)
  addAddress(bank, customer, 'work@dravelin', workshop!)
  const ask = askAs(bank, customer, upiPayments.adapters, PAYMENT)
  // A payment needs all three steps in this order. The preview prepares the request that the other
  // two act on.
  const pay = () => {
    ask('UPIPaymentPreviewService')
    ask('UPIPaymentConfirmService', PASSWORD)
    return ask('UPIPaymentSubmitService', CODE)
  }
  return { bank, upi: upiOf(customer), ask, pay, household: household! }
}

it.each<[refused: Fields, reason: string]>([
  [{ vpaId: 'meera@dravelin' }, 'one of your UPI addresses'],
  [{ toAddress: 'nobody@dravelin' }, 'Nobody can be reached'],
  [{ toAddress: '' }, 'Nobody can be reached'],
  [{ toAddress: 'home@dravelin' }, 'two different accounts'],
  [{ amount: '0' }, 'enter an amount'],
  [{ amount: '-5' }, 'enter an amount'],
  [{ amount: '73400.01' }, 'not enough money'],
  [{ remarks: ' ' }, 'what the money is for'],
])('refuses %j', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('UPIPaymentPreviewService', fields)).toThrow(reason)
})

it('pays no payee who was deleted after the form had opened', () => {
  const { upi, ask } = signedIn()
  const [ravi] = upi.payees
  // The payee is picked by position here. That the typed address still goes along from the
  // defaults doesn't save the payment once the list is empty.
  const chosen = { payeeIndex: '0' }
  expect(ask('UPIPaymentPreviewService', chosen)).toMatchObject([{ payeeVPA: ravi!.address }])
  ask('UPIPaymentConfirmService', PASSWORD)
  // Emptying the array in place changes the list that the bank itself holds.
  upi.payees.length = 0
  expect(() => ask('UPIPaymentSubmitService', CODE)).toThrow('not in your list')
  expect(() => ask('UPIPaymentPreviewService', chosen)).toThrow('not in your list')
})

it('pays nothing once UPI is blocked', () => {
  const { bank, upi, ask } = signedIn()
  // The samples are payments too, so the test compares counts instead of expecting none.
  const before = paymentsOf(bank).length
  ask('UPIPaymentPreviewService')
  ask('UPIPaymentConfirmService', PASSWORD)
  upi.isBlocked = true
  expect(() => ask('UPIPaymentSubmitService', CODE)).toThrow('blocked')
  expect(paymentsOf(bank)).toHaveLength(before)
})

it('pays no more on one day than the app names as the limit', () => {
  const { ask, pay, household } = signedIn()
  // The account can't cover 73400.01, so it couldn't pay 50000 twice. With this money added, the
  // last refusal comes from the limit and not from the balance.
  book(household, paise('100000'), 'Harvest')
  // Twice 50000 reaches the limit of 100000 exactly and is allowed. One rupee more is refused.
  for (const _ of [1, 2]) pay()
  expect(() => ask('UPIPaymentPreviewService', { amount: '1' })).toThrow('INR 1,00,000.00 a day by UPI')
})
