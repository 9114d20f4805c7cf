/*
 * Gives two customers a history and a future of transfers. Past payments are recorded without
 * moving money, and completed ones add lines to the statements; scheduled orders go through the
 * usual schedule call and wait for their days. All dates count from today, so the samples do not
 * grow old.
 */
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import { billDestination, billersOf } from '../billers/billers'
import type { Account, Customer } from '../customers'
import { today } from '../dates'
import { findAccount } from '../ledger'
import { paise } from '../money'
import { nameOf, payeesOf } from '../payees/payees'
import { ownDestination } from './destinations'
import { linesOf, transfersOf, type Destination, type Order, type Schedule } from './transfers'

const inDays = (days: number) => dayjs(today()).add(days, 'day').toDate()

/** The payments of the last months belong to the balances that the accounts have: only their lines are added. */
function remember(bank: Bank, order: Order, daysAgo: number, isCompleted = true): void {
  const at = dayjs(inDays(-daysAgo)).hour(15).toDate()
  transfersOf(bank).record(order, at, isCompleted)
  for (const { account, amount, remarks } of isCompleted ? linesOf(order) : []) {
    account.entries.push({ at, amount, remarks })
    // The new line is older than some that are there already, so the entries are put back in order
    // of time, the oldest first.
    account.entries.sort((one, other) => one.at.getTime() - other.at.getTime())
  }
}

/** A few payments and scheduled orders of every kind. */
function giveSamples(bank: Bank, payer: Customer): void {
  // The payer needs two accounts of the kind OPR: without a second one, ownDestination fails below
  // when it reads the number.
  const [first, second] = payer.accounts.filter(({ kind }) => kind === 'OPR') as [Account, Account]
  const order = (from: Account, to: Destination, amount: string, remarks = ''): Order => ({
    payer,
    from,
    to,
    amount: paise(amount),
    remarks,
  })
  // The first three payees are taken by position. Where one banks here, its account is linked, so
  // linesOf writes a line for the receiver too.
  const [joseph, amma, seeds] = payeesOf(payer).map((payee): Destination => {
    const account = findAccount(bank.customers, payee.accountNumber)?.account
    const { id, accountNumber, network } = payee
    return { type: 'BN', id, name: nameOf(payee), accountNumber, network, account }
  }) as [Destination, Destination, Destination]
  const bill = billDestination(billersOf(payer)[0]!)
  const ownAccount = ownDestination(second)

  remember(bank, order(first, seeds, '4150', 'Coconut saplings'), 47)
  remember(bank, order(second, amma, '12000'), 40, false)
  remember(bank, order(first, amma, '3000'), 33)
  remember(bank, order(first, joseph, '1500', 'Well pump'), 26)

  const once: Schedule = {
    first: inDays(24),
    frequency: 'O',
    days: 0,
    payments: 1,
    tried: 0,
    holidayRule: 'NEXT',
  }
  const monthly: Schedule = { ...once, first: inDays(27), frequency: 'M', payments: 12 }
  const transfers = transfersOf(bank)
  transfers.schedule(order(first, seeds, '2500', 'Fertiliser'), once)
  // Each order needs a schedule object of its own: payments raise tried on it, and holds
  // recognises an order by that very object.
  transfers.schedule(order(first, bill, '690'), { ...once, first: inDays(30) })
  transfers.schedule(order(first, amma, '3000'), monthly)
  // Payments fall 27, 37, 47, 57 and 67 days from now, each moved to the day after if it is a
  // Sunday.
  transfers.schedule(order(first, ownAccount, '750'), { ...monthly, frequency: 'N', days: 10, payments: 5 })
}

export function sampleTransfers(bank: Bank): void {
  for (const userId of ['retail', 'everything']) giveSamples(bank, bank.customer(userId))
}
