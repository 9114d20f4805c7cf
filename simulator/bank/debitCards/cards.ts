/** Debit cards, by the accounts that they draw on. The app sees no more of a number than its last four digits. */
import { Refusal } from '../adapter'
import type { Account, Customer } from '../customers'
import { cardsOf, type Card } from '../identity/cards'
import { accountsOf, indexOf, masked, maskedName } from '../ledger'

type States = Card['state'][]
const USABLE: States = ['active']

export const debitCardsOf = (customer: Customer, account: Account, states = USABLE): Card[] =>
  cardsOf(customer).filter(
    card => card.kind === 'DEBIT' && states.includes(card.state) && card.accountNumber === account.number,
  )

/** The accounts that have such a card. */
export function accountsWithCards(customer: Customer, states = USABLE): Account[] {
  const accounts = accountsOf(customer, 'OPR').filter(one => debitCardsOf(customer, one, states).length)
  if (!accounts.length) throw new Refusal('You have no debit card that can be used for this.')
  return accounts
}

/** The card of this account that a form names. */
export function debitCardOf(customer: Customer, account: Account, cardNumber: string | undefined): Card {
  const card = debitCardsOf(customer, account).find(({ number }) => masked(number) === cardNumber)
  if (!card) throw new Refusal('Please choose one of the cards of this account.')
  return card
}

/** Much can happen to a card until a request for it is confirmed, approved, or comes to an officer. */
export function checkStill({ state }: Card, states = USABLE): void {
  if (!states.includes(state)) throw new Refusal('This can no longer be done for this card.')
}

export const listMasked = (accounts: Account[]) =>
  accounts.map(account => ({ accountNumber: account.number, accountNumberMasked: maskedName(account) }))

/** For forms that choose a card by the same text that they show. */
export const listDebitCards = (
  customer: Customer,
  account: Account,
  cards = debitCardsOf(customer, account),
) => cards.map(({ number }) => ({ cardNumber: masked(number), accountIndex: indexOf(customer, account) }))
