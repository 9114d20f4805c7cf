/*
 * Binds the names of the debit card calls to the functions that answer them. A preview prepares a
 * request of some kind, and the matching submit call authorises that kind, so the kinds named here
 * must equal those set in the requests. Cash has a confirmation between the two, as its code comes
 * later.
 */
import type { CardLists } from '../../../src/viewModels/serviceRequests/CardBlocking'
import type { Call } from '../adapter'
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import { CARD_PIN } from '../identity/cards'
import { accountsOf, numberedAccount } from '../ledger'
import type { Sent } from '../sparse'
import { askToBlock } from './blocking'
import { accountsWithCards, listDebitCards, listMasked } from './cards'
import { askToDraw, checkWithdrawal, listCashAccounts, showDrawable } from './cash'

/** "ADC" asks for the accounts that have a card which can be used. */
const listAccounts = ({ session: { customer }, fields }: Call): Sent<CardLists>[] => [
  { account: listMasked(fields.rqst === 'ADC' ? accountsWithCards(customer) : accountsOf(customer, 'OPR')) },
]

/**
 * The numbers in this list are masked, and `askToBlock` expects them back in that form.
 */
const listCards = ({ session: { customer }, fields }: Call): Sent<CardLists>[] => [
  { debitCardList: listDebitCards(customer, numberedAccount(customer, fields.accountNumber)) },
]

export const debitCards = {
  adapters: {
    DebitCardAccountsService: listAccounts,
    DebitCardsService: listCards,
    BlockCardPreviewService: askToBlock,
    BlockCardSubmitService: authorises('blockCard'),
    CardlessCashAccountsService: listCashAccounts,
    CardlessCashBalanceService: showDrawable,
    CardlessCashCheckService: checkWithdrawal,
    CardlessCashPreviewService: askToDraw,
    CardlessCashConfirmService: confirms('drawCash'),
    CardlessCashSubmitService: authorises('drawCash'),
  },
  optionalMembers: ['accountIndex'],
  // The order matters: the list of cash accounts begins the journey that the cash preview
  // continues, and the list of cards supplies the number to block. No submit call is made, so no
  // money is drawn and the card stays active.
  stubs({ customer, ask }) {
    const accountNumber = customer.accounts[0]!.number
    ask('CardlessCashAccountsService')
    ask('CardlessCashBalanceService', { accountNumber })
    // 2000 passes as a full hundred between 1,000 and 10,000.
    ask('CardlessCashCheckService', { accountNumber, amount: 2000 })
    ask('CardlessCashPreviewService', { accountNumber, amount: 2000, cardPin: CARD_PIN })
    const [cards] = ask('DebitCardsService', { accountNumber })
    const [card] = cards!.debitCardList as { cardNumber: string }[]
    ask('BlockCardPreviewService', { accountNumber, cardNumber: card!.cardNumber })
  },
} satisfies Feature
