import type { RequestLists } from '../../../src/viewModels/services/newDebitCardReplies'
import { Refusal, type Adapter, type Call } from '../adapter'
import { readChoice } from '../answers'
import type { Account, Customer } from '../customers'
import { debitCardsOf } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { accountName, accountsOf, masked, numberedAccount } from '../ledger'
import type { Sent } from '../sparse'

export const offerAccounts = (accounts: Account[]) =>
  accounts.map(account => ({ accountIndex: account.number, accountNumber: accountName(account) }))

/** What is asked for a card that is in one of these states: an account that has such a card, then the card. */
export function formFor(...states: Card['state'][]) {
  const cardsIn = (customer: Customer, account: Account) =>
    states.flatMap(state => debitCardsOf(customer, account, state))

  const listAccounts: Adapter = ({ session: { customer } }): Sent<RequestLists>[] => {
    const accounts = accountsOf(customer, 'OPR').filter(account => cardsIn(customer, account).length)
    if (!accounts.length) throw new Refusal('You have no debit card that can be used for this.')
    return [{ accountsList: offerAccounts(accounts) }]
  }

  return {
    listAccounts,

    listCards({ session: { customer }, fields }: Call) {
      const cards = cardsIn(customer, numberedAccount(customer, fields.accountIndex))
      return cards.map(({ number }) => ({ debitCardIndex: masked(number), debitCardNumber: masked(number) }))
    },

    /** The card that is asked about: one that `isMeant`, or else the one that the form has chosen. */
    readCard(
      { session: { customer }, fields }: Call,
      isMeant = ({ number }: Card) => masked(number) === fields.debitCardIndex,
    ) {
      const account = numberedAccount(customer, fields.accountIndex)
      const card = cardsIn(customer, account).find(isMeant)
      if (!card) throw new Refusal('This account has no such card. Please check what you have entered.')
      return { account, card, cardName: masked(card.number) }
    },

    /** Much can happen to a card before a company's approvers have decided. */
    checkAgain({ state }: Card): void {
      if (!states.includes(state)) throw new Refusal('This can no longer be done for this card.')
    },
  }
}

/** Reasons to choose from, by their codes. */
export const offerReasons = (reasons: Record<string, string>) =>
  Object.entries(reasons).map(([reasonIndex, reasonDescription]) => ({ reasonIndex, reasonDescription }))

export const readReason = (reasons: Record<string, string>, { fields }: Call): string =>
  reasons[readChoice(Object.keys(reasons), fields.reasonIndex, 'a reason')]!
