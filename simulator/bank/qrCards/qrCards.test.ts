/*
 * Tests linking and unlinking through the feature's adapters, as a signed-in customer would use
 * them. The fixture opens a journey and supplies right values for every field, so a test passes
 * only the fields it wants to differ. Results are read from linkedCardsOf rather than from
 * replies, which shows what is really linked.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { debitCardsOf } from '../debitCards/cards'
import { CARD_PIN } from '../identity/cards'
import { masked } from '../ledger'
import { linkCard, linkedCardsOf } from './cards'
import { qrCards } from './feature'

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const owner = bank.customer(userId)
  const [card] = debitCardsOf(owner, owner.accounts[0]!)
  const { number, expiryMonth, expiryYear } = card!
  const ask = askAs(bank, owner, qrCards.adapters, {
    accountIndex: '0',
    cardNumber: masked(number),
    expiryMonth,
    expiryYear,
    cardPin: CARD_PIN,
    Mode: ONE_TIME_PASSWORD,
  })
  // Begins the linking journey, without which the previews in these tests could not go on.
  ask('QRLinkAccountsService')
  return {
    ask,
    owner,
    card: card!,
    accounts: () => linkedCardsOf(owner).map(({ account }) => account.number),
  }
}

it('links a card once, and unlinks the one that is meant, wherever it stands by now', () => {
  const { ask, owner, card, accounts } = signedIn('twins')
  const link = () => {
    ask('QRLinkPreviewService')
    ask('QRLinkSubmitService')
    // Submitting again must not link the card a second time; the list below still has one entry.
    ask('QRLinkSubmitService')
  }
  link()
  const [first, other] = owner.accounts
  expect(accounts()).toEqual([first!.number])
  // The preview refuses here, so the submits inside link are not reached.
  expect(link).toThrow('linked already')
  expect(ask('QRLinkableCardsService')).toEqual([{ debitCardList: [] }])
  linkCard(owner, other!, debitCardsOf(owner, other!)[0]!)
  // The first card stands at index 0 and the other at 1, so this index points to the wrong one.
  // The masked number and the account number still name the first card, and they decide.
  const moved = { cardIndex: '1', accountNo: first!.number }
  ask('QRUnlinkPreviewService', moved)
  ask('QRUnlinkSubmitService')
  expect(accounts()).toEqual([other!.number])
  expect(() => ask('QRUnlinkPreviewService', moved)).toThrow('no longer linked')
  // The first card is linked again, now behind the other. Blocking it then hides it from the list
  // though nobody unlinked it.
  link()
  card.state = 'blocked'
  expect(accounts()).toEqual([other!.number])
})

it.each<[Fields, reason: string]>([
  [{ cardPin: '1111' }, 'PIN of the card is not right'],
  [{ expiryYear: '2030' }, 'date or PIN'],
  [{ accountIndex: '1' }, 'of this account'],
  [{ accountIndex: '' }, 'not found'],
  [{ cardNumber: 'XXXX0000' }, 'of this account'],
])('links nothing for %o', (fields, reason) => {
  const { ask, accounts } = signedIn()
  expect(() => ask('QRLinkPreviewService', fields)).toThrow(reason)
  // A refused preview leaves no request behind, so there is nothing to submit.
  expect(() => ask('QRLinkSubmitService')).toThrow('no longer open')
  expect(accounts()).toEqual([])
})

it('lets nobody guess a PIN, and nobody link a card that was blocked meanwhile', () => {
  const { ask, card, accounts } = signedIn('company')
  ask('QRLinkPreviewService')
  // Changes the card after the preview accepted it, so the refusal comes from the check in
  // carryOut.
  card.state = 'blocked'
  expect(() => ask('QRLinkSubmitService')).toThrow('no longer')
  card.state = 'active'
  // The first two wrong PINs are just refused, the third ends the journey, and the fourth finds
  // none to continue.
  for (const words of ['not right', 'not right', '3 times', 'start again']) {
    expect(() => ask('QRLinkPreviewService', { cardPin: '0000' })).toThrow(words)
  }
  expect(accounts()).toEqual([])
})
