/** Debit cards, by the accounts that they draw on. The app sees no more of a number than its last four digits. */
import { Refusal } from '../adapter'
import type { Account, Customer } from '../customers'
import { cardsOf, type Card } from '../identity/cards'
import { accountsOf, masked, maskedName } from '../ledger'

export const debitCardsOf = (customer: Customer, account: Account, state: Card['state'] = 'active'): Card[] =>
  cardsOf(customer).filter(
    card => card.kind === 'DEBIT' && card.state === state && card.accountNumber === account.number,
  )

/** Accounts that can have a card, or those of them that `fits` names. */
export const listCardAccounts = (customer: Customer, fits: (account: Account) => boolean = () => true) =>
  accountsOf(customer, 'OPR')
    .filter(fits)
    .map(account => ({ accountNumber: account.number, accountNumberMasked: maskedName(account) }))

/** Those with a card that works. */
export function listUsableAccounts(customer: Customer) {
  const accounts = listCardAccounts(customer, account => debitCardsOf(customer, account).length > 0)
  if (!accounts.length) throw new Refusal('You have no debit card that can be used.')
  return accounts
}

/** A form chooses a card by the same text that it shows. */
export const cardEntry = ({ number }: Card) => ({ cardNumber: masked(number), accountIndex: masked(number) })

/** The card of this account that a form names. */
export function debitCardOf(
  customer: Customer,
  account: Account,
  cardNumber: string | undefined,
  state?: Card['state'],
): Card {
  const card = debitCardsOf(customer, account, state).find(({ number }) => masked(number) === cardNumber)
  if (!card) throw new Refusal('Please choose one of the cards of this account.')
  return card
}
