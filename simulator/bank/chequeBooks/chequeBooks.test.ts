/*
 * Tests cheque book orders and cheque images through the feature's adapters: which orders are
 * refused, when a code is needed, what happens when the money has gone by the time the book is
 * issued, and what the drawing contains. Each call of signedIn makes a new bank and supplies a
 * complete order, so a test names only the fields it changes.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { booksOf, presentCheque } from '../cheques/cheques'
import { paise } from '../money'
import { requestsOf } from '../requests/requests'
import { chequeBooks } from './feature'

const HOUSEHOLD = '501004471926'

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const order = {
    accountNumber: HOUSEHOLD,
    leaves: '50',
    chargeAccount: HOUSEHOLD,
    name: 'Meera',
    country: 'IN',
  }
  // Not the customer's home, so an order with these defaults needs a code.
  const address = { address1: '3 Canal Road', address2: 'Ottapalam', address3: '679101 Kerala' }
  return { customer, ask: askAs(bank, customer, chequeBooks.adapters, { ...order, ...address }) }
}

it.each<[Fields, string]>([
  [{ accountNumber: '502007754001' }, 'one of your accounts'],
  [{ leaves: '30' }, 'number of cheques'],
  [{ name: ' ' }, 'addressee'],
  [{ address2: '' }, 'town'],
  [{ address3: 'Kerala' }, 'PIN code'],
  [{ country: 'AE' }, 'country'],
])('refuses an order with %o', (fields, reason) => {
  expect(() => signedIn().ask('ChequeBookPreviewService', fields)).toThrow(reason)
})

it('asks for a code only when the book goes elsewhere, and issues none that can’t be paid for any more', () => {
  const { customer, ask } = signedIn()
  expect(ask('ChequeBookPreviewService')).toMatchObject([{ auth: 'SMS OTP', address4: 'INDIA' }])
  const home = { address1: '14 Temple road', address2: 'Palakkad', address3: '678001 Kerala' }
  expect(ask('ChequeBookPreviewService', home)).toMatchObject([{ auth: '' }])
  ask('ChequeBookSubmitService')
  const [household] = customer.accounts
  // One paisa short of the 150 rupees for 50 leaves. The order went through with enough money, so
  // it is the later check that must fail.
  household!.balance = paise('149.99')
  const books = booksOf(household!).length
  expect(() => requestsOf(customer).at(-1)!.carryOut!()).toThrow('not enough money')
  // Neither a book nor a debit may remain after the refusal.
  expect([booksOf(household!).length, household!.balance]).toEqual([books, paise('149.99')])
})

it('draws what was paid, and nothing that a payee’s name could add to the drawing', () => {
  const { customer, ask } = signedIn()
  presentCheque(customer.accounts[0]!, '000420', paise('12500.50'), '<script>&"Ravi"')
  const [record] = ask('ChequeViewService', { chequeNumber: '420' })
  // Splitting at the comma gives exactly two parts, since encodeURIComponent turns the commas
  // inside the drawing into %2C.
  const [kind, drawing] = String(record!.chequeFrontImage).split(',')
  const picture = new DOMParser().parseFromString(decodeURIComponent(drawing!), 'image/svg+xml')
  expect(kind).toBe('data:image/svg+xml')
  // DOMParser doesn't throw on malformed XML but returns a document with a parsererror element.
  expect(picture.querySelector('script, parsererror')).toBeNull()
  const texts = Array.from(picture.querySelectorAll('text'), one => one.textContent)
  expect(texts).toEqual(
    expect.arrayContaining([
      '<script>&"Ravi"',
      'Twelve Thousand Five Hundred and Paise Fifty only',
      'Rs. 12,500.50',
      HOUSEHOLD,
    ]),
  )
})
