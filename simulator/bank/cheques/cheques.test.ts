import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { firstOf } from '../../../src/utils/connection/blanks'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { paise } from '../money'
import { issueBook, presentCheque, statusOf } from './cheques'
import { cheques } from './feature'

const single = { ChequeTypeSelection: 'Single', CHEQUE_NUMBER: '420' }
const series = { ChequeTypeSelection: 'Series', ChequeNoFrom: '420', ChequeNoTo: '422' }

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const account = customer.accounts[0]!
  const ask = askAs(bank, customer, cheques.adapters, { accountIndex: '0', REASON_CODE: 'LOST', ...single })
  return { bank, account, ask }
}

it('never pays a stopped cheque', () => {
  const { account, ask } = signedIn()
  ask('ChequeStopPreviewService', series)
  ask('ChequeStopSubmitService', { Mode: 'Txn@1234' })
  const before = account.balance
  const states = ['000422', '000423'].map(one => presentCheque(account, one, paise('10'), 'Nila Agro'))
  expect([...states, account.balance]).toEqual(['Stopped', 'Paid', before - paise('10')])
})

it.each<[Fields, string]>([
  [{ CHEQUE_NUMBER: '000417' }, '000417 has been paid'],
  [{ CHEQUE_NUMBER: '418' }, 'sent back'],
  [{ ...series, ChequeNoFrom: '419' }, '000419 is stopped already'],
  [{ ...series, ChequeNoTo: '442' }, 'not from a cheque book'],
  [{ ...series, ChequeNoTo: '419' }, 'must be higher'],
  [{ ...series, ChequeNoTo: ' ' }, 'number of the last cheque'],
  [{ accountIndex: '2' }, 'not from a cheque book'],
  [{ accountIndex: '9' }, 'not found'],
  [{ REASON_CODE: '' }, 'a reason'],
])('refuses to stop %o', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('ChequeStopPreviewService', fields)).toThrow(reason)
})

it('lists the books that were issued in a period, the latest first', () => {
  const { account, ask } = signedIn()
  issueBook(account, 10)
  const list = (period: Fields) => {
    const books = ask('ChequeBookListService', { accountNumber: account.number, ...period })
    return firstOf(books, { chequeBookList: [{ chequeStartingNumber: '' }] }).chequeBookList.map(
      one => one.chequeStartingNumber,
    )
  }
  expect(list({})).toEqual(['000442', '000417'])
  expect(list({ fromDate: '03-11-2025', toDate: '03-11-2025' })).toEqual(['000442'])
  expect(list({ toDate: '03-10-2025' })).toEqual(['000417'])
})

it('stops nothing when a cheque has come in before a company’s approvers agree', () => {
  const { bank, account, ask } = signedIn('company')
  const numbers = ['104530', '104531']
  ask('ChequeStopPreviewService', { ...series, ChequeNoFrom: numbers[0], ChequeNoTo: numbers[1] })
  ask('ChequeStopSubmitService', { Mode: 'Txn@1234', ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  presentCheque(account, numbers[1]!, paise('10'), 'Cattle feed')
  expect(() => approveAll(bank)).toThrow('104531 has been paid')
  expect(numbers.map(number => statusOf(account, number))).toEqual(['Unused', 'Paid'])
})
