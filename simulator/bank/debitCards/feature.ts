import type { Call } from '../adapter'
import type { Feature } from '../Feature'
import { numberedAccount } from '../ledger'
import { cardEntry, debitCardsOf, listCardAccounts } from './cards'

const listCards = ({ session: { customer }, fields }: Call) => [
  { debitCardList: debitCardsOf(customer, numberedAccount(customer, fields.accountNumber)).map(cardEntry) },
]

export const debitCards = {
  adapters: {
    DebitCardAccountsService: ({ session }) => [{ account: listCardAccounts(session.customer) }],
    DebitCardsService: listCards,
  },
  stubs({ customer, ask }) {
    ask('DebitCardsService', { accountNumber: customer.accounts[0]!.number })
  },
} satisfies Feature
