import type { OwnAccount } from '../../src/utils/accounts/ownAccounts'
import { Refusal, RefusalForNow } from './adapter'
import type { Account, Customer } from './customers'
import { now } from './dates'
import { moneyText, type Paise } from './money'
import { perCustomer } from './state'

/** One line of a statement. */
export interface Entry {
  at: Date
  /** Below zero for a debit. */
  amount: Paise
  remarks: string
  chequeNumber?: string
}

export const sumOf = (entries: readonly { amount: Paise }[]): Paise =>
  entries.reduce((sum, { amount }) => sum + amount, 0n)

/** The only way in which a balance changes: it always agrees with its statement. */
export function book(
  account: Account,
  amount: Paise,
  remarks: string,
  at = now(),
  chequeNumber?: string,
): void {
  account.balance += amount
  account.entries.push({ at, amount, remarks, chequeNumber })
}

/** Why an account can't pay so much. */
export const lackOfFunds = ({ balance }: Account, amount: Paise): Refusal | undefined =>
  balance < amount ? new RefusalForNow('There is not enough money in this account.') : undefined

export function checkFunds(account: Account, amount: Paise): void {
  const obstacle = lackOfFunds(account, amount)
  if (obstacle) throw obstacle
}

/** The account that a customer wants to see first. */
export const primaryOf = perCustomer<{ account?: Account }>(() => ({}))

/** The accounts of a kind in the order in which they were opened, so that an index goes on meaning the same account. */
const everOpened = (customer: Customer, kind: Account['kind']): Account[] =>
  customer.accounts.filter(account => account.kind === kind)

const isShown = ({ isLeftOut, isClosed }: Account): boolean => !isLeftOut && !isClosed

/** The accounts of a kind that the customer sees, as they are shown. A place in this list is no index: ask `indexOf`. */
export function accountsOf(customer: Customer, kind: Account['kind']): Account[] {
  const { account: first } = primaryOf(customer)
  const accounts = everOpened(customer, kind).filter(isShown)
  return first && accounts.includes(first)
    ? [first, ...accounts.filter(account => account !== first)]
    : accounts
}

export const allAccountsOf = (customer: Customer): Account[] =>
  (['OPR', 'DEP', 'LON'] as const).flatMap(kind => accountsOf(customer, kind))

/** How forms name an account among those of its kind. Empty for one that the customer doesn't see. */
export const indexOf = (customer: Customer, account: Account): string =>
  isShown(account) ? String(everOpened(customer, account.kind).indexOf(account)) : ''

export function accountOf(customer: Customer, kind: Account['kind'], index: string | undefined): Account {
  const account = everOpened(customer, kind).find((_, at) => String(at) === index)
  if (!account || !isShown(account)) throw new Refusal('This account was not found.')
  return account
}

/** The operative account that a form names by its number. */
export function numberedAccount(customer: Customer, number: string | undefined): Account {
  const account = accountsOf(customer, 'OPR').find(one => one.number === number)
  if (!account) throw new Refusal('Please choose one of your accounts.')
  return account
}

export const accountName = ({ number, nickname }: Pick<Account, 'number' | 'nickname'>): string =>
  nickname ? `${nickname} - ${number}` : number

/** The number of an account or a card, of which only the end can be read. */
export const masked = (number: string): string => `XXXX${number.slice(-4)}`

export const maskedName = ({ number, nickname }: Account): string =>
  accountName({ number: masked(number), nickname })

/** As forms list them: the accounts from which a customer can pay, or those that are given. */
export const ownAccounts = (
  customer: Customer,
  accounts = accountsOf(customer, 'OPR'),
): (OwnAccount & { accountIndex: string })[] =>
  accounts.map(account => ({
    accountIndex: indexOf(customer, account),
    accountNumber: account.number,
    accountNickName: account.nickname,
    accountBalance: moneyText(account.balance),
  }))

/** Whose account a number is, when it is one of this bank that can be paid into. */
export function findAccount(customers: Customer[], number: string | undefined) {
  return customers
    .flatMap(holder => holder.accounts.map(account => ({ holder, account })))
    .find(({ account }) => account.kind === 'OPR' && account.number === number)
}
