/*
 * Orders, activates, cancels and replaces debit cards through the service pages, and compares the
 * pages with the cards and requests in the simulated bank. The tests hold on to the bank's own
 * card objects and lists, so a change made by the bank shows in them without another lookup.
 * Sending a request and having it carried out are separate: letOfficersAct stands for the bank's
 * staff, and for a company approveAll comes before it. Checks on both sides of these calls tell
 * what happens at once and what waits.
 */
import { expect, it } from 'vitest'
import { cardsOf, issueDebitCard } from '../simulator/bank/identity/cards'
import { masked } from '../simulator/bank/ledger'
import { requestsOf } from '../simulator/bank/requests/requests'
import { ifTold, useApp } from './app'
import { inViewModel } from './inside'
import {
  authorise,
  cardNumber,
  chooseService,
  CODE,
  field,
  fillIn,
  findRequest,
  main,
  pinBoxes,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
} from './words'

const app = useApp()

const HOUSEHOLD = 'Household - 501004471926'
const HARVEST = 'Harvest - 501004475538'
const APPLICATION = { Account: HOUSEHOLD, 'Name on the card': 'Meera R. Pillai' }

/**
 * Needs the Services page to be open already. `open` signs in and gets there first, while later
 * services in the same test are reached with this alone.
 */
const openNext = (name: string) => chooseService('Savings and current accounts', name)
async function open(name: string, userId?: string): Promise<void> {
  await app.signIn(userId)
  await tap('Services')
  await openNext(name)
}

const isChosen = (type: string) => main().getByRole('radio', { name: type }).isChecked()

it('applies for a card, which is activated with the PIN of its letter when it has come', async () => {
  // The list grows when the bank issues a card. `held` keeps its length from before, so that a new
  // card can be told from the old ones.
  const cards = cardsOf(app.customer())
  const held = cards.length
  await open('New debit card')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn(APPLICATION)
  await main().getByRole('radio', { name: 'Gold' }).check()
  // Reading about Classic must not choose it: Gold stays checked after the way back.
  await tap('Details: Classic')
  await sees('It costs nothing')
  await tap('Back')
  expect([await isChosen('Classic'), await isChosen('Gold')]).toEqual([false, true])
  // The digit makes the name invalid, as the message allows letters from A to Z.
  await fillIn({ 'Name on the card': 'Meera 2' })
  await submit()
  expect(await takeMessage()).toContain('letters from A to Z')
  await fillIn(APPLICATION)
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  expect([await isChosen('Gold'), await field('Name on the card').inputValue()]).toEqual([
    true,
    'Meera R. Pillai',
  ])
  await submit()
  expect(await readRows()).toEqual({
    Request: 'New debit card',
    Account: 'Household - 501004471926',
    'Name on the card': 'Meera R. Pillai',
    'Card type': 'Gold, INR 250.00',
  })
  await fillIn(CODE)
  // Has the bank's reply to the application lost. The message is taken, the code is given once
  // more, and the result must name the reference of the bank's latest request.
  app.bank.failNext('NewCardSubmitService', 'replyLost')
  await tap('Send to the bank')
  await takeMessage()
  await authorise(CODE)
  expect(await readResult()).toContain(requestsOf(app.customer()).at(-1)!.reference)
  // An application alone costs nothing and makes no card. Both come when the officers act: a
  // booking of 250.00, the price shown for Gold, and a card in the state 'new'.
  expect([app.books('Household').booked, cards.length]).toEqual([[], held])
  await tap('OK')
  await openNext('New debit card')
  // After a finished application the form starts empty, whereas Back from the confirmation kept it
  // filled.
  expect(await field('Name on the card').inputValue()).toBe('')
  expect(await isChosen('Gold')).toBe(false)
  await tap('Back')

  app.letOfficersAct()
  expect(app.books('Household').booked).toEqual(['-250.00 Debit card'])
  const card = cards.at(-1)!
  expect(card).toMatchObject({ state: 'new', name: 'Meera R. Pillai' })
  await openNext('Activate a debit card')
  await fillIn({ Account: HOUSEHOLD })
  await sees('The PIN has 4 digits.')
  // Three digits leave the fourth box empty, which counts as a missing field and not as a wrong
  // PIN.
  await fillIn(pinBoxes('PIN', card.pin.slice(0, 3)))
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn(pinBoxes('PIN', '0000'))
  await submit()
  expect(await takeMessage()).toContain('PIN is not right')
  await fillIn(pinBoxes('PIN', card.pin))
  await submit()
  expect(await readRows()).toMatchObject({ 'Debit card': `XXXX${card.number.slice(-4)}` })
  await tap('Back')
  // Unlike the other fields, the PIN is not kept on the way back, so it has to be entered again
  // before the request can be sent.
  expect(await field('PIN 1').inputValue()).toBe('')
  await fillIn(pinBoxes('PIN', card.pin))
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('You can use your card')
  expect(card.state).toBe('active')
  await tap('OK')
  await findRequest(`Activation of debit card XXXX${card.number.slice(-4)}`)
})

