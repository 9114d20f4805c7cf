import type { ChequeAccount, ChequeStatus } from '../../../src/viewModels/chequesManagement/StatusInquiry'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import { readMonthFirstPeriod } from '../dates'
import { accountsOf, indexOf, maskedName, numberedAccount } from '../ledger'
import type { Sent } from '../sparse'
import { booksOf, chequeNumber, numbersIn, statusOf } from './cheques'

/** The accounts of which cheques can be drawn. */
export function chequeAccounts(customer: Customer): ChequeAccount[] {
  const accounts = accountsOf(customer, 'OPR')
  if (!accounts.length) throw new Refusal('You have no account with cheques.')
  return accounts.map(account => ({
    index: indexOf(customer, account),
    accountNumber: account.number,
    accountNumberMasked: maskedName(account),
  }))
}

export const listAccounts = ({ session }: Call): Sent<ChequeStatus>[] => [
  { account: chequeAccounts(session.customer) },
]

/** The latest first. */
export function listBooks({ session, fields }: Call): Sent<ChequeStatus>[] {
  const account = numberedAccount(session.customer, fields.accountNumber)
  const { includes } = readMonthFirstPeriod(fields)
  const books = booksOf(account).filter(({ issued }) => includes(issued))
  return [
    {
      chequeBookList: books.reverse().map(({ first, leaves }) => ({
        chequeStartingNumber: chequeNumber(first),
        numberOfLeaves: String(leaves),
      })),
    },
  ]
}

export function listLeaves({ session, fields }: Call): Sent<ChequeStatus>[] {
  const account = numberedAccount(session.customer, fields.accountNumber)
  const book = booksOf(account).find(({ first }) => chequeNumber(first) === fields.chequeStartingNumber)
  if (!book) throw new Refusal('This cheque book was not found.')
  const leaves = numbersIn(book).map(number => ({
    chequeNumber: number,
    chequeStatus: statusOf(account, number)!,
  }))
  return [{ chequeList: leaves }]
}
