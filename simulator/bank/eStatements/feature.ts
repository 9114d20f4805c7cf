/*
 * Answers requests for passbooks and monthly statements, as records for the screen or as PDFs in
 * Base64 text. The three services that search by period go through readSearch, which settles the
 * account and the days before anything is computed. The entries and balances then come from
 * statementOf, and writeStatement turns them into a document where a file is wanted. Monthly files
 * aren't stored: they are worked out from the account at each request, and their ID is all that
 * links the list to a later download.
 */
import dayjs from 'dayjs'
import type {
  OpenedFile,
  Passbook,
  StatementAccounts,
  StatementFiles,
} from '../../../src/viewModels/eStatements'
import { lineOf } from '../accounts/statements'
import { Refusal, type Call } from '../adapter'
import { readPeriod } from '../dates'
import type { Feature } from '../Feature'
import { accountName, accountsOf, numberedAccount } from '../ledger'
import { barredMoney } from '../money'
import type { Sent } from '../sparse'
import { writeStatement } from './document'
import { monthlyFilesOf, statementOf } from './statements'

/**
 * Compared with the difference between the two dates, so 11-3-2025 to 11-3-2026 just passes,
 * though it touches 366 calendar days.
 */
const LONGEST_PERIOD = 365

function offerAccounts({ session }: Call): Sent<StatementAccounts>[] {
  const accounts = accountsOf(session.customer, 'OPR')
  if (!accounts.length) throw new Refusal('You have no account with a passbook.')
  const accountsList = accounts.map(account => ({
    accountIdValue: account.number,
    accountNameValue: accountName(account),
  }))
  return [{ accountDetailsJson: { accountsList } }]
}

function readSearch({ session, fields }: Call) {
  const account = numberedAccount(session.customer, fields.accountId)
  const { from, to } = readPeriod(fields)
  if (!from || !to) throw new Refusal('Please enter both dates.')
  if (dayjs(to).diff(from, 'day') > LONGEST_PERIOD)
    throw new Refusal(`Please choose a period of ${LONGEST_PERIOD} days or less.`)
  return { account, from, to }
}

function showPassbook(call: Call): Sent<Passbook>[] {
  const { account, ...days } = readSearch(call)
  // The balances were added up from the earliest entry on, so turning the order round comes after
  // that. It works in place, but on an array that statementOf has just made, and leaves the
  // account's entries alone.
  const transactionList = statementOf(account, days)
    .lines.reverse()
    .map(entry => {
      const line = lineOf(call.session.customer, entry)
      const date = `${line.date} ${dayjs(entry.at).format('HH:mm:ss')}`
      // The date with its time has to follow the spread, or the plain date of the line would win.
      return { ...line, date, runningBalance: barredMoney(entry.balance) }
    })
  return [{ transactionList }]
}

function writePassbook(call: Call): Sent<OpenedFile>[] {
  const { account, ...days } = readSearch(call)
  const [from, to] = [days.from, days.to].map(day => dayjs(day).format('YYYY-MM-DD'))
  const fileData = writeStatement(call.session.customer, account, statementOf(account, days))
  return [{ fileName: `${account.number}_${from}_${to}.pdf`, fileData }]
}

function listFiles(call: Call): Sent<StatementFiles>[] {
  const { account, from, to } = readSearch(call)
  // Keeps each month that shares at least a moment with the period: 31-1-2026 to 31-1-2026 lists
  // all of January, but not February, which begins after it.
  const files = monthlyFilesOf(account).filter(file => file.to >= from && file.from <= to)
  return [
    { estatementsList: files.map(({ id, name }) => ({ fileObjectID: id, fileName: name, File_Name: name })) },
  ]
}

function sendFile({ session: { customer }, fields }: Call): Sent<OpenedFile>[] {
  // Searches only the files of the customer's own accounts, so an ID from another customer's
  // account is refused just like one that doesn't exist.
  const file = accountsOf(customer, 'OPR')
    .flatMap(monthlyFilesOf)
    .find(({ id }) => id === fields.fileObjectID)
  if (!file) throw new Refusal('This statement was not found.')
  return [
    {
      fileName: file.name,
      fileData: writeStatement(customer, file.account, statementOf(file.account, file)),
    },
  ]
}

export const eStatements = {
  adapters: {
    StatementAccountsService: offerAccounts,
    PassbookService: showPassbook,
    PassbookFileService: writePassbook,
    StatementFilesService: listFiles,
    StatementFileService: sendFile,
  },
  optionalMembers: ['runningBalance'],
  stubs({ customer, ask }) {
    const account = customer.accounts[0]!
    // Written without leading zeros and split into text, as the fields of a search arrive. The 90
    // days stay well within LONGEST_PERIOD.
    const [toDay, toMonth, toYear] = dayjs().format('D M YYYY').split(' ')
    const [fromDay, fromMonth, fromYear] = dayjs().subtract(90, 'day').format('D M YYYY').split(' ')
    const search = { accountId: account.number, fromDay, fromMonth, fromYear, toDay, toMonth, toYear }
    for (const name of ['PassbookService', 'PassbookFileService', 'StatementFilesService'] as const) {
      ask(name, search)
    }
    // Needs an account whose first entry lies in an earlier month, as otherwise there is no file
    // to take. The first is the latest month.
    ask('StatementFileService', { fileObjectID: monthlyFilesOf(account)[0]!.id })
  },
} satisfies Feature
