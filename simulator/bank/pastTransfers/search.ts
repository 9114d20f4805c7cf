/*
 * Offers the accounts by which transfers can be searched, and turns a sent search into a test for
 * single transfers. Both halves share `KINDS`, whose types are sent out with each choice and
 * compared when they come back. The test works on an order and a day given separately, so the
 * caller decides which date counts.
 */
import type { SearchChoices } from '../../../src/viewModels/moveMoney/replies'
import type { Call } from '../adapter'
import { billersOf } from '../billers/billers'
import { cardTitle, creditCardsOf, maskedCard } from '../creditCards/cards'
import { readSentPeriod } from '../dates'
import { accountName, accountOf, accountsOf, indexOf, ownAccounts } from '../ledger'
import { nameOf, payeesOf } from '../payees/payees'
import { KINDS } from '../scheduleChanges/offer'
import type { Sent } from '../sparse'
import type { Order } from '../transfers/transfers'

/** The accounts by which transfers can be searched. */
export function searchAccounts({ session: { customer } }: Call): Sent<SearchChoices>[] {
  // The app gets the place of the account as `index` here, as in the list of receivers.
  const fromAccount = ownAccounts(customer).map(({ accountIndex, ...account }) => ({
    ...account,
    index: accountIndex,
  }))
  const own = accountsOf(customer, 'OPR').map(account => ({
    ...KINDS.SL,
    description: accountName(account),
    index: indexOf(customer, account),
  }))
  const payees = payeesOf(customer).map(payee => ({
    ...KINDS.BN,
    description: `${nameOf(payee)} - ${payee.accountNumber}`,
    index: payee.id,
  }))
  const billers = billersOf(customer).map(biller => ({
    ...KINDS.BL,
    description: `${nameOf(biller)} - ${biller.consumerCode}`,
    index: biller.id,
  }))
  const cards = creditCardsOf(customer).map(card => ({
    ...KINDS.CC,
    description: `${cardTitle(card)} - ${maskedCard(card)}`,
    index: card.index,
  }))
  // Empty types and an empty index exclude nothing in `isWanted`, which is what makes this choice
  // mean all accounts.
  const all = { description: 'All accounts', toType: '', txnType: '', index: '' }
  return [{ fromAccount, toAccount: [all, ...own, ...payees, ...billers, ...cards] }]
}

export interface Search {
  /**
   * Either end may be missing, and the period is then open on that side.
   */
  from?: Date
  to?: Date
  isWanted(order: Order, day: Date): boolean
}

/** An account that is left open excludes nothing, as an end of the period. */
export function readSearch(call: Call): Search {
  const { session, fields } = call
  const { customer } = session
  // A date field that was left empty says so in a word.
  const [fromDate, toDate] = [fields.fromDate, fields.toDate].map(day => (day === 'null' ? '' : day))
  const { from, to, includes } = readSentPeriod({ fromDate, toDate })
  // Undefined when no account was chosen, and then every payer's account passes.
  const payer = fields.fromIndex ? accountOf(customer, 'OPR', fields.fromIndex) : undefined
  const { txnType } = fields
  // Whoever has only read the name of the account sends no more than that.
  const named = searchAccounts(call)[0]?.toAccount?.find(one => one.description === fields.toAccount)
  // `||` and not `??`, because a field that was sent empty must also give way to the type of the
  // named account.
  const toType = fields.toType || named?.toType
  // Made a text, because it is compared with the texts sent by the app and with the `id` of a
  // receiver.
  const toIndex = fields.toIndex || String(named?.index ?? '')
  // The index of an own account is a place in a list, so it is turned into the account itself.
  const account = toType === 'O' ? accountOf(customer, 'OPR', toIndex) : undefined
  return {
    from,
    to,
    isWanted(order, day) {
      // Own accounts are compared as objects, others by their `id`. With a `toIndex` of '12' and
      // the type of a payee, only orders to the receiver '12' pass; with an empty one, all do.
      const isPaid = account ? order.to.account === account : !toIndex || order.to.id === toIndex
      return (
        includes(day) &&
        (!payer || order.from === payer) &&
        (!toType || KINDS[order.to.type].toType === toType) &&
        (!txnType || KINDS[order.to.type].txnType === txnType) &&
        isPaid
      )
    },
  }
}
