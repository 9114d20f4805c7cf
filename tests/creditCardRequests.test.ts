/*
 * Goes through the requests a customer can make about credit cards: linking, unlinking, another
 * limit or PIN, and blocking. Each form is first sent with mistakes, then checked on its summary
 * and authorised where that is asked for; the outcome is read from the app and often from the
 * simulated bank's own cards. Failures are set for the next call of a named service, so they have
 * to be set right before the step that makes that call.
 */
import { expect, it } from 'vitest'
import { allCreditCardsOf } from '../simulator/bank/creditCards/cards'
import { CARD_PIN } from '../simulator/bank/identity/cards'
import { useApp } from './app'
import { inViewModel } from './inside'
import {
  authorise,
  button,
  cardNumber,
  chooseInMenu,
  chooseService,
  CODE,
  field,
  fillIn,
  findRequest,
  optionsOf,
  PASSWORD,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/**
 * Searches all cards of the customer, also those not linked yet, such as Travel. A nickname that
 * doesn't exist gives undefined in spite of the type, and the test fails where the card is used.
 */
const cardOf = (nickname: string, userId = 'retail') =>
  allCreditCardsOf(app.customer(userId)).find(({ account }) => account.nickname === nickname)!

async function choose(name: string): Promise<void> {
  await tap('Services')
  await chooseService('More services', name)
}

it('links a card by its number, and unlinks it again', async () => {
  await app.signIn()
  await choose('Link a credit card')
  const { number } = cardOf('Travel').account
  const address = { Name: 'Meera Pillai', 'House and street': '14 Temple Road', Town: 'Palakkad' }
  // The last group stands after the spread and so overwrites the right one: with '31' the number
  // has 14 digits. Next, 3179 makes it complete but wrong, which is only told once the country is
  // filled in as well. 3176 is the real ending.
  await fillIn({ ...cardNumber(number), ...address, 'PIN code': '678001', 'Card number 4': '31' })
  await submit()
  expect(await takeMessage()).toContain('all 16 digits')
  await fillIn({ 'Card number 4': '3179' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Country: 'India' })
  await submit()
  expect(await takeMessage()).toContain('no credit card with this number')
  await fillIn({ 'Card number 4': '3176' })
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Link a credit card',
    'Card number': expect.stringMatching(/\D3176$/),
    Address: '14 Temple Road\nPalakkad - 678001',
    Country: 'India',
  })
  await tap('Back')
  expect(await field('Town').inputValue()).toBe('Palakkad')
  // The form keeps the whole number on the way back, here seen by its second group, digits 5 to 8.
  expect(await field('Card number 2').inputValue()).toBe(number.slice(4, 8))
  await submit()
  await readRows()
  await authorise(CODE)
  expect(await readResult()).toContain('now shows your credit card Travel - XXXX3176')
  expect(await readRows()).toEqual({
    'Card number': expect.stringMatching(/\D3176$/),
    Address: 'Meera Pillai, 14 Temple Road, Palakkad, 678001, India',
  })
  const kept = await inViewModel('services', services => JSON.stringify(services.linkCreditCardModel))
  // The second group is looked for because the last four digits are shown to the customer anyway
  // and would prove nothing.
  expect(kept).not.toContain(number.slice(4, 8))

  await chooseInMenu('Credit cards')
  await tap('Next')
  await sees('Farm')
  await tap('Next')
  await sees('Travel')
  await tap('Pay the card')
  await fillIn({ Amount: '180', From: 'Household - 501004471926' })
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Your credit card is paid')
  // Paying with the newly linked card shows that it can be used like the others, and that just one
  // amount was booked.
  expect(app.books('Household').booked).toEqual(['-180.00 Credit card payment to Travel'])

  await tap('OK')
  await tap('Back')
  await choose('Unlink a credit card')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Card number': 'Travel - XXXX3176', 'Note (optional)': 'Seldom used' })
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Unlink a credit card',
    'Card number': 'Travel - XXXX3176',
    Note: 'Seldom used',
  })
  await submit()
  expect(await readResult()).toContain('no longer shows your credit card Travel - XXXX3176')
  await tap('OK')
  await findRequest('Unlinking of credit card Travel - XXXX3176')
  await chooseInMenu('Credit cards')
  await tap('Next')
  await sees('Farm')
  // Farm is the last card again, so there is no further one to go to.
  expect(await button('Next').count()).toBe(0)
})

