/*
 * Takes a customer through losing a card, stopping cheques and drawing cash without a card. Each
 * test prepares cards in the simulated bank, signs in, works through form, check page and code,
 * and then compares the page with the bank's own records. Failures are ordered from the bank just
 * before the step that meets them, so the order of these lines matters. After a lost reply the
 * same step is confirmed again, and must end in one ordinary result.
 */
import { expect, it } from 'vitest'
import { debitCardsOf } from '../simulator/bank/debitCards/cards'
import { CARD_PIN, cardsOf } from '../simulator/bank/identity/cards'
import { masked } from '../simulator/bank/ledger'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { inViewModel } from './inside'
import {
  authorise,
  button,
  chooseService,
  CODE,
  field,
  fillIn,
  readList,
  readPage,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

const HOUSEHOLD = 'Household - XXXX1926'
const HARVEST = 'Harvest - XXXX5538'
const REQUEST = 'Block a debit card'

it('blocks a lost card in a few taps, everywhere and at once', async () => {
  const customer = app.customer()
  const [household, harvest] = customer.accounts
  const [lost] = debitCardsOf(customer, household!)
  const second = cardsOf(customer).find(({ state }) => state === 'new')!
  // With this card active, Harvest has one to block as well. It is picked and given up again
  // below, and must be the one card that is left at the end.
  second.state = 'active'
  await app.signIn()
  await tap('Lost card or cheque')
  await tapRow('Block a debit card')
  await seesHeading('Block a debit card')

  // Choosing the account asks this service for its cards. After the failure the field is emptied,
  // so that choosing the same account again is a change and asks anew.
  app.bank.failNext('DebitCardsService', 'businessError')
  await fillIn({ Account: HARVEST })
  await takeMessage()
  expect(await field('Account').inputValue()).toBe('')
  await fillIn({ Account: HARVEST })
  await submit()
  expect(await readRows()).toEqual({
    Request: REQUEST,
    Account: HARVEST,
    'Debit card': masked(second.number),
  })
  await tap('Back')
  await seesHeading('Block a debit card')
  expect(await field('Debit card').inputValue()).toBe(masked(second.number))
  // The Harvest card is still filled in at this point. Changing the account has to replace it, or
  // the wrong card would be blocked.
  await fillIn({ Account: HOUSEHOLD })
  await submit()
  expect(await readRows()).toEqual({
    Request: REQUEST,
    Account: HOUSEHOLD,
    'Debit card': masked(lost!.number),
  })
  await sees("It can't be unblocked")
  await authorise({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  // Read from the bank's own card and not from the page: a wrong code must leave it active.
  expect(lost!.state).toBe('active')
  // The customer can't know here whether the card was blocked, and is told to check. Confirming a
  // second time has to end in the normal result.
  app.bank.failNext('BlockCardSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await authorise(CODE)
  expect(await readResult()).toContain(`${masked(lost!.number)} is blocked`)
  // A blocked card is no longer among the debit cards of its account, so Household has none left
  // while Harvest keeps its own.
  expect([debitCardsOf(customer, household!), debitCardsOf(customer, harvest!)]).toEqual([[], [second]])

  await tap('OK')
  await tapRow('Block a debit card')
  await seesHeading('Block a debit card')
  // Household has no card left to block, so the form must not offer it any more.
  expect(await readPage()).not.toContain('Household')
  await tap('Back')
  await seesHeading('Debit cards')
  await tap('Back')
  await tap('Services')
  await chooseService('More services', 'My requests')
  await tap('Search')
  await fillIn({ Status: 'Completed' })
  await submit()
  expect((await readList())[0]).toContain(`Blocking of debit card ${masked(lost!.number)}`)
})

it('blocks the one of two cards that are masked alike, on accounts that are, and tells who has none so', async () => {
  const customer = app.customer('twins')
  await app.signIn('twins')
  await tap('Debit cards')
  await tapRow('Block a debit card')
  // The account is given by its full number, as the masked form would fit both of them.
  await fillIn({ Account: '501009101477' })
  await submit()
  expect(await readRows()).toMatchObject({ Account: '501009101477', 'Debit card': 'XXXX0160' })
  await authorise(CODE)
  expect(await readResult()).toContain('is blocked')
  // The card of the second account is gone and that of the first remains, which shows that the
  // masked number alone did not decide.
  expect(customer.accounts.map(account => debitCardsOf(customer, account).length)).toEqual([1, 0])
  await tap('New debit card')
  await seesHeading('New debit card')

  // The next customer begins on a phone of their own, with nothing left over from the twins.
  await app.takePhone()
  await app.signIn('saver')
  await tap('Debit cards')
  for (const request of ['Block a debit card', 'Set a new card PIN', 'Where your card works']) {
    // The message has to be taken in each round, as the next row is tapped on the same page.
    await tapRow(request)
    expect(await takeMessage()).toContain('You have no debit card')
  }
})

it('stops a cheque from the Emergency button, and comes back there', async () => {
  await app.signIn()
  await tap('Lost card or cheque')
  await tapRow('Stop cheques')
  await fillIn({ Account: HOUSEHOLD })
  // Back must lead to the page that the form was opened from, and the form must have forgotten its
  // account when it is opened again.
  await tap('Back')
  await seesHeading('Lost card or cheque')
  await tapRow('Stop cheques')
  expect(await field('Account').inputValue()).toBe('')
})

/**
 * Fills in the form but does not send it, so that callers can look at the hints first. It needs a
 * page that shows Services.
 */
async function askForCash(amount: string): Promise<void> {
  await tap('Services')
  await chooseService('Savings and current accounts', 'Cash without a card')
  await fillIn({ Account: HOUSEHOLD, Amount: amount })
}

it('draws cash without a card, once, into the books', async () => {
  const customer = app.customer()
  cardsOf(customer)[0]!.state = 'active'
  await app.signIn()
  await askForCash('999')
  await sees('You can withdraw INR 25,000.00 today')
  await sees('INR 1,000 to')
  await sees('in hundreds')
  // 1050 lies within the limits but is not a multiple of 100, so that hint stays and the form
  // can't be sent. 999 before it broke both rules.
  await fillIn({ Amount: '1050' })
  await sees('in hundreds')
  expect(await button('Continue').isDisabled()).toBe(true)
  await fillIn({ Amount: '2500.00' })
  await submit()
  expect(await readRows()).toEqual({ Account: HOUSEHOLD, Amount: 'INR 2,500.00' })
  await fillIn({ 'Card PIN': '999' })
  expect(await button('Continue').isDisabled()).toBe(true)
  // Four digits are enough to send, so this time it is the bank that refuses. The field is emptied
  // afterwards, while the three digits above never left the form.
  await fillIn({ 'Card PIN': '9999' })
  await submit()
  expect(await takeMessage()).toContain('PIN is not right')
  expect(await field('Card PIN').inputValue()).toBe('')
  await fillIn({ 'Card PIN': CARD_PIN })
  await submit()
  await seesHeading('Check and confirm')
  // Asks the view model anew at each call, since the PIN has to be there until the cash is granted
  // and gone right after it.
  const pinInMemory = () => inViewModel('services', services => services.cardlessTPIN)
  await submit()

  await fillIn({ OTP: '123' })
  await submit()
  expect(await takeMessage()).toContain('6 digits')
  await authorise({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  // A bank may want the PIN once more with the last request.
  expect(await pinInMemory()).toBe(CARD_PIN)
  await tap('Back')
  await seesHeading('Check and confirm')
  await submit()
  // Neither the wrong code nor the way back may have booked anything.
  expect(app.books('Household').booked).toEqual([])
  app.bank.failNext('CardlessCashSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await authorise(CODE)
  expect(await readResult()).toContain('INR 2,500.00 are ready')
  expect(await pinInMemory()).toBe('')
  const { reference } = requestsOf(customer).at(-1)!
  expect(await readRows()).toMatchObject({ 'Reference number': reference })
  // One entry, although the request was confirmed twice around the lost reply: the cash is drawn
  // once.
  expect(app.books('Household').booked).toEqual([`-2500.00 Cash without a card ${reference}`])

  await tap('OK')
  await seesHeading('Debit cards')
  await tap('Back')
  await askForCash('10000')
  // The day's limit has shrunk by what was drawn: 25,000 less 2,500 is 22,500. The 10000 just
  // typed doesn't count yet.
  await sees('You can withdraw INR 22,500.00 today')
})
