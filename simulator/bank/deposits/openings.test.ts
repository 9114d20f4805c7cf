/*
 * Checks the opening of deposits through the same adapters that the app's services use, from the
 * form to the booked deposit. The tables try values just inside and just outside the limits, and
 * the last two tests follow a company's deposit through refusal and approval. Each test makes a
 * bank of its own, so no balance or request carries over.
 */
import { afterEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { approveAll, reject, waitingFor } from '../approvals/waiting'
import { Bank } from '../Bank'
import { requestsOf, workOffRequests } from '../requests/requests'
import { contractOf } from '../accounts/contracts'
import { depositRequestsOf } from './deposits'
import { deposits } from './feature'

// One test fakes the clock. Resetting it here works even when that test fails halfway.
afterEach(() => void vi.useRealTimers())

const COMMON = {
  amount: '5000',
  currency: 'INR',
  years: '1',
  months: '0',
  days: '0',
  debitAccount: '501004471926',
  retainNominee: 'Yes',
}
const NORMAL = {
  ...COMMON,
  depositType: 'Normal',
  customerType: 'General',
  maturityInstruction: 'Renew',
  interestOption: 'Income',
  interestFrequency: 'Monthly',
}
/**
 * Built on the normal form, so each field that a tax saver doesn't allow has to be replaced: it
 * can't be renewed, nor pay interest monthly.
 */
const TAX_SAVER = {
  ...NORMAL,
  years: '5',
  depositType: 'Tax Saver',
  maturityInstruction: 'Redeem',
  interestOption: 'Maturity',
  interestFrequency: '',
}
const RECURRING = { ...COMMON, depositScheme: 'RDMBK', scheduleInstalments: 'Yes', paymentDay: '31' }

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  // Emptied in place, since the bank keeps this very array. Afterwards the first request is the
  // one that the test has made.
  depositRequestsOf(customer).length = 0
  const ask = askAs(bank, customer, deposits.adapters)
  return { bank, customer, ask }
}

it.each<[Fields, string]>([
  [{ ...NORMAL, amount: '0' }, 'enter an amount'],
  [{ ...NORMAL, amount: '1,000.00' }, 'enter an amount'],
  [{ ...NORMAL, amount: '48250.76' }, 'not enough money'],
  [{ ...NORMAL, debitAccount: '501004471927' }, 'one of your accounts'],
  [{ ...NORMAL, years: '0', days: '5' }, 'at least 6 days'],
  [{ ...NORMAL, years: '15', months: '11', days: '31' }, 'at most 15 years'],
  [{ ...NORMAL, years: '-1' }, 'how long'],
  [{ ...NORMAL, maturityInstruction: '' }, 'at maturity'],
  [{ ...NORMAL, interestOption: 'Maturity', interestFrequency: '' }, 'how interest is paid'],
  [{ ...NORMAL, customerType: 'Staff' }, 'staff'],
  [{ ...TAX_SAVER, years: '4' }, 'five years'],
  [{ ...TAX_SAVER, maturityInstruction: 'Renew' }, 'at maturity'],
])('opens no fixed deposit of %o', (fields, reason) => {
  // The preview itself refuses, so no submit is needed. Only a part of the message has to match.
  expect(() => signedIn().ask('FixedDepositPreviewService', fields)).toThrow(reason)
})

// 11 and 121 months lie one month outside the range, and 49.99 one paisa below the least
// instalment.
it.each<[Fields, string]>([
  [{ ...RECURRING, years: '0', months: '11' }, 'one to ten years'],
  [{ ...RECURRING, years: '10', months: '1' }, 'one to ten years'],
  [{ ...RECURRING, amount: '49.99' }, 'at least INR 50.00'],
  [{ ...RECURRING, paymentDay: '32' }, 'choose the day'],
  [{ ...RECURRING, depositScheme: 'RDSTF' }, 'staff'],
])('opens no recurring deposit of %o', (fields, reason) => {
  expect(() => signedIn().ask('RecurringDepositPreviewService', fields)).toThrow(reason)
})

// The shortest and the longest run, a tenure with an empty part that counts as zero, and a tax
// saver of exactly 60 months.
it.each([
  { ...NORMAL, years: '0', days: '6' },
  { ...NORMAL, years: '15', months: '11', days: '30' },
  { ...NORMAL, years: '', months: '12' },
  TAX_SAVER,
])('opens a fixed deposit at the limits', fields => {
  const { ask, customer } = signedIn()
  ask('FixedDepositPreviewService', fields)
  ask('FixedDepositSubmitService', { Mode: 'Txn@1234' })
  // 5000 rupees are 500000 paise. The deposit begins today, so there is no interest in it yet.
  expect(depositRequestsOf(customer)).toMatchObject([{ state: 'CLO', deposit: { balance: 500000n } }])
})

it('lets a company follow what its approvers reject, and books nothing', () => {
  const { bank, customer, ask } = signedIn('company')
  const [from] = customer.accounts
  const before = from!.balance
  ask('FixedDepositPreviewService', { ...NORMAL, debitAccount: from!.number })
  ask('FixedDepositSubmitService', { Mode: 'Txn@1234', ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  // Dated far back before the requests are worked off: age alone must not complete one that waits
  // for approvers.
  requestsOf(customer)[0]!.at = new Date(2020, 0)
  workOffRequests(bank)
  // The deposit's own state and the status in the general list are two records, which have to
  // change together.
  expect([depositRequestsOf(customer)[0]!.state, requestsOf(customer)[0]!.status]).toEqual(['PEN', 'Pending'])
  const anita = bank.customer('anita.rao')
  reject(waitingFor(bank, anita)[0]!, anita, 'Not now')
  expect([depositRequestsOf(customer)[0]!.state, requestsOf(customer)[0]!.status]).toEqual([
    'FAL',
    'Rejected',
  ])
  // The preview only checks the funds. Money moves in openDeposit, which a rejection never
  // reaches.
  expect(from!.balance).toBe(before)
})

it('begins a company’s deposit on the day on which its approvers let it', () => {
  // Only the date is faked, so real timers go on running.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { bank, customer, ask } = signedIn('company')
  ask('FixedDepositPreviewService', { ...NORMAL, debitAccount: customer.accounts[0]!.number })
  ask('FixedDepositSubmitService', { Mode: 'Txn@1234', ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  // The start of a day, because the terms begin at today() and are compared to the millisecond.
  const later = dayjs().add(3, 'day').startOf('day').toDate()
  vi.setSystemTime(later)
  approveAll(bank)
  const { deposit, terms } = depositRequestsOf(customer)[0]!
  // The preview had noted its own day as the start. Approval replaces it in the request as well as
  // in the contract.
  expect([terms.start, contractOf(deposit!).terms!.start]).toEqual([later, later])
})
