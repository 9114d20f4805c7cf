/*
 * Pays shops by scanned codes, with the kind of phone chosen in the query at sign-in. Each test
 * reaches the scanner from the menu through scanToPay, then works on the form or message that the
 * code leads to. The first follows the money into the books of both sides, the second has the bank
 * answer with another card than the one chosen, and the third starts with no linked card.
 */
import { expect, it } from 'vitest'
import { linkedCardsOf } from '../simulator/bank/qrCards/cards'
import type { CodeName } from '../simulator/codes'
import { useApp } from './app'
import { pressOnSheet } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  declineFinger,
  fillIn,
  readPage,
  readResult,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

/** Shows the scanner one of the phone's sample codes, from the page of the menu entry. */
async function scanToPay(code: CodeName): Promise<void> {
  await tapRow('Pay a shop')
  await pressOnSheet(code)
}

it('pays a merchant whose code is scanned, once', async () => {
  await app.signIn('everything', '?phone=android')
  await chooseInMenu('Scan and pay')
  await scanToPay('cutShort')
  expect(await takeMessage()).toContain('not a valid Bharat QR code')

  await scanToPay('openAmount')
  await fillIn({ 'Pay with card': 'XXXX2680', Amount: '0.00' })
  await submit()
  expect(await takeMessage()).toContain('amount')
  // The same amount takes several shapes: typed as 1234.5, shown as INR 1,234.50, given back to
  // the form as 1234.5 and booked as 1234.50.
  await fillIn({ Amount: '1234.5' })
  await submit()
  const merchant = {
    Merchant: 'Green Valley Dairy',
    Place: 'Palakkad, 678001, IN',
    Store: 'Market Road',
  }
  const rows = await readRows()
  expect(rows).toMatchObject({ ...merchant, Card: 'XXXX2680', Amount: 'INR 1,234.50' })
  // A purpose left empty gets no row at all, rather than an empty one.
  expect(rows).not.toHaveProperty('Purpose')
  await tap('Back')
  expect([await valueOf('Amount'), await valueOf('Purpose (optional)')]).toEqual(['1234.5', ''])
  await fillIn({ 'Purpose (optional)': 'Milk for March' })
  await submit()
  // With the reply lost, the app can't know whether the payment went through. The customer
  // authorises again, and the books below must still hold a single booking on either side.
  app.bank.failNext('MerchantPaymentSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await authorise(CODE)
  expect(await readResult()).toContain('You have paid Green Valley Dairy')
  expect(await readRows()).toMatchObject({ ...merchant, Purpose: 'Milk for March', Amount: 'INR 1,234.50' })
  const note = 'Milk for March, store Market Road'
  expect(app.books('Household', 'everything').booked).toEqual([
    `-1234.50 Merchant payment to Green Valley Dairy: ${note}`,
  ])
  expect(app.books('Operations', 'company').booked).toEqual([
    `1234.50 Merchant payment from Nisha Varma: ${note}`,
  ])

  await tap('OK')
  await chooseInMenu('Scan and pay')
  await scanToPay('fixedAmount')
  await seesHeading('Scan and pay')
  // This code brings its own amount, so the rows are there with no form filled in. Nothing of the
  // payment before may show among them.
  expect(await readRows()).toMatchObject({ Amount: 'INR 245.50', 'Bill number': 'PSS-1182' })
  expect(await readPage()).not.toMatch(/Purpose|Milk|Market/)
})

it('shows the card that the bank would take, where it has counted the cards anew', async () => {
  await app.signIn('everything', '?phone=android')
  await chooseInMenu('Scan and pay')
  await scanToPay('openAmount')
  await fillIn({ 'Pay with card': 'XXXX2680', Amount: '75' })
  // Replies whose first record has an auth member use up one card each: the first submit gets
  // XXXX1111 although XXXX2680 was chosen, the second gets XXXX2680. A third such reply would find
  // the list empty and get undefined.
  const cards = ['XXXX1111', 'XXXX2680']
  app.editReplies(([record]) => {
    if (record && 'auth' in record) record.cardNumber = cards.shift()
  })
  await submit()
  expect(Object.values(await readRows())).toContainEqual(expect.stringContaining('XXXX1111'))
  await tap('Back')
  await fillIn({ Amount: '80' })
  await submit()
  expect(await readRows()).toMatchObject({ Card: 'XXXX2680', Amount: 'INR 80.00' })
})

it('sends who has no linked card to link one', async () => {
  // Checks what the test rests on, so that changed sample data fails here and not further down.
  expect(linkedCardsOf(app.customer())).toEqual([])
  await app.signIn('retail', '?phone=ios')
  await declineFinger()
  await chooseInMenu('Scan and pay')
  await scanToPay('tip')
  expect(await takeMessage()).toContain('no linked card')
  await tapRow('Cards for QR payments')
  await seesHeading('Cards for QR payments')
})
