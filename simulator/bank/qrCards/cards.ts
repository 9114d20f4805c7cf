/** Debit cards that their customers have linked for paying merchants by QR code. */
import type { LinkedCards } from '../../../src/viewModels/payee/qrCardReplies'
import { Refusal, type Call } from '../adapter'
import { listed } from '../answers'
import type { Account, Customer } from '../customers'
import { debitCardsOf } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { shortMobileOf } from '../identity/people'
import { accountsOf, masked } from '../ledger'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

export interface LinkedCard {
  account: Account
  card: Card
}

const linksOf = perCustomer(() => ({ cards: [] as LinkedCard[] }))

/** The linked cards that can pay: none that was blocked, or whose account the customer no longer sees. */
export const linkedCardsOf = (customer: Customer): LinkedCard[] =>
  linksOf(customer).cards.filter(
    ({ account, card }) =>
      accountsOf(customer, 'OPR').includes(account) && debitCardsOf(customer, account).includes(card),
  )

/** A linked card, as long as it is one. */
export function stillLinked(customer: Customer, linked: LinkedCard | undefined): LinkedCard {
  if (linked && linkedCardsOf(customer).includes(linked)) return linked
  throw new Refusal('This card is no longer linked. Please choose another one.')
}

/** What tells linked cards apart: two numbers may look alike where they are masked. */
export const describeLinked = ({ account, card }: LinkedCard) => ({
  cardNumber: masked(card.number),
  accountNo: account.number,
})

/** The linked card that a form names. */
export function linkedCardIn({ session: { customer }, fields }: Call): LinkedCard {
  const { cardIndex, cardNumber = '', accountNo = '' } = fields
  const linked = listed(linkedCardsOf(customer), cardIndex, cardNumber + accountNo, one => {
    const own = describeLinked(one)
    return [own.cardNumber, own.cardNumber + own.accountNo]
  })
  return stillLinked(customer, linked)
}

export function linkCard(customer: Customer, account: Account, card: Card): void {
  linksOf(customer).cards.push({ account, card })
}

export function delinkCard(customer: Customer, linked: LinkedCard): void {
  const links = linksOf(customer)
  links.cards = links.cards.filter(one => one !== linked)
}

/** The linked cards as the app lists them. */
export const listLinkedCards = (customer: Customer): Sent<LinkedCards> => ({
  cardsList: linkedCardsOf(customer).map((linked, at) => ({
    ...describeLinked(linked),
    cardIndex: String(at),
    cardType: 'RuPay Debit',
    mobileNumber: shortMobileOf(customer),
    userId: customer.userId,
  })),
})
