import type { RequestLists } from '../../../src/viewModels/serviceRequests/newDebitCardReplies'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import { indexOfCard, type Card } from '../identity/cards'
import { accountOf, accountsOf, indexOf, masked } from '../ledger'
import type { Sent } from '../sparse'
import { accountsWithCards, checkStill, debitCardsOf } from './cards'

export const offerAccounts = (customer: Customer, accounts = accountsOf(customer, 'OPR')) =>
  accounts.map(account => ({
    accountIndex: indexOf(customer, account),
    accountNumber: account.number,
    accountNickName: account.nickname,
  }))

/** What is asked for a card that is in one of these states: an account that has such a card, then the card. */
export const formFor = (...states: Card['state'][]) => ({
  listAccounts: ({ session }: Call): Sent<RequestLists>[] => [
    { accountsList: offerAccounts(session.customer, accountsWithCards(session.customer, states)) },
  ],

  listCards({ session: { customer }, fields }: Call) {
    const cards = debitCardsOf(customer, accountOf(customer, 'OPR', fields.accountIndex), states)
    return cards.map(card => ({
      debitCardIndex: indexOfCard(customer, card),
      debitCardNumber: masked(card.number),
    }))
  },

  /** The card that is asked about: one that `isMeant`, or else the one that the form has chosen. */
  readCard(
    { session: { customer }, fields }: Call,
    isMeant = (card: Card) => indexOfCard(customer, card) === fields.debitCardIndex,
  ) {
    const account = accountOf(customer, 'OPR', fields.accountIndex)
    const card = debitCardsOf(customer, account, states).find(isMeant)
    if (!card) throw new Refusal('This account has no such card. Please check what you have entered.')
    return { account, card, cardName: masked(card.number) }
  },

  checkAgain: (card: Card) => checkStill(card, states),
})
