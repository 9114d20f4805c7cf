/*
 * Walks through the requests that change where a debit card works and how much it may spend a day,
 * and checks the settings the bank then holds. A journey opens a request, identifies the card by
 * account, number, expiry and PIN, makes the change and confirms it. The tests share helpers that
 * read the card from the bank, so the forms are filled with the simulator's own data. Refusals,
 * lost replies and a card blocked midway are tried between the steps.
 */
import { expect, it } from 'vitest'
import { settingsOf } from '../simulator/bank/cardLimits/settings'
import { CARD_PIN, cardsOf } from '../simulator/bank/identity/cards'
import { masked, maskedName, numberedAccount } from '../simulator/bank/ledger'
import { paise } from '../simulator/bank/money'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { inViewModel } from './inside'
import { page, pressBackKey } from './phone'
import {
  authorise,
  CODE,
  field,
  fillIn,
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

const SWITCHES = 'Where your card works'
const LIMIT = 'New limit a day'
const STANDARD = "The bank's standard limit"
const cardOf = (userId = 'retail') => cardsOf(app.customer(userId))[0]!

async function openRequest(name: string): Promise<void> {
  await tap('Debit cards')
  await tapRow(name)
  await seesHeading(name)
}

/**
 * The account is filled in by a call of its own, because choosing it is what fetches the cards to
 * choose from. `more` is spread last and so replaces a default: `{ 'Card PIN': '43' }` sends a PIN
 * that is too short.
 */
async function showCard(userId = 'retail', more = {}): Promise<void> {
  const { accountNumber, number } = cardOf(userId)
  await fillIn({ Account: maskedName(numberedAccount(app.customer(userId), accountNumber)) })
  await fillIn({ 'Debit card': masked(number), Month: '08', Year: '2031', 'Card PIN': CARD_PIN, ...more })
}

/**
 * 'Cash at ATMs' exists both in India and abroad, so a switch is found within the group of its
 * place.
 */
const switchOf = (place: string, name: string) =>
  page.getByRole('group', { name: place }).getByRole('switch', { name })

it('turns a card’s switches on, which stay so, and forgets its PIN', async () => {
  await app.signIn()
  await openRequest(SWITCHES)
  app.bank.failNext('DebitCardsService', 'httpError')
  await fillIn({ Account: 'Household - XXXX1926' })
  await takeMessage()
  // When the cards cannot be fetched the account is emptied too, so it can be chosen afresh.
  expect(await field('Account').inputValue()).toBe('')
  await showCard('retail', { 'Card PIN': '43' })
  await submit()
  expect(await takeMessage()).toContain('4 digits')
  // Four digits pass the app's check of length, but the PIN is wrong; that refusal also empties
  // the box.
  await fillIn({ 'Card PIN': '1234' })
  await submit()
  expect(await takeMessage()).toContain('not right')
  expect(await field('Card PIN').inputValue()).toBe('')
  await fillIn({ 'Card PIN': CARD_PIN })
  await submit()
  await sees('Abroad')
  // A function, since the PIN is read twice: it must still be there at the confirmation and be
  // gone after the result.
  const pinInMemory = () => inViewModel('services', services => services.enableDisableDC.cardPin)
  await submit()
  expect(await takeMessage()).toContain('Nothing has changed')

  await switchOf('In India', 'Payments online').check()
  await switchOf('Abroad', 'Cash at ATMs').check()
  await switchOf('In India', 'Cash at ATMs').uncheck()
  await submit()
  // A bank may want the PIN once more with the last request.
  expect(await pinInMemory()).toBe(CARD_PIN)
  // Rows of the same name are read as one text with a line for each place: off in India, then on
  // abroad.
  expect(await readRows()).toMatchObject({
    'Payments online': 'Turn on',
    'Cash at ATMs': 'Turn off\nTurn on',
  })
  await pressBackKey()
  expect(await switchOf('Abroad', 'Cash at ATMs').isChecked()).toBe(true)
  await submit()
  app.bank.failNext('CardSwitchesSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await submit()
  expect(await readResult()).toContain('now works as you have chosen')
  expect(await pinInMemory()).toBe('')
  // Sorted, so the order in which the switches were turned does not matter. 'posDomFlag' was not
  // touched here and has to stay on.
  expect([...settingsOf(cardOf()).on].sort()).toEqual(['atmIntFlag', 'eCommDomFlag', 'posDomFlag'])
  // The last request was sent twice because its reply was lost, yet the bank may hold one request.
  expect(requestsOf(app.customer()).filter(one => one.description.includes('debit card'))).toHaveLength(1)

  await tap('Back')
  await tapRow(SWITCHES)
  await showCard()
  await submit()
  expect(await switchOf('In India', 'Cash at ATMs').isChecked()).toBe(false)
  expect(await switchOf('Abroad', 'Cash at ATMs').isChecked()).toBe(true)
})

it('changes a limit up to the card’s highest, and none of a card that is blocked meanwhile', async () => {
  await app.signIn()
  app.bank.failNext('DebitCardAccountsService', 'unknownMembers')
  await tap('Debit cards')
  await tapRow('Limit at ATMs')
  expect(await takeMessage()).toContain('no account')
  await seesHeading('Services')
  await tap('Back')
  await openRequest('Limit at ATMs')
  await showCard()
  await submit()
  expect(await readRows()).toMatchObject({ [STANDARD]: 'INR 25,000.00' })
  // Tries both ends of the range: 0 is refused, 50001 is one rupee too many, and 50000 itself is
  // accepted.
  await fillIn({ [LIMIT]: '0' })
  await submit()
  expect(await takeMessage()).toContain('above zero')
  await fillIn({ [LIMIT]: '50001' })
  await submit()
  expect(await takeMessage()).toContain('up to INR 50,000.00')
  await tap('Highest limits')
  await sees('652101')
  await pressBackKey()
  expect(await field(LIMIT).inputValue()).toBe('50001')
  await fillIn({ [LIMIT]: '50000.00' })
  await submit()
  expect(await readRows()).toMatchObject({ Request: 'Limit at ATMs', [LIMIT]: 'INR 50,000.00' })
  await authorise(CODE)
  expect(await readResult()).toContain('INR 50,000.00 a day')

  await tap('Back')
  await tapRow('Limit at ATMs')
  await showCard()
  await submit()
  // The standard limit still reads 25,000 after the change to 50,000, as it is the bank's figure
  // and not the customer's own.
  expect(await readRows()).toMatchObject({ [STANDARD]: 'INR 25,000.00' })
  await fillIn({ [LIMIT]: '100' })
  await submit()
  await fillIn(CODE)
  // The card is blocked after the new limit was accepted for confirmation, so the last request has
  // to check it again. The limit of 50,000 stays and the 100 is not taken over.
  cardOf().state = 'blocked'
  await submit()
  expect(await takeMessage()).toContain('no longer be done')
  expect(settingsOf(cardOf()).limits).toEqual({ ATM: paise('50000') })
})

it('leaves a company’s card to its approvers', async () => {
  await app.signIn('company')
  await openRequest('Limit online')
  await showCard('company')
  await submit()
  await fillIn({ [LIMIT]: '60000' })
  await submit()
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // Sending the request changes nothing yet; the limit appears once the approvers have agreed.
  expect(settingsOf(cardOf('company')).limits).toEqual({})
  app.approveAll()
  expect(settingsOf(cardOf('company')).limits).toEqual({ ECM: paise('60000') })
})
