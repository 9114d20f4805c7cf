import type { CardOffer } from '../../../src/viewModels/serviceRequests/creditCardReplies'
import { Refusal, type Fields } from '../adapter'
import { creditCardsOf, maskedCard, type CreditCard } from '../creditCards/cards'
import type { Customer } from '../customers'
import type { Sent } from '../sparse'

export const offerCards = (cards: CreditCard[]): Sent<CardOffer>[] => [
  { ccList: cards.map(card => ({ creditCardNo: maskedCard(card), index: card.index })) },
]

/** Cards that can be blocked, or get another PIN or limit. */
export const usableCards = (customer: Customer): CreditCard[] =>
  creditCardsOf(customer).filter(({ card }) => card.state === 'active')

/** The index of the card that a form names. Its number counts, as an index could mean another card by now. */
export function indexMeant(customer: Customer, { cardIndex, cardNumber }: Fields): string | undefined {
  if (!cardNumber) return cardIndex
  const shown = creditCardsOf(customer).filter(card => maskedCard(card) === cardNumber)
  return (shown.length > 1 ? shown.find(({ index }) => index === cardIndex) : shown[0])?.index
}

export function usableCard(customer: Customer, index: string | undefined): CreditCard {
  const card = usableCards(customer).find(one => one.index === index)
  if (!card) throw new Refusal('This can no longer be done for this card.')
  return card
}
