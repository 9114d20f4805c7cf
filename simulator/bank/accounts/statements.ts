/*
 * Answers what is asked about the entries of an account: its latest lines, a search, and the
 * details of a single line. Details are asked for by position, and the two lists count
 * differently. A line of a statement is counted in the copy that the session was sent, newest
 * first, while a search result is counted in the ledger itself, oldest first. Position 0 is thus
 * the newest entry in one and the oldest in the other.
 */
import dayjs from 'dayjs'
import type {
  AccountDetails,
  SearchRecord,
  StatementLine,
  StatementRecord,
  TransactionDetails,
} from '../../../src/viewModels/dashboard/accountReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import type { Account, Customer } from '../customers'
import { dateText, readDay } from '../dates'
import { accountOf, type Entry } from '../ledger'
import { moneyText } from '../money'
import type { Sent } from '../sparse'
import { perSession } from '../state'
import { particularsOf } from './particulars'

type Kind = Account['kind']

const STATEMENT_LINES = 15
/** What a search without a period finds. */
const LATEST_LINES = 50

/** The app names a line by its place in the statement that it was sent, whatever has been booked since. */
const statementsSent = perSession(() => new Map<Account, Entry[]>())

export const lineOf = (holder: Customer, { at, amount, remarks }: Entry): StatementLine => ({
  date: dateText(holder, at),
  amount: moneyText(amount < 0n ? -amount : amount),
  amountType: amount < 0n ? 'DR' : 'CR',
  remarks,
})

export const statement =
  (kind: Kind) =>
  ({ session, fields }: Call): [StatementRecord, Sent<AccountDetails>] => {
    const account = accountOf(session.customer, kind, fields.accountIndex)
    const latest = account.entries.slice(-STATEMENT_LINES).reverse()
    statementsSent(session).set(account, latest)
    return [
      { transactions: latest.map(entry => lineOf(session.customer, entry)) },
      particularsOf(session.customer, account),
    ]
  }

/**
 * The last day counts in full: an entry made at 11:00 on it is still found.
 */
function periodOf(fields: Fields): (entry: Entry) => boolean {
  const from = readDay(fields.fromDay, fields.fromMonth, fields.fromYear)
  const to = readDay(fields.toDay, fields.toMonth, fields.toYear)
  if (from > to) throw new Refusal('The period must not end before it begins.')
  return ({ at }) => at >= from && !dayjs(at).isAfter(to, 'day')
}

/**
 * Code 05 stands for debits and 04 for credits; both are wanted unless told otherwise. Limits are
 * in rupees, inclusive, and apply to the amount without its sign: -128400 paise is 1284, which
 * lies between 1000 and 1500. An empty limit is no limit.
 */
function isWanted({ amount }: Entry, { txnType = '05,04', minAmount, maxAmount }: Fields): boolean {
  const rupees = Math.abs(Number(amount)) / 100
  const isOfType = txnType.includes(amount < 0n ? '05' : '04')
  return isOfType && rupees >= Number(minAmount || 0) && rupees <= Number(maxAmount || Infinity)
}

/** What is found carries its place in the ledger, which never changes. */
export const search =
  (kind: Kind) =>
  ({ session, fields }: Call): SearchRecord[] => {
    const { entries } = accountOf(session.customer, kind, fields.accountIndex)
    const wanted = entries.filter(entry => isWanted(entry, fields))
    // The count applies to entries that have passed the filter, not to the ledger's last ones. A
    // count that is empty, 0 or no number gives 50.
    const found =
      fields.applyFilter === 'daterange'
        ? wanted.filter(periodOf(fields))
        : wanted.slice(-(Number(fields.latestCount) || LATEST_LINES))
    // Filtering has made a new array, which may be reversed in place.
    const transactionList = found.reverse().map(entry => {
      const { date, amount, amountType, remarks } = lineOf(session.customer, entry)
      return {
        transactionIndex: entries.indexOf(entry),
        transactionDate: date,
        transactionAmount: amount,
        transactionAmtType: amountType,
        transactionRemarks: remarks,
      }
    })
    return [{ transactionList }]
  }

/** The account of whatever kind from whose pages something is asked. */
export const accountOnScreen = ({ session, fields }: Call): Account =>
  accountOf(session.customer, fields.accountType as Kind, fields.accountIndex)

function detailsOf(entries: Entry[] | undefined, { session, fields }: Call): Sent<TransactionDetails>[] {
  // Compared as text, so an empty or malformed id finds nothing. Without a statement sent before,
  // there are no entries, and the same refusal follows.
  const entry = entries?.find((_, at) => String(at) === fields.transactionId)
  if (!entry) throw new Refusal('This transaction was not found.')
  const { chequeNumber, at, remarks } = entry
  return [
    { instrumentId: chequeNumber, valueDate: dateText(session.customer, at), transactionRemarks: remarks },
  ]
}

export const lineDetails = (call: Call) =>
  detailsOf(statementsSent(call.session).get(accountOnScreen(call)), call)

export const foundDetails = (call: Call) => detailsOf(accountOnScreen(call).entries, call)
