/*
 * Both tests call the adapters with the form fields of a correct card and override single fields.
 * The first follows the order the adapters demand: a card must be proved in a session before a
 * preview takes it, and wrong answers are counted for the whole session. The second checks which
 * switches and amounts the previews refuse, and that a preview alone leaves the settings of the
 * card as they were.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { Bank } from '../Bank'
import { cardsOf } from '../identity/cards'
import { masked } from '../ledger'
import { cardLimits } from './feature'
import { settingsOf, switchNames } from './settings'

function signedIn(userId: string) {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const card = cardsOf(customer)[0]!
  const { accountNumber, expiryMonth, expiryYear, pin: cardPin } = card
  const usual = { accountNumber, cardNumber: masked(card.number), expiryMonth, expiryYear, cardPin }
  return { card, signIn: () => askAs(bank, customer, cardLimits.adapters, usual) }
}

const wanted = (...on: string[]) =>
  Object.fromEntries(switchNames.map(name => [name, String(on.includes(name))]))

it('changes only a card whose PIN was right, and takes no more than three wrong ones', () => {
  const { signIn } = signedIn('retail')
  const limit = { limitType: 'ATM', newLimit: '100' }
  const ask = signIn()
  expect(() => ask('CardLimitPreviewService', limit)).toThrow('PIN of this card first')
  expect(() => ask('CardSwitchesPreviewService', wanted())).toThrow('PIN of this card first')
  // A wrong year counts as a wrong try just as a wrong PIN does. The right answer on the next line
  // sets the count back to zero, so the loop below starts afresh.
  expect(() => ask('CardLimitService', { ...limit, expiryYear: '2030' })).toThrow('not right')
  ask('CardLimitService', limit)
  ask('CardLimitPreviewService', limit)

  for (const words of ['not right', 'not right', '3 times']) {
    expect(() => ask('CardSwitchesService', { cardPin: '0000' })).toThrow(words)
  }
  // Even the right PIN is refused now, since the count stays at three and is checked before the
  // answer is accepted. A new session begins at zero.
  expect(() => ask('CardSwitchesService')).toThrow('log in again')
  signIn()('CardSwitchesService')
})

it('turns on only what the card has, and sets no limit that it can’t have', () => {
  const { card, signIn } = signedIn('everything')
  const ask = signIn()
  expect(ask('CardSwitchesService')).toMatchObject([{ cardType: 'DOM', IsContactLess: 'N', atmDomFlag: 'Y' }])
  for (const name of ['atmIntFlag', 'contactLessDomFlag']) {
    expect(() => ask('CardSwitchesPreviewService', wanted(name))).toThrow('in this way')
  }
  ask('CardSwitchesPreviewService', wanted('atmDomFlag', 'eCommDomFlag'))
  // The last amount but one is a single paisa above the highest limit, and '1e3' is not read as a
  // thousand.
  for (const newLimit of ['', '0', '-5', '50000.01', '1e3']) {
    expect(() => ask('CardLimitPreviewService', { limitType: 'ATM', newLimit })).toThrow(
      'up to INR 50,000.00',
    )
  }
  card.state = 'blocked'
  expect(() => ask('CardLimitPreviewService', { limitType: 'ATM', newLimit: '5' })).toThrow(
    'one of the cards',
  )
  // The online switch was only previewed, so the two switches of a new card are still the ones
  // that are on.
  expect(settingsOf(card)).toMatchObject({ limits: {}, on: new Set(['atmDomFlag', 'posDomFlag']) })
})
