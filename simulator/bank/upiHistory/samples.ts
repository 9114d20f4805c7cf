/*
 * Builds sample UPI payments out of the lines of an account statement, so that history and
 * statement agree. Two lines are added first, then each line with a known text becomes a payment
 * with the same time and amount. The balance is left alone.
 */
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import { today } from '../dates'
import { paise } from '../money'
import { nextNumbers, partyAt, partyOf, paymentsOf, upiOf } from '../upi/upi'

const SAREE = 'UPI payment from Lakshmi Nair: Saree'
const TYRES = 'UPI payment to Ravi Kumar: Tyres'

/** Whom the lines of a statement name that stand for payments by UPI. */
const ADDRESSES: Record<string, string> = {
  'UPI, Krishna Stores': 'krishna.stores@malvera',
  'UPI, Aswini Medicals': 'aswini.medicals@sundel',
  [SAREE]: 'lakshmi.nair@sundel',
  [TYRES]: 'ravi.kumar@kaverin',
}

/** The payments of the last months. The balance knows of them already. */
export function samplePayments(bank: Bank): void {
  const customer = bank.customer('everything')
  const own = upiOf(customer).addresses[0]!
  const self = partyOf(customer, own)
  const { entries } = own.account
  const daysAgo = (days: number) => dayjs(today()).subtract(days, 'day').hour(14).toDate()
  entries.push(
    { at: daysAgo(12), amount: paise('1500'), remarks: SAREE },
    { at: daysAgo(3), amount: paise('-650'), remarks: TYRES },
  )
  // Payments are added in the order of this loop, and the history reverses that order to show the
  // latest first, so the lines must be sorted by time before.
  entries.sort((one, other) => one.at.getTime() - other.at.getTime())

  for (const { at, amount, remarks } of entries) {
    // The text must match a key exactly. Lines that aren't UPI payments have no address and are
    // passed over.
    const address = ADDRESSES[remarks]
    if (!address) continue
    const other = partyAt(bank, address)
    // A statement line has a sign, a payment has none: -650 becomes a payment of 650 with the
    // customer as payer, and 1500 stays 1500 with the customer as payee.
    const isSent = amount < 0n
    paymentsOf(bank).push({
      ...nextNumbers(bank, at),
      isAskedFor: false,
      payer: isSent ? self : other,
      payee: isSent ? other : self,
      amount: isSent ? -amount : amount,
      remarks: remarks.split(': ')[1] ?? '',
      at,
      status: remarks === TYRES ? 'Failed' : 'Success',
    })
  }
}
