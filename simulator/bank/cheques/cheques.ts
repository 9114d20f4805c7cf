/** Cheque books, and what has become of their leaves. */
import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Account } from '../customers'
import { now } from '../dates'
import { book, type Entry } from '../ledger'
import type { Paise } from '../money'
import { perAccount } from '../state'

/** "Unpaid" was presented, and sent back. */
export type ChequeStatus = 'Unused' | 'Paid' | 'Unpaid' | 'Stopped'

export interface ChequeBook {
  /** The number of its first leaf. */
  first: number
  leaves: number
  issued: Date
}

const LEAVES = 25

/** Six digits. */
export const chequeNumber = (number: number): string => String(number).padStart(6, '0')

const byCheque = (entries: readonly Entry[], cheque: string): Entry | undefined =>
  entries.find(entry => entry.chequeNumber === cheque)

/** An account from which a cheque was paid has a book: it begins with the first of them. */
function booksBefore({ entries }: Account): ChequeBook[] {
  const first = entries.find(entry => entry.chequeNumber)
  if (!first) return []
  const issued = dayjs(first.at).subtract(10, 'day').toDate()
  return [{ first: Number(first.chequeNumber), leaves: LEAVES, issued }]
}

const chequesOf = perAccount(account => ({
  books: booksBefore(account),
  stopped: new Set<string>(),
  /** What would have been booked for the cheques that were sent back. */
  returned: [] as Entry[],
}))

/** What a cheque that somebody has brought was written for, whether it was paid or not. */
export const presentationOf = (account: Account, cheque: string): Entry | undefined =>
  byCheque(account.entries, cheque) ?? byCheque(chequesOf(account).returned, cheque)

/** The latest last. */
export const booksOf = (account: Account): readonly ChequeBook[] => chequesOf(account).books

export const numbersIn = ({ first, leaves }: ChequeBook): string[] =>
  Array.from({ length: leaves }, (_, at) => chequeNumber(first + at))

/** Nothing for a number that isn't in any of the account's books. */
export function statusOf(account: Account, cheque: string): ChequeStatus | undefined {
  const { books, stopped, returned } = chequesOf(account)
  if (!books.some(one => numbersIn(one).includes(cheque))) return undefined
  if (byCheque(account.entries, cheque)) return 'Paid'
  if (byCheque(returned, cheque)) return 'Unpaid'
  return stopped.has(cheque) ? 'Stopped' : 'Unused'
}

/** The cheque that a form names, with or without the zeros before its number. */
export function readCheque(account: Account, text = ''): { number: string; status: ChequeStatus } {
  const number = /^\d+$/.test(text.trim()) ? chequeNumber(Number(text)) : ''
  const status = statusOf(account, number)
  if (!status) throw new Refusal('This cheque is not from a cheque book of this account.')
  return { number, status }
}

const TOO_LATE: Record<Exclude<ChequeStatus, 'Unused'>, string> = {
  Paid: 'has been paid already',
  Unpaid: 'was sent back unpaid already',
  Stopped: 'is stopped already',
}

/** The number of a cheque that nobody has brought yet, and that isn't stopped. */
export function readUnusedCheque(account: Account, text?: string): string {
  const { number, status } = readCheque(account, text)
  if (status !== 'Unused') throw new Refusal(`Cheque ${number} ${TOO_LATE[status]}.`)
  return number
}

export function stopCheque(account: Account, cheque: string): void {
  chequesOf(account).stopped.add(cheque)
}

export function issueBook(account: Account, leaves: number): ChequeBook {
  const { books } = chequesOf(account)
  const last = books.at(-1)
  const issued: ChequeBook = { first: last ? last.first + last.leaves : 1, leaves, issued: new Date() }
  books.push(issued)
  return issued
}

/** Somebody brings a cheque to the bank. It is paid once, unless it was stopped or the money isn't there. */
export function presentCheque(account: Account, cheque: string, amount: Paise, payee: string): ChequeStatus {
  const status = statusOf(account, cheque)
  if (status !== 'Unused') return status ?? 'Unpaid'
  const payment = { at: now(), amount: -amount, remarks: `Cheque to ${payee}`, chequeNumber: cheque }
  if (account.balance < amount) chequesOf(account).returned.push(payment)
  else book(account, payment.amount, payment.remarks, payment.at, cheque)
  return statusOf(account, cheque)!
}
