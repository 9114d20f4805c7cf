/*
 * Decides which deposits a customer may change and shapes accounts and deposits for the forms. The
 * list and the lookup by number share one filter, so a deposit that is not offered cannot be
 * reached by its number either.
 */
import type {
  OfferedAccount,
  OfferedDeposit,
} from '../../../src/viewModels/serviceRequests/depositChangeReplies'
import { contractOf, type Terms } from '../accounts/contracts'
import { Refusal } from '../adapter'
import type { Account, Customer } from '../customers'
import { courseOf } from '../deposits/deposits'
import { accountsOf } from '../ledger'
import { moneyText, paise, type Paise } from '../money'
import type { Sent } from '../sparse'

/** Recurring deposits go on to their end, and so do those that save tax: until then nobody can touch them. */
export const changeableDeposits = (customer: Customer): Account[] =>
  accountsOf(customer, 'DEP').filter(deposit => {
    const { terms } = contractOf(deposit)
    return terms && !terms.instalment && courseOf(deposit).agreement?.type !== 'Tax Saver'
  })

export function changeableDeposit(customer: Customer, number?: string): { deposit: Account; terms: Terms } {
  const deposit = changeableDeposits(customer).find(one => one.number === number)
  if (!deposit) throw new Refusal('This deposit was not found.')
  // The terms are there, because the filter lets no deposit without them through.
  return { deposit, terms: contractOf(deposit).terms! }
}

const offer = (account: Account): Sent<OfferedAccount> => ({
  accountId: account.number,
  accountIdValue: account.number,
  accountNickName: account.nickname,
})

export const offerAccounts = (customer: Customer) => accountsOf(customer, 'OPR').map(offer)

export const offerDeposits = (deposits: Account[]): Sent<OfferedDeposit>[] =>
  deposits.map(deposit => ({ ...offer(deposit), balance: moneyText(deposit.balance) }))

const LARGE = paise('500000')

/**
 * Exactly 500,000.00 is not large yet; 500,000.01 is.
 */
export const isLarge = (amount: Paise): boolean => amount > LARGE
