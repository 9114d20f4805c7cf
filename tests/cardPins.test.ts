/*
 * Follows a card PIN through its two journeys, changing it with the current PIN or an officer's
 * help and making a new one with card and OTP. Besides the result at the bank, the tests watch
 * where the digits linger: in the boxes, in the app's memory and in its log. A PIN may stay in
 * memory up to the last request, and has to be gone after a refusal, a step back, a result or a
 * change to another page. `remembers` and `emptyBoxes` ask those questions at the points where the
 * answer should change.
 */
import { expect, it } from 'vitest'
import { CARD_PIN, cardsOf } from '../simulator/bank/identity/cards'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { inApp } from './inside'
import { page, pressBackKey, watchLog } from './phone'
import {
  authorise,
  cardNumber,
  chooseInMenu,
  chooseService,
  CODE,
  field,
  fillIn,
  pinBoxes,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  TOKEN,
  type Form,
} from './words'

const app = useApp()

const HOUSEHOLD = 'Household - 501004471926'
const MASKED_HOUSEHOLD = 'Household - XXXX1926'
const cardOf = (userId = 'retail') => cardsOf(app.customer(userId))[0]!
const nameOf = (userId?: string) => `XXXX${cardOf(userId).number.slice(-4)}`

/**
 * `again` defaults to the same digits, so `newPin('8060')` fills both rows alike and
 * `newPin('8060', '8061')` makes them differ.
 */
const newPin = (pin: string, again = pin): Form => ({
  ...pinBoxes('New PIN', pin),
  ...pinBoxes('PIN again', again),
})

/**
 * `userId` decides whose card is looked up in the simulator, so it has to belong to the owner of
 * `account`.
 */
async function beginChange(account = HOUSEHOLD, userId?: string): Promise<void> {
  await chooseService('Savings and current accounts', 'Change a card PIN')
  await fillIn({ Account: account })
  await fillIn({ 'Debit card': nameOf(userId) })
}

/** Whether these digits are anywhere in the app's memory. By chance, a token of the bank may have them in its middle. */
const remembers = (digits: string) =>
  inApp(
    ({ root: { services } }, digits) =>
      new RegExp(`\\b${digits}\\b`).test(
        JSON.stringify(services, (name, value: unknown) => (name === 'context' ? '' : value)),
      ),
    digits,
  )
const emptyBoxes = async () => {
  const typed = await page
    .locator('.code-boxes input')
    .evaluateAll(all => all.map(one => (one as HTMLInputElement).value))
  // Without the check of the length, a page that has no boxes at all would count as one with empty
  // boxes.
  return typed.length > 0 && typed.join('') === ''
}

/** Proves that a PIN holds, by the journey for a forgotten password, which asks for the card. */
async function proveBy(pin: string): Promise<void> {
  await fillIn({
    'Account number': 'retail',
    ...cardNumber(cardOf().number, 'Debit card number'),
    'Card PIN': pin,
  })
  await submit()
}

it('changes a PIN, after which only the new one proves who somebody is', async () => {
  await app.signIn()
  // Watching begins before the first PIN is typed, so that the search of the log further down
  // covers this whole journey.
  const log = watchLog()
  await tap('Services')
  await beginChange()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ ...pinBoxes('Current PIN', '4321'), ...newPin('8060', '8061') })
  await submit()
  expect(await takeMessage()).toContain('not the same')
  expect(await emptyBoxes()).toBe(true)
  await fillIn({ ...pinBoxes('Current PIN', '1111'), ...newPin('8060') })
  // The bank asks for an OTP before it judges the wrong current PIN. The refusal thus comes after
  // an extra page, and the form behind it must be cleared all the same.
  app.bank.challengeNext('CardPinPreviewService', 'SMS_OTP')
  await submit()
  await authorise(CODE)
  expect(await takeMessage()).toContain('current PIN is not right')
  expect([await emptyBoxes(), await remembers('8060')]).toEqual([true, false])
  // The choice of card outlives the refusal. The field holds the card's place in the list, 0 for
  // the first, which is also the one `cardOf` takes.
  expect(await field('Debit card').inputValue()).toBe('0')

  await fillIn({ ...pinBoxes('Current PIN', '4321'), ...newPin('8060') })
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Change a card PIN',
    Account: 'Household - 501004471926',
    'Debit card': nameOf(),
  })
  // A bank may want the PINs once more with the last request.
  expect(await remembers('8060')).toBe(true)
  await tap('Back')
  await seesHeading('Change a card PIN')
  // Going back forgets the PINs but not the card, so just the boxes are filled again.
  expect([await field('Debit card').inputValue(), await emptyBoxes()]).toEqual(['0', true])
  await fillIn({ ...pinBoxes('Current PIN', '4321'), ...newPin('8060') })
  await submit()
  app.bank.failNext('CardPinSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  // The codes are given again after the lost reply. That the bank holds a single request
  // afterwards shows the repeat was not taken for a second change.
  await authorise(CODE)
  expect(await readResult()).toContain('has its new PIN')
  expect([cardOf().pin, await remembers('8060')]).toEqual(['8060', false])
  expect(
    requestsOf(app.customer()).filter(({ description }) => description.includes('New PIN')),
  ).toHaveLength(1)
  expect(log.filter(line => /8060|4321/.test(line))).toEqual([])

  // Starts afresh and lets another journey judge the PIN: the old one has to be refused there and
  // the new one has to lead on to a new password.
  await app.takePhone()
  await app.open()
  await tap('I agree')
  await tap('Forgot password?')
  await tapRow('Two new passwords')
  await fillIn({ 'User ID': 'retail' })
  await submit()
  await authorise(CODE)
  await proveBy(CARD_PIN)
  expect(await takeMessage()).toContain('card is not right')
  await proveBy('8060')
  await field('New login password').waitFor()
  // Puts back the PIN that the next test types as the current one.
  cardOf().pin = CARD_PIN
})

