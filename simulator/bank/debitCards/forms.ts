import type { RequestLists } from '../../../src/viewModels/serviceRequests/newDebitCardReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { listed } from '../answers'
import type { Account, Customer } from '../customers'
import type { Card } from '../identity/cards'
import { accountOf, accountsOf, indexOf, masked, numberedAccount } from '../ledger'
import type { Sent } from '../sparse'
import { accountsWithCards, checkStill, debitCardsOf } from './cards'

export const offerAccounts = (customer: Customer, accounts = accountsOf(customer, 'OPR')) =>
  accounts.map(account => ({
    accountIndex: indexOf(customer, account),
    accountNumber: account.number,
    accountNickName: account.nickname,
  }))

/** The account that a form names: by its number, or by its index where the form has none. */
export const accountMeant = ({ session: { customer }, fields }: Call): Account =>
  fields.accountNumber
    ? numberedAccount(customer, fields.accountNumber)
    : accountOf(customer, 'OPR', fields.accountIndex)

const cardChosen = (cards: Card[], { debitCardIndex, debitCardNumber }: Fields) =>
  listed(cards, debitCardIndex, debitCardNumber, ({ number }) => [masked(number)])

/** What is asked for a card that is in one of these states: an account that has such a card, then the card. */
export const formFor = (...states: Card['state'][]) => {
  const cardsFor = (call: Call) => debitCardsOf(call.session.customer, accountMeant(call), states)
  return {
    listAccounts: ({ session }: Call): Sent<RequestLists>[] => [
      { accountsList: offerAccounts(session.customer, accountsWithCards(session.customer, states)) },
    ],

    /** Their indexes are counted anew for each list. */
    listCards: (call: Call) =>
      cardsFor(call).map(({ number }, at) => ({
        debitCardIndex: String(at),
        debitCardNumber: masked(number),
      })),

    /** The card that is asked about: one that `isMeant`, or else the one that the form has chosen. */
    readCard(call: Call, isMeant?: (card: Card) => boolean) {
      const cards = cardsFor(call)
      const card = isMeant ? cards.find(isMeant) : cardChosen(cards, call.fields)
      if (!card) throw new Refusal('This account has no such card. Please check what you have entered.')
      return { account: accountMeant(call), card, cardName: masked(card.number) }
    },

    checkAgain: (card: Card) => checkStill(card, states),
  }
}
