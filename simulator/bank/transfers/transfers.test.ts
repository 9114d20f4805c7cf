/*
 * Tests transfers through the adapters, from preview to authorisation to the balances and lists
 * that follow. Each test signs in to a new bank under a fixed clock and sends one standard order,
 * changing only the fields it is about. Moving the clock and calling catchUp stands for the
 * passing of days.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { transfers } from './feature'
import { transfersOf } from './transfers'

const NOW = { preview: 'BeneficiaryTransferPreviewService', submit: 'FundsTransferSubmitService' } as const
const REPEATING = {
  preview: 'BeneficiaryRecurringTransferPreviewService',
  submit: 'ScheduledTransferSubmitService',
} as const

// Months count from 0 here, so this is 28 December 2026, a Monday.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 11, 28) }))
afterEach(() => void vi.useRealTimers())

/** Meera, who pays Joseph at the same bank from her shop's account. It holds 9,075.20. */
function signedIn() {
  const bank = new Bank()
  // None of the sample transfers gets between.
  Object.assign(transfersOf(bank), { payments: [], scheduled: [] })
  const [meera, joseph] = [bank.customer('retail'), bank.customer('expired')]
  const order = {
    fromIndex: '2',
    toIndex: '0',
    networkId: 'WIB',
    currency: 'INR',
    amount: '4000',
  }
  const ask = askAs(bank, meera, transfers.adapters, { ...order, Mode: 'Txn@1234' })
  return { bank, ask, from: meera.accounts[2]!, to: joseph.accounts[0]! }
}

it('moves the money when the transfer is authorised, and only as the kind that was shown', () => {
  const { ask, from, to } = signedIn()
  ask(NOW.preview, { remarks: 'Rent' })
  // The refused submit must leave the preview open, since the right one succeeds below.
  expect(() => ask(REPEATING.submit)).toThrow('no longer open')
  expect(from.balance).toBe(907520n)
  // The amount sent with the submit is ignored: the 4,000 that was previewed leaves, and 9,075.20
  // becomes 5,075.20.
  ask(NOW.submit, { amount: '9000' })
  expect([from.balance, to.balance]).toEqual([507520n, 712000n])
  expect(to.entries.at(-1)).toMatchObject({ amount: 400000n, remarks: 'Transfer from Meera Pillai: Rent' })
})

it.each<[Fields, string]>([
  [{ amount: '9075.21' }, 'not enough'],
  [{ amount: 'NaN' }, 'an amount'],
  [{ amount: '-1' }, 'an amount'],
  [{ fromIndex: '' }, 'not found'],
  [{ toIndex: '3' }, 'not in your list'],
  [{ networkId: 'NFT' }, 'does not reach'],
])('refuses %o', (fields, reason) => {
  expect(() => signedIn().ask(NOW.preview, fields)).toThrow(reason)
})

// Each day is counted from the first, so the short February does not pull March back from the
// 31st. 31 January and 28 February 2027 are Sundays, and PREV moves them a day back. An order made
// on its own Sunday goes to the day after, as the day before is over.
it.each([
  ['for later', new Date(2026, 11, 28), '31-12-2026', '30-01-2027', '27-02-2027', '31-03-2027'],
  ['that begins today', new Date(2026, 11, 31), '31-12-2026', '30-01-2027', '27-02-2027', '31-03-2027'],
  [
    'that begins today, a Sunday',
    new Date(2027, 0, 31),
    '01-02-2027',
    '27-02-2027',
    '31-03-2027',
    '30-04-2027',
  ],
])('pays a monthly transfer %s on its days, around Sundays, as long as there is money', (_, now, ...days) => {
  vi.setSystemTime(now)
  const { bank, ask, from } = signedIn()
  const first = { date: '31', month: String(now.getMonth() + 1), year: String(now.getFullYear()) }
  ask(REPEATING.preview, { ...first, frequencyType: 'M', installments: '4', holidayCriteria: 'PREV' })
  ask(REPEATING.submit)
  // By the first of the third month after, three of the four days are past and the last is still
  // to come.
  vi.setSystemTime(new Date(now.getFullYear(), now.getMonth() + 3, 1))
  transfers.catchUp(bank)
  // Two payments of 4,000 leave 1,075.20 of 9,075.20, too little for the third.
  expect(from.balance).toBe(107520n)
  const [paid, paidNext, unpaid, next] = days
  expect(ask('MoveMoneyLandingService').slice(2)).toMatchObject([
    { scheduleList: [{ transDate: next }] },
    { completeTransferList: [{ txnDate: paidNext }, { txnDate: paid }] },
    { inCompleteTransferList: [{ txnDate: unpaid }] },
  ])
})
