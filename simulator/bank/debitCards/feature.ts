import type { CardLists } from '../../../src/viewModels/services/CardBlocking'
import { Refusal, type Call } from '../adapter'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { numberedAccount } from '../ledger'
import type { Sent } from '../sparse'
import { askToBlock } from './blocking'
import { cardEntry, debitCardsOf, listCardAccounts } from './cards'

/** "ADC" asks for the accounts that have a card which can be used. */
function listAccounts({ session: { customer }, fields }: Call): Sent<CardLists>[] {
  if (fields.rqst !== 'ADC') return [{ account: listCardAccounts(customer) }]
  const account = listCardAccounts(customer, account => debitCardsOf(customer, account).length > 0)
  if (!account.length) throw new Refusal('You have no debit card that can be used.')
  return [{ account }]
}

const listCards = ({ session: { customer }, fields }: Call): Sent<CardLists>[] => [
  { debitCardList: debitCardsOf(customer, numberedAccount(customer, fields.accountNumber)).map(cardEntry) },
]

export const debitCards = {
  adapters: {
    DebitCardAccountsService: listAccounts,
    DebitCardsService: listCards,
    BlockCardPreviewService: askToBlock,
    BlockCardSubmitService: authorises('blockCard'),
  },
  stubs({ customer, ask }) {
    const accountNumber = customer.accounts[0]!.number
    const [cards] = ask('DebitCardsService', { accountNumber })
    const [card] = cards!.debitCardList as { cardNumber: string }[]
    ask('BlockCardPreviewService', { accountNumber, cardNumber: card!.cardNumber })
  },
} satisfies Feature
