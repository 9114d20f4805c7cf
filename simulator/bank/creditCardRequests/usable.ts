import type { CardOffer } from '../../../src/viewModels/serviceRequests/creditCardReplies'
import { Refusal } from '../adapter'
import { creditCardsOf, maskedCard, type CreditCard } from '../creditCards/cards'
import type { Customer } from '../customers'
import type { Sent } from '../sparse'

export const offerCards = (cards: CreditCard[]): Sent<CardOffer>[] => [
  { ccList: cards.map(card => ({ creditCardNo: maskedCard(card), index: card.index })) },
]

/** Cards that can be blocked, or get another PIN or limit. */
export const usableCards = (customer: Customer): CreditCard[] =>
  creditCardsOf(customer).filter(({ card }) => card.state === 'active')

export function usableCard(customer: Customer, index: string | undefined): CreditCard {
  const card = usableCards(customer).find(one => one.index === index)
  if (!card) throw new Refusal('This can no longer be done for this card.')
  return card
}