it('cancels a card at once, and has it replaced on the next day', async () => {
  const cards = cardsOf(app.customer())
  const old = cards.find(({ accountNumber, state }) => accountNumber === '501004475538' && state === 'new')!
  const held = cards.length
  await open('Cancel or replace a debit card')
  // The list of cards arrives unreadable. The app empties the account again, and choosing it a
  // second time asks for the list anew.
  app.bank.failNext('CancelCardListService', 'notJson')
  await fillIn({ Account: HARVEST })
  await takeMessage()
  expect(await field('Account').inputValue()).toBe('')
  await fillIn({ Account: HARVEST })
  // The same object fills in the form and is expected among the rows, so the two agree whatever
  // ifTold gives.
  const reason = ifTold({ Reason: 'It is damaged' })
  await fillIn({ 'Debit card': 'XXXX3175', ...reason, 'New debit card': true })
  await sees('14 Temple Road')
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  // Without a new card the request has another name and no delivery address. Switching the choice
  // back and forth shows that neither is left over from before.
  await fillIn({ 'New debit card': false })
  await submit()
  const rows = await readRows()
  expect(rows).toMatchObject({ Request: 'Cancel a debit card' })
  expect(Object.keys(rows)).not.toContain('Delivery address')
  await tap('Back')
  await fillIn({ 'New debit card': true })
  await submit()
  expect(await readRows()).toMatchObject({
    Request: 'Cancel a debit card and send a new one',
    Account: 'Harvest - 501004475538',
    'Debit card': 'XXXX3175',
    ...reason,
    'Delivery address': '14 Temple Road,\nPalakkad, Kerala 678001, India',
  })
  await authorise(CODE)
  expect(await readResult()).toContain('XXXX3175 is cancelled')
  // The old card is cancelled as soon as the request is sent, but its replacement is not there
  // until the officers act.
  expect([old.state, cards.length]).toEqual(['cancelled', held])
  app.letOfficersAct()
  expect(cards.slice(held)).toMatchObject([{ state: 'new', accountNumber: '501004475538' }])
})

it('cancels the card that was chosen, also when another has its place in the list by now', async () => {
  const customer = app.customer()
  const household = customer.accounts[0]!
  for (const name of ['Lost', 'Chosen', 'Kept']) issueDebitCard(customer, household, name)
  const [lost, chosen, kept] = cardsOf(customer).slice(-3)
  await open('Cancel or replace a debit card')
  await fillIn({ Account: HOUSEHOLD })
  await fillIn({ 'Debit card': masked(chosen!.number), ...ifTold({ Reason: 'It is damaged' }) })
  // Changes the list behind the app's back. If the three cards stood at places 0, 1 and 2,
  // 'Chosen' now moves from 1 to 0 and 'Kept' to 1. A request that went by place would cancel
  // 'Kept'.
  lost!.state = 'cancelled'
  await submit()
  expect(await readRows()).toMatchObject({ 'Debit card': masked(chosen!.number) })
  await authorise(CODE)
  expect(await readResult()).toContain(`${masked(chosen!.number)} is cancelled`)
  expect([chosen!.state, kept!.state]).toEqual(['cancelled', 'new'])
})

it('asks for another PIN, which comes by post', async () => {
  const [card] = cardsOf(app.customer())
  // Copies the PIN, because the card object itself changes when the officers act.
  const { pin } = card!
  const reason = ifTold({ Reason: 'I have forgotten it' })
  await open('New PIN by post')
  await fillIn({ Account: HOUSEHOLD })
  // The later key wins over the one from cardNumber, so the last box holds '31' and the number has
  // 14 digits. After that, 3171 is complete but one off from 3170.
  await fillIn({ ...cardNumber(card!.number), 'Card number 4': '31', ...reason })
  await submit()
  expect(await takeMessage()).toContain('all 16 digits')
  await fillIn({ 'Card number 4': '3171' })
  await submit()
  expect(await takeMessage()).toContain('no such card')
  await fillIn(cardNumber(card!.number))
  await submit()
  expect(await readRows()).toMatchObject({ 'Debit card': 'XXXX3170', ...reason })
  await tap('Back')
  expect(await field('Card number 4').inputValue()).toBe('3170')
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('Until then the old one works')
  // The number survived the way back from the confirmation, but once the request is sent the form
  // must no longer hold it.
  expect(await inViewModel('services', ({ debitCardCommonData: form }) => form.ccNo4)).toBe('')
  expect(card!.pin).toBe(pin)
  app.letOfficersAct()
  expect(card!.pin).not.toBe(pin)
})

it('leaves a company’s card to its approvers', async () => {
  const cards = cardsOf(app.customer('company'))
  const held = cards.length
  await open('New debit card', 'company')
  await fillIn({ Account: 'Wages - 502007754002', 'Name on the card': 'Green Valley Dairy' })
  await main().getByRole('radio', { name: 'Classic' }).check()
  await submit()
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // The approval comes first and the officers second. The card is looked for after both.
  app.approveAll()
  app.letOfficersAct()
  expect(cards.slice(held)).toMatchObject([{ state: 'new', name: 'Green Valley Dairy' }])
})
