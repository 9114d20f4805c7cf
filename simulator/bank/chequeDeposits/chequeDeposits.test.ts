import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { depositsOf, workOffDeposits } from './deposits'
import { chequeDeposits } from './feature'

const PNG = 'iVBORw0KGgo'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 0, 31, 23) }))
afterEach(() => void vi.useRealTimers())

function signedIn(userId: string, bank = new Bank()) {
  const customer = bank.customer(userId)
  const usual = {
    accountIndex: '1',
    currency: 'INR',
    amount: '500',
    frontImage: `${PNG}1`,
    backImage: `${PNG}2`,
  }
  const ask = askAs(bank, customer, chequeDeposits.adapters, usual)
  const deposit = (fields?: Fields) => {
    ask('ChequeDepositPreviewService', fields)
    ask('ChequeDepositSubmitService', { Mode: '123456' })
    ask('ChequeDepositSubmitService', { Mode: '123456' })
  }
  return { bank, customer, ask, deposit }
}

it('pays a cheque the day after, once, in rupees', () => {
  const { bank, customer, deposit } = signedIn('sparse')
  const senior = signedIn('senior', bank)
  const account = customer.accounts[1]!
  const { balance } = account
  const states = () => [customer, senior.customer].map(one => depositsOf(one).map(({ status }) => status))
  deposit({ currency: 'USD', amount: '10' })
  expect(() => deposit()).toThrow('sent this picture before')
  vi.advanceTimersByTime(60_000)
  senior.deposit({ accountIndex: '0' })
  workOffDeposits(bank)
  expect([states(), account.balance]).toEqual([[['Pending'], ['Pending']], balance])
  vi.setSystemTime(dayjs().add(2, 'hour').toDate())
  workOffDeposits(bank)
  workOffDeposits(bank)
  expect([states(), account.balance]).toEqual([[['Accepted'], ['Rejected']], balance + 83100n])
})

it('has shown on a statement what the sample deposits have brought', () => {
  const [accepted, rejected] = depositsOf(new Bank().customer('retail'))
  const { at, amount, account } = accepted!
  expect(account.entries).toContainEqual(
    expect.objectContaining({ amount, at: dayjs(at).add(1, 'day').hour(11).toDate() }),
  )
  expect([accepted!.status, rejected!.status]).toEqual(['Accepted', 'Rejected'])
})

it.each<[Fields, string]>([
  [{ accountIndex: '11' }, 'not found'],
  [{ amount: '0' }, 'an amount'],
  [{ amount: '5.005' }, 'an amount'],
  [{ currency: 'USD' }, 'an amount'],
  [{ backImage: '' }, 'both sides'],
  [{ frontImage: '<svg>' }, 'both sides'],
])('refuses %o', (fields, reason) => {
  const { ask } = signedIn('retail')
  expect(() => ask('ChequeDepositPreviewService', fields)).toThrow(reason)
})