it('counts the cards anew when nobody knows whether one was linked, and not at all without an answer', async () => {
  await app.signIn()
  await choose('Link a credit card')
  const address = { Name: 'Meera Pillai', 'House and street': '14 Temple Road', Town: 'Palakkad' }
  await fillIn({ ...cardNumber(cardOf('Travel').account.number), ...address, 'PIN code': '678001' })
  await fillIn({ Country: 'India' })
  await submit()
  app.bank.failNext('CreditCardLinkSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await chooseInMenu('Credit cards')
  // The link took effect although its reply was lost, so the app has to show three cards and not
  // the two it knew.
  await sees('1 / 3')
  await tap('Back')

  await choose('Unlink a credit card')
  await fillIn({ 'Card number': 'Travel - XXXX3176' })
  await submit()
  expect(await takeMessage()).toContain('last request never came')
  // Set only after the message about the unanswered request, so that the failures meet the second
  // submit. The first loses the reply to the unlinking, the second spoils the refresh of the
  // accounts.
  app.bank.failNext('CreditCardDelinkSubmitService', 'replyLost')
  app.bank.failNext('RefreshAccountDetailsService', 'notJson')
  await submit()
  await takeMessage()
  await chooseInMenu('Credit cards')
  await sees('Everyday')
  // Without a readable answer no number of cards is known, so there is neither a count nor a next
  // card. Opening the page once more brings the count, now 2.
  expect(await button('Next').count()).toBe(0)
  await tap('Back')
  await chooseInMenu('Credit cards')
  await sees('1 / 2')
})

it('gives a card another PIN and limit, and blocks it for good', async () => {
  await app.signIn()
  // This is the bank's own record and not a copy, so card.pin shows later changes.
  const { card } = cardOf('Everyday')
  await choose('Change a credit card limit')
  // The three limits try both bounds: 60,000.01 is one paisa above the highest, 12,000 is less
  // than the 12,450.75 owed, and 25,500.50 lies between them.
  await fillIn({ 'Credit card': 'Everyday - XXXX3170', 'New limit': '60000.01' })
  await submit()
  expect(await takeMessage()).toContain('up to INR 60,000.00')
  await fillIn({ 'New limit': '12000' })
  await submit()
  expect(await takeMessage()).toContain('You owe INR 12,450.75')
  await fillIn({ 'New limit': '25,500.50' })
  await submit()
  expect(await readRows()).toMatchObject({
    'Limit of': 'Everyday - XXXX3170',
    'New limit': 'INR 25,500.50',
  })
  await tap('Back')
  expect(await field('New limit').inputValue()).toBe('25,500.50')
  await submit()
  await readRows()
  await submit()
  expect(await readResult()).toContain('now has a limit of INR 25,500.50')
  await tap('OK')
  await findRequest('Limit of INR 25,500.50 for credit card Everyday - XXXX3170')

  await choose('New credit card PIN')
  await fillIn({ 'Credit card': 'Everyday - XXXX3170' })
  await submit()
  await authorise({ 'Transaction password': 'wrong' })
  expect(await takeMessage()).toContain('not right')
  // A refused password must leave the PIN as it was.
  expect(card.pin).toBe(CARD_PIN)
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Your new PIN comes by post')
  // The new PIN isn't shown to the customer, so the test can only tell that it differs from the
  // old one.
  expect(card.pin).not.toBe(CARD_PIN)

  await tap('OK')
  await tapRow('More services')
  await tapRow('Block a credit card')
  await fillIn({ 'Credit card': 'Everyday - XXXX3170' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'What happened?': 'Lost at the market, or on the last bus home to Palakkad' })
  await submit()
  expect(await readRows()).toEqual({
    'Credit card': 'Everyday - XXXX3170',
    'What happened': 'Lost at the market, or on the last bus home to Palakkad',
  })
  await sees("It can't be unblocked")
  app.bank.failNext('CreditCardBlockSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  // The bank got the first request, only its reply was lost. Sending it again must end in the same
  // result and not in a refusal.
  await tap('Block')
  expect(await readResult()).toContain('is blocked')
  await tap('OK')
  await findRequest(
    'Blocking of credit card Everyday - XXXX3170: Lost at the market, or on the last bus home to Palakkad',
  )
  await chooseInMenu('Credit cards')
  await sees('Everyday, blocked')
  await tap('Back')
  await choose('Block a credit card')
  // A blocked card can't be chosen for blocking again, which leaves Farm alone.
  expect(await optionsOf('Credit card')).toEqual(['Farm - XXXX3178'])
})

it('blocks the one of two cards that are masked alike', async () => {
  await app.signIn('twins')
  await tap('Lost card or cheque')
  await tapRow('Block a credit card')
  await field('Credit card').waitFor()
  await tap('Back')
  // After a refusal the form leads back to where it is opened next.
  app.bank.failNext('CreditCardBlockInitService', 'httpError')
  await tapRow('Block a credit card')
  await takeMessage()
  await tap('Back')
  await choose('Block a credit card')
  await field('Credit card').waitFor()
  await tap('Back')
  await chooseService('More services', 'Block a credit card')
  await fillIn({ 'Credit card': 'Farm - XXXX0160', 'What happened?': 'Lost' })
  await submit()
  expect(await readRows()).toEqual({ 'Credit card': 'Farm - XXXX0160', 'What happened': 'Lost' })
  await authorise(CODE)
  expect(await readResult()).toContain('Farm - XXXX0160 is blocked')
  // Both cards end in 0160, so a choice by the masked number could hit the wrong one. The states
  // are read from the bank to see that Everyday is still active.
  const states = ['Everyday', 'Farm'].map(name => cardOf(name, 'twins').card.state)
  expect(states).toEqual(['active', 'blocked'])
  await tap('Apply for a credit card')
  await field('Name on the card').waitFor()
})

it('leaves the PIN of a company’s card to an officer, once its director agrees', async () => {
  await app.signIn('company')
  const { card } = cardOf('Everyday', 'company')
  await choose('New credit card PIN')
  // The ending is read from the bank's record, as the form names a card by nickname and last four
  // digits.
  await fillIn({ 'Credit card': `Everyday - XXXX${card.number.slice(-4)}` })
  await submit()
  await fillIn({ Director: 'anita.rao', ...PASSWORD })
  await tap('Send to the bank')
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  app.approveAll()
  await tap('OK')
  await findRequest('New PIN for credit card')
  // Even after the director's approval the PIN is the old one: the request is only recorded for an
  // officer.
  expect(card.pin).toBe(CARD_PIN)
})
