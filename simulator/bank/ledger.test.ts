/*
 * Two tests of how the bank catches up on days that passed unattended. Each builds a bank on 11
 * March 2025, moves the faked clock forward and sends one request without a session key. The bank
 * has to book all that fell due because of that request, so the statements and payments are read
 * only after it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Bank } from './Bank'
import type { Account } from './customers'
import { transfersOf, type Destination } from './transfers/transfers'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) }))
afterEach(() => vi.useRealTimers())

it('books what became due while nobody was there in the order of its days', () => {
  const bank = new Bank()
  vi.setSystemTime(new Date(2025, 3, 20, 10))
  bank.serve('AuthenticationService', { fields: {} }, '')
  const accounts = bank.customers.flatMap(customer => customer.accounts)
  // Each entry is compared with the one before it. Place 0 is falsy, which skips the first entry,
  // and equal times count as in order.
  const misplaced = accounts.flatMap(({ number, entries }) =>
    entries.flatMap(({ at, remarks }, place) =>
      place && at < entries[place - 1]!.at ? `${number}: ${remarks} of ${at.toISOString()}` : [],
    ),
  )
  expect(misplaced).toEqual([])
})

it('pays a transfer only with money that was there on its day', () => {
  const bank = new Bank()
  const payer = bank.customer('retail')
  const [from, other] = payer.accounts as [Account, Account]
  const transfers = transfersOf(bank)
  const to = { type: 'ABN', name: 'Ravi', accountNumber: '447100298', network: 'NFT' } as const
  const once = { frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule: 'NEXT' } as const
  const back: Destination = { type: 'SL', name: 'Household', accountNumber: from.number, account: from }
  transfers.scheduled = []
  const all = { payer, remarks: 'Seeds', amount: other.balance }
  transfers.schedule({ ...all, from: other, to: back }, { ...once, first: new Date(2025, 2, 13) })
  // This is exactly what the account would hold after the credit of 13 March. Paid in the order of
  // scheduling, the transfer would succeed; it fails only if 12 March is dealt with first.
  const amount = from.balance + other.balance
  transfers.schedule({ ...all, from, to, amount }, { ...once, first: new Date(2025, 2, 12) })
  vi.setSystemTime(new Date(2025, 2, 20, 10))
  bank.serve('AuthenticationService', { fields: {} }, '')
  expect(transfers.payments.filter(({ remarks }) => remarks === 'Seeds')).toMatchObject([
    { isCompleted: false, obstacle: 'There is not enough money in this account.' },
    { isCompleted: true },
  ])
})
