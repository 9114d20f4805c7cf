import { Refusal, type Call } from '../adapter'
import { debitCardOf } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { numberedAccount } from '../ledger'
import { TRIES } from '../proofs'
import { perSession } from '../state'

/** The cards that the customer has shown to be at hand, and how often that has failed. */
const proofsOf = perSession(() => ({ cards: new Set<Card>(), wrongTries: 0 }))

const namedCard = ({ session: { customer }, fields }: Call): Card =>
  debitCardOf(customer, numberedAccount(customer, fields.accountNumber), fields.cardNumber)

/** The card that a form names, with its expiry date and PIN. */
export function proveCard(call: Call): Card {
  const { expiryMonth, expiryYear, cardPin } = call.fields
  const card = namedCard(call)
  const proofs = proofsOf(call.session)
  const isRight = expiryMonth === card.expiryMonth && expiryYear === card.expiryYear && cardPin === card.pin
  if (!isRight) proofs.wrongTries += 1
  if (proofs.wrongTries >= TRIES) {
    throw new Refusal(`The expiry date or the PIN was wrong ${TRIES} times. Please log in again.`)
  }
  if (!isRight) throw new Refusal('The expiry date or the PIN is not right. Please try again.')
  proofs.wrongTries = 0
  proofs.cards.add(card)
  return card
}

/** The card that a later step names. */
export function provenCard(call: Call): Card {
  const card = namedCard(call)
  if (!proofsOf(call.session).cards.has(card)) throw new Refusal('Please enter the PIN of this card first.')
  return card
}
