/*
 * Checks what the preview of a merchant payment refuses, and that a held payment is carried out
 * once at most and only while its card is linked.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import { Bank } from '../Bank'
import { delinkCard, linkedCardsOf } from '../qrCards/cards'
import { merchantPayments } from './feature'

/**
 * A branch code of eleven characters, followed at once by the account number.
 */
const DAIRY = 'HVLB0RRBDRB502007754001'
const CODE = { Mode: ONE_TIME_PASSWORD }

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('everything')
  const [linked] = linkedCardsOf(customer)
  const usual = {
    cardIndex: '0',
    amount: '100',
    currency: '356',
    merchantAccount: DAIRY,
    merchantName: 'Green Valley Dairy',
  }
  return { customer, linked: linked!, ask: askAs(bank, customer, merchantPayments.adapters, usual) }
}

// Each row changes one field of a payment that is otherwise in order. "KVRN0001207" is a branch
// code with no account number behind it.
it.each([
  [{ cardIndex: '77' }, 'no longer linked'],
  [{ currency: '840' }, 'another currency'],
  [{ amount: '0.00' }, 'no amount'],
  [{ amount: '-5' }, 'no amount'],
  [{ amount: '9999999' }, 'not enough money'],
  [{ merchantAccount: 'HVLB0RRBDRB1' }, 'was not found'],
  [{ merchantAccount: 'KVRN0001207' }, 'was not found'],
  [{ merchantAccount: 'HVLB0RRBDRB501005226801' }, 'two different accounts'],
])('refuses a payment with %j', (fields, reason) => {
  expect(() => signedIn().ask('MerchantPaymentPreviewService', fields)).toThrow(reason)
})

it('pays once, and not with a card that was unlinked meanwhile', () => {
  const { ask, customer, linked } = signedIn()
  const before = linked.account.balance
  // ".5" is read as 0.5 rupees, so 50 paise leave the account, though the payment is submitted
  // twice.
  ask('MerchantPaymentPreviewService', { amount: '.5' })
  for (const _time of [1, 2]) ask('MerchantPaymentSubmitService', CODE)
  expect(before - linked.account.balance).toBe(50n)
  ask('MerchantPaymentPreviewService')
  // Unlinked between preview and submission, so the refusal comes from the second look at the card
  // in carryOut.
  delinkCard(customer, linked)
  expect(() => ask('MerchantPaymentSubmitService', CODE)).toThrow('no longer linked')
})
