import type { RequestLists } from '../../../src/viewModels/services/newDebitCardReplies'
import { Refusal, type Call } from '../adapter'
import type { Account } from '../customers'
import type { Card } from '../identity/cards'
import { masked, maskedName, numberedAccount } from '../ledger'
import type { Sent } from '../sparse'
import { accountsWithCards, checkStill, debitCardsOf } from './cards'

export const offerAccounts = (accounts: Account[]) =>
  accounts.map(account => ({ accountIndex: account.number, accountNumber: maskedName(account) }))

/** What is asked for a card that is in one of these states: an account that has such a card, then the card. */
export const formFor = (...states: Card['state'][]) => ({
  listAccounts: ({ session }: Call): Sent<RequestLists>[] => [
    { accountsList: offerAccounts(accountsWithCards(session.customer, states)) },
  ],

  listCards({ session: { customer }, fields }: Call) {
    const cards = debitCardsOf(customer, numberedAccount(customer, fields.accountIndex), states)
    return cards.map(({ number }) => ({ debitCardIndex: masked(number), debitCardNumber: masked(number) }))
  },

  /** The card that is asked about: one that `isMeant`, or else the one that the form has chosen. */
  readCard(
    { session: { customer }, fields }: Call,
    isMeant = ({ number }: Card) => masked(number) === fields.debitCardIndex,
  ) {
    const account = numberedAccount(customer, fields.accountIndex)
    const card = debitCardsOf(customer, account, states).find(isMeant)
    if (!card) throw new Refusal('This account has no such card. Please check what you have entered.')
    return { account, card, cardName: masked(card.number) }
  },

  checkAgain: (card: Card) => checkStill(card, states),
})