it('keeps what was typed when the card is chosen last', async () => {
  await app.signIn()
  await tap('Services')
  await chooseService('Savings and current accounts', 'Change a card PIN')
  await fillIn({ Account: HOUSEHOLD })
  await fillIn({ ...pinBoxes('Current PIN', CARD_PIN), ...newPin('8060') })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // If choosing a card emptied the boxes, the next submit would stop at the marked fields again
  // and never reach the confirmation.
  await fillIn({ 'Debit card': nameOf() })
  await submit()
  expect(await readRows()).toMatchObject({ 'Debit card': nameOf() })
})

it('leaves a forgotten PIN to an officer, and nothing of it in the app', async () => {
  await app.signIn('company')
  await tap('Services')
  await beginChange('Operations - 502007754001', 'company')
  await fillIn(pinBoxes('Current PIN', '12'))
  // Two digits are already typed when the tick is set. The boxes of the current PIN disappear, and
  // those that remain have to be empty.
  await fillIn({ "I don't remember my current PIN": true })
  expect([await emptyBoxes(), await field('Current PIN 1').count()]).toEqual([true, 0])
  await fillIn(newPin('0000'))
  await submit()
  expect(await takeMessage()).toContain('than 0000')
  await fillIn(newPin('7035'))
  await submit()
  await fillIn({ Director: 'anita.rao', ...CODE })
  await tap('Send to the bank')
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  app.approveAll()
  // The approvers' consent does not set the PIN: the request is still pending and the card keeps
  // its old one.
  expect(requestsOf(app.customer('company')).at(-1)).toMatchObject({ status: 'Pending' })
  expect(cardOf('company').pin).toBe(CARD_PIN)

  await tap('OK')
  await beginChange('Operations - 502007754001', 'company')
  await fillIn({ ...pinBoxes('Current PIN', '4321'), ...newPin('7035') })
  // Leaves by the menu with the PINs typed but not sent, which must clear them from memory as
  // well.
  await chooseInMenu('Payees')
  await seesHeading('Payees')
  expect(await remembers('7035')).toBe(false)
})

it('makes a new PIN for who has the card and the phone at hand', async () => {
  await app.signIn()
  await tap('Debit cards')
  await tapRow('Set a new card PIN')
  await seesHeading('Set a new card PIN')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Account: MASKED_HOUSEHOLD })
  await submit()
  await seesHeading('Your card and OTP')
  const { number, expiryMonth } = cardOf()
  await fillIn(cardNumber(number.slice(4)))
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // The number lacks its first four digits, and all four boxes are marked, not just the one that
  // is short.
  expect(await page.locator('.code-boxes input[aria-invalid=true]').count()).toBe(4)
  // Date and OTP are both wrong. The date is reported first; the OTP, left as it is, is refused
  // once the date has been put right.
  await fillIn({ ...cardNumber(number), 'Expiry month': '01', 'Expiry year': '2025', OTP: '111111' })
  await submit()
  expect(await takeMessage()).toContain('expired')
  await fillIn({ 'Expiry month': expiryMonth, 'Expiry year': '2031' })
  await submit()
  expect(await takeMessage()).toContain('OTP is not right')
  await fillIn(CODE)
  app.bank.challengeNext('GreenPinCardService', 'RSA_SECURE_ID')
  await submit()
  await authorise(TOKEN)
  await seesHeading('Set a new card PIN')
  expect(await readRows()).toEqual({
    Account: MASKED_HOUSEHOLD,
    'Card number': number.slice(-4).padStart(16, '*'),
  })

  await fillIn({ 'New PIN': '8060', 'New PIN again': '8061' })
  // The difference is already shown on the page before anything is submitted.
  await sees('The two PINs are not the same.')
  await submit()
  expect(await takeMessage()).toContain('not the same')
  await pressBackKey()
  await seesHeading('Your card and OTP')
  expect([await field('Card number 4').inputValue(), await remembers('8060')]).toEqual([
    number.slice(-4),
    false,
  ])
  // Card, date and OTP are sent again as they stood, without typing, since the step back kept
  // them.
  await submit()
  await fillIn({ 'New PIN': '8060', 'New PIN again': '8060' })
  app.bank.failNext('GreenPinSubmitService', 'replyLost')
  await submit()
  expect(await takeMessage()).toContain('Check whether')
  app.bank.challengeNext('GreenPinSubmitService', 'RSA_SECURE_ID')
  // The PIN is not typed again after the lost reply. By the time the token code is asked for, it
  // must already have left the memory, although the journey is not over.
  await submit()
  await field('Token code').waitFor()
  expect(await remembers('8060')).toBe(false)
  await authorise(TOKEN)
  expect(await readResult()).toContain('has its new PIN')
  expect(cardOf().pin).toBe('8060')
  // Looks for a group of four digits too, because a card number kept box by box would escape a
  // search for the whole number.
  for (const secret of ['8060', number, number.slice(4, 8), CODE['OTP']])
    expect(await remembers(secret)).toBe(false)
  await tap('OK')
  await seesHeading('Debit cards')
})
