/*
 * Covers two uses of the scanner pages: linking debit cards for QR payments, and paying bills read
 * from a code. Cards are linked and unlinked through the form, and the simulated bank is asked
 * after each step whether the link exists. For bills, the text of a code is built here, shown to
 * the phone as a picture and followed to the booking. Several tests scan a second code while a
 * payment is open, to prove that a scan that fails changes nothing in it.
 */
import { expect, it } from 'vitest'
import { CARD_PIN } from '../simulator/bank/identity/cards'
import { linkedCardsOf } from '../simulator/bank/qrCards/cards'
import { useApp } from './app'
import { inViewModel } from './inside'
import { page, qrCode, showToPhone } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  readList,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

it('links a debit card with its PIN, which nobody keeps, and unlinks it again', async () => {
  // Asks the bank anew at each call, so that it can be used before and after every step.
  const linked = () => linkedCardsOf(app.customer()).map(({ account }) => account.nickname)
  await app.signIn()
  await chooseInMenu('Scan and pay')
  await tapRow('Cards for QR payments')
  await sees('You have no linked card yet')
  await tap('Link a card')
  await fillIn({ Account: 'Household - 501004471926', 'Debit card': 'XXXX3170' })
  await fillIn({ 'Expiry month': '02', 'Expiry year': '2025' })
  await fillIn({ 'Card PIN': '1111' })
  await submit()
  expect(await takeMessage()).toContain('has expired')
  // Month and year are judged together: 02 of 2025 is past, so the month is marked, and correcting
  // the year alone removes the mark.
  expect(await field('Expiry month').getAttribute('aria-invalid')).toBe('true')
  await fillIn({ 'Expiry year': '2031' })
  expect(await field('Expiry month').getAttribute('aria-invalid')).toBe('false')
  await fillIn({ 'Expiry month': '08', 'Card PIN': '1111' })
  await submit()
  expect(await takeMessage()).toContain('PIN of the card is not right')
  // A refused PIN does not stay in the field, while the other entries remain.
  expect(await valueOf('Card PIN')).toBe('')
  await fillIn({ 'Card PIN': CARD_PIN })
  await submit()
  expect(await readRows()).toMatchObject({ 'Card number': 'XXXX3170', 'Expiry month': '08' })
  await tap('Back')
  expect(await valueOf('Debit card')).toBe('XXXX3170')
  // Goes through without the PIN being typed again, although the form was left and reopened.
  await submit()
  // The bank has accepted the card and PIN by now, but the link itself is made only with the code.
  expect(linked()).toEqual([])
  // A bank can have it sent once more with the confirmation.
  expect(await inViewModel('payee', payee => payee.ATMPIN)).toBe(CARD_PIN)
  await authorise(CODE)
  expect(await readResult()).toContain('XXXX3170 is linked')
  expect(linked()).toEqual(['Household'])

  await tap('OK')
  expect(await readList()).toEqual(['XXXX3170'])
  await tapRow('XXXX3170')
  expect(await readRows()).toMatchObject({ 'Account number': '501004471926', 'User ID': 'retail' })
  await tap('Unlink this card')
  await authorise(CODE)
  expect(await readResult()).toContain('no longer linked')
  await tap('OK')
  await sees('You have no linked card yet')
  expect(linked()).toEqual([])
})

async function scanBill(text: string): Promise<void> {
  await chooseInMenu('Scan a bill')
  await showToPhone(qrCode(text))
}
/**
 * Gives the text of a code in the shape that is taken for a bill: JSON with the values under
 * billPayment.
 */
const bill = (values: object) => JSON.stringify({ billPayment: values })
const dishTv = {
  billerName: 'Sahya Dish TV',
  billerAmount: '349.50',
  billerCurrency: 'INR',
  billerCode0: '20348817755',
}

it('pays a scanned bill once, also when its reply is lost', async () => {
  await app.signIn('retail', '?phone=android')
  // A first bill with other values is scanned and left, so that anything it leaves behind would
  // show in the second.
  await scanBill(bill({ ...dishTv, billerAmount: '10.00', billerCode0: '5' }))
  await tap('Back')
  await sees(/Last login/)
  await scanBill(bill(dishTv))
  expect(await valueOf('Smart card number')).toBe('20348817755')
  await submit()
  expect(await valueOf('Amount')).toBe('349.50')
  await fillIn({ From: 'Shop - 502001183340' })
  // Steps back to the biller's page and forward again; both the scanned number and the scanned
  // amount have to survive this.
  await tap('Back')
  expect(await valueOf('Smart card number')).toBe('20348817755')
  await submit()
  expect(await valueOf('Amount')).toBe('349.50')
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Sahya Dish TV', Amount: 'INR 349.50' })
  // The payment is made but its answer is lost. Confirming again has to end in success with a
  // single booking.
  app.bank.failNext('AdhocBillPaymentSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await tap('Confirm')
  expect(await readResult()).toContain('The bill is paid')
  expect(app.books('Shop').booked).toEqual(['-349.50 Bill payment to Sahya Dish TV'])
  await tap('OK')
  await sees('Completed transfers')
})

it('pays nothing for a code that is no bill, or whose biller the bank can’t pay', async () => {
  await app.signIn('retail', '?phone=android')
  // The wait is set up before the scan and not awaited yet, because the browser's alert opens
  // during the scan and would be dismissed if nobody listened.
  const told = page.waitForEvent('dialog')
  await scanBill('000201')
  const alert = await told
  expect(alert.message()).toContain('pay this QR code here')
  // The alert blocks the page until it is answered.
  await alert.accept()
  // This one has the shape of a bill, so it gets past the scanner, and it is the biller that is
  // refused.
  await scanBill(bill({ ...dishTv, billerName: '<b>Nobody</b>' }))
  expect(await takeMessage()).toContain('not authorized for the scanned biller')
  await sees('Completed transfers')
})

it('leaves the payment that is open as it is until the page of a scanned bill opens', async () => {
  await app.signIn('retail', '?phone=android')
  await scanBill(bill(dishTv))
  await field('Smart card number').waitFor()
  const told = page.waitForEvent('dialog')
  // A bill without a biller is turned down with an alert. The open payment must keep its 349.50
  // and not take over the 1999.00.
  await scanBill(bill({ billerAmount: '1999.00' }))
  await (await told).accept()
  await submit()
  expect(await valueOf('Amount')).toBe('349.50')
  await fillIn({ From: 'Shop - 502001183340' })

  // Now the scanned bill is complete, but its page can't be loaded. Neither Hillside Gas nor its
  // 905.00 may reach the payment that is still open.
  app.bank.failNext('ScannedBillInitService', 'httpError')
  await scanBill(bill({ ...dishTv, billerName: 'Hillside Gas', billerAmount: '905.00' }))
  await takeMessage()
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Sahya Dish TV', Amount: 'INR 349.50' })
  await authorise(CODE)
  await readResult()
  // Only the first bill was paid, in spite of the two scans in between.
  expect(app.books('Shop').booked).toEqual(['-349.50 Bill payment to Sahya Dish TV'])
})
