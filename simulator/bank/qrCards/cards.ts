/** Debit cards that their customers have linked for paying merchants by QR code. */
import type { LinkedCards } from '../../../src/viewModels/payee/qrCardReplies'
import { Refusal } from '../adapter'
import type { Account, Customer } from '../customers'
import { debitCardsOf } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { shortMobileOf } from '../identity/people'
import { accountsOf, masked } from '../ledger'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

export interface LinkedCard {
  /** Names the link for good: no later one gets it again. */
  index: string
  account: Account
  card: Card
}

const linksOf = perCustomer(() => ({ next: 0, cards: [] as LinkedCard[] }))

/** The linked cards that can pay: none that was blocked, or whose account the customer no longer sees. */
export const linkedCardsOf = (customer: Customer): LinkedCard[] =>
  linksOf(customer).cards.filter(
    ({ account, card }) =>
      accountsOf(customer, 'OPR').includes(account) && debitCardsOf(customer, account).includes(card),
  )

/** The linked card that a form names by its index. */
export function linkedCardOf(customer: Customer, index: string | undefined): LinkedCard {
  const linked = linkedCardsOf(customer).find(one => one.index === index)
  if (!linked) throw new Refusal('This card is no longer linked. Please choose another one.')
  return linked
}

export function linkCard(customer: Customer, account: Account, card: Card): void {
  const links = linksOf(customer)
  links.cards.push({ index: String(links.next++), account, card })
}

export function delinkCard(customer: Customer, linked: LinkedCard): void {
  const links = linksOf(customer)
  links.cards = links.cards.filter(one => one !== linked)
}

/** The linked cards as the app lists them. */
export const listLinkedCards = (customer: Customer): Sent<LinkedCards> => ({
  cardsList: linkedCardsOf(customer).map(({ index, account, card }) => ({
    cardIndex: index,
    cardNumber: masked(card.number),
    cardType: 'RuPay Debit',
    accountNo: account.number,
    mobileNumber: shortMobileOf(customer),
    userId: customer.userId,
  })),
})
