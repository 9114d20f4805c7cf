/*
 * Checks the history and the complaints through their adapters, against a new bank in each test.
 * The clock is faked, since sample dates, periods and the working off of requests depend on it.
 * Requests are settled by moving the clock on a day and then running the work by hand.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { accountName } from '../ledger'
import { workOffRequests } from '../requests/requests'
import { enrolForUpi, partyAt, payByUpi, paymentsWith, upiOf } from '../upi/upi'
import { upiHistory } from './feature'

// Months count from 0, so this is 11 March 2025 at 10:00. It must be set before a bank is built,
// because the samples are dated back from today.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10) }))
afterEach(() => void vi.useRealTimers())

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('everything')
  const payments = paymentsWith(bank, customer)
  const failed = payments.find(({ status }) => status === 'Failed')!
  // These fields go with each call of ask unless a test overrides them, so a test names just what
  // differs.
  const usual = { txnId: failed.id, remarks: 'It has not come' }
  const ask = askAs(bank, customer, upiHistory.adapters, usual)
  // Each of these replies is one record with a single list in it, so its first value is the rows,
  // whatever the list is called.
  const rows = (adapter: 'UPIHistoryService' | 'UPIComplaintsService', fields?: Fields) =>
    Object.values(ask(adapter, fields)[0]!)[0] as Record<string, string>[]
  return { bank, customer, payments, failed, ask, rows }
}

/**
 * The clock has to move before the work is done, as requests filed today are still pending.
 */
const nextMorning = (bank: Bank) => {
  vi.setSystemTime(dayjs().add(1, 'day').toDate())
  workOffRequests(bank)
}

it('keeps sample payments that are all on the statement', () => {
  const { customer, payments } = signedIn()
  const { entries } = customer.accounts[0]!
  expect(payments.length).toBeGreaterThan(5)
  for (const { at, amount, payer } of payments) {
    // Turns the unsigned amount back into the signed one of the statement: money paid out is
    // negative there.
    const booked = payer.holder === customer ? -amount : amount
    // The times are compared by identity, which holds because a sample payment keeps the very Date
    // object of its statement line.
    expect(entries.filter(entry => entry.at === at && entry.amount === booked)).toHaveLength(1)
  }
})

it('finds the payments of a period, and tells each side how it went and nothing of the other account', () => {
  const { bank, customer, rows } = signedIn()
  const meera = bank.customer('retail')
  const [account] = meera.accounts
  const from = enrolForUpi(bank, meera, 'meera@dravelin')
  payByUpi(bank, {
    customer: meera,
    from,
    to: partyAt(bank, 'nisha@dravelin'),
    amount: 25000n,
    remarks: 'Eggs',
  })

  // The period starts on the faked day, which leaves out the older samples. The expected array has
  // one row, so a further payment would fail the match.
  const today = { fromDate: '2025-03-11T00:00:00.000Z' }
  // 25000 paise were paid above, which is shown as 250.00 INR.
  const common = { vpaTxnIndex: '0', amount: '250.00 INR', dateTime: '11-03-2025 10:00' }
  expect(rows('UPIHistoryService', today)).toMatchObject([
    {
      ...common,
      txnType: 'Money received',
      payerAccountNo: `XXXX${account!.number.slice(-4)}`,
      payeeAccountNo: accountName(customer.accounts[0]!),
    },
  ])
  const [sent] = askAs(bank, meera, upiHistory.adapters)('UPIHistoryService', today)
  expect(sent).toMatchObject({
    vpaTxnList: [{ ...common, txnType: 'Money sent', payerAccountNo: accountName(account!) }],
  })
  // A period that ends on 10 March but starts on 11 March is refused.
  expect(() => rows('UPIHistoryService', { ...today, toDate: '2025-03-10T00:00:00.000Z' })).toThrow(
    'must not end',
  )
})

it('takes one complaint about a payment at a time, and pays back once what has not arrived', () => {
  const { bank, customer, failed, ask, rows } = signedIn()
  const [account] = customer.accounts
  const before = account!.balance
  const first = ask('UPIDisputeService')
  // The same remarks again give the same number, while other remarks are refused as long as the
  // complaint is pending.
  expect(ask('UPIDisputeService')).toEqual(first)
  expect(() => ask('UPIDisputeService', { remarks: 'Something else' })).toThrow('already')
  const [{ complaintId } = {}, ...others] = rows('UPIComplaintsService')
  expect(others).toEqual([])
  const answer = () => ask('UPIComplaintAnswerService', { complaintId })[0]
  expect(answer()).toMatchObject({ upiResponseToCustomer: expect.stringContaining('An officer') })

  nextMorning(bank)
  expect(answer()).toMatchObject({
    upiResponseToCustomer: expect.stringContaining('back into your account'),
    upiComplaintComments: expect.stringContaining(failed.id),
  })
  expect([failed.status, account!.balance]).toEqual(['Returned', before + failed.amount])

  // The first complaint is completed by now, so this one is filed anew and has its own number.
  // Settling it must not pay a second time, which the unchanged balance below shows.
  expect(ask('UPIDisputeService')).not.toEqual(first)
  nextMorning(bank)
  expect(rows('UPIComplaintsService').map(({ status }) => status)).toEqual(['Completed', 'Completed'])
  expect(account!.balance).toBe(before + failed.amount)
})

it.each<[refused: Fields, reason: string]>([
  [{ txnId: 'DRB1' }, 'not found'],
  [{ remarks: ' ' }, 'what is wrong'],
  [{ remarks: 'x'.repeat(33) }, '32 characters'],
])('refuses a complaint with %j', (fields, reason) => {
  const { ask, rows } = signedIn()
  expect(() => ask('UPIDisputeService', fields)).toThrow(reason)
  // A refusal must come before anything is filed, so the list stays empty.
  expect(rows('UPIComplaintsService')).toEqual([])
})

it('tells nothing of a payment or a complaint to anybody else, nor to who has blocked UPI', () => {
  const { bank, customer, failed, ask, rows } = signedIn()
  ask('UPIDisputeService')
  const [{ complaintId } = {}] = rows('UPIComplaintsService')
  const meera = bank.customer('retail')
  // Without registration the calls below could be refused for that reason instead of for whose
  // payment it is.
  upiOf(meera).isRegistered = true
  const askAsMeera = askAs(bank, meera, upiHistory.adapters)
  expect(() => askAsMeera('UPIPaymentStateService', { txnId: failed.id })).toThrow('not found')
  expect(() => askAsMeera('UPIComplaintAnswerService', { complaintId })).toThrow('no complaint')
  upiOf(customer).isBlocked = true
  expect(() => rows('UPIHistoryService')).toThrow('blocked')
})
