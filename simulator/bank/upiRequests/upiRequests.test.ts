/*
 * Tests of asking for money over UPI and of answering such requests, run against a simulated bank
 * that is built anew for each case. One customer asks, a company with a director is asked, and
 * both speak to the bank through the adapters, as the app would. A submit depends on the check or
 * preview that went before it in the same session. Approvals wait in the bank until they are
 * carried out, so the tests change the state in between and then look at the payments, balances
 * and lists.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { TRANSACTION_PASSWORD } from '../proofs'
import { collectRequestsOf, enrolForUpi, paymentsOf, upiOf } from '../upi/upi'
import { upiRequests } from './feature'

// Just the date is faked, so real timers still run. Month 2 is March: the day is 11 March 2025,
// from which the expiry dates below are counted.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) }))
afterEach(() => vi.useRealTimers())

const WISH = {
  toIndex: '0',
  fromAddress: 'dairy@dravelin',
  amount: '1250.50',
  remarks: 'Milk',
  expiryDate: '2025-03-14T00:00:00.000Z',
}
/**
 * Fields that go along with whatever the dairy sends: how it authorises, and who has to approve.
 */
const PROOFS = { Mode: TRANSACTION_PASSWORD, ruleId: 'DIRECTOR', approvers: 'anita.rao' }

/** Nisha, and a dairy whose payments need a director. */
function open() {
  const bank = new Bank()
  const [nisha, dairy] = [bank.customer('everything'), bank.customer('company')]
  enrolForUpi(bank, dairy, 'dairy@dravelin')
  const { adapters } = upiRequests
  const [asNisha, asDairy] = [askAs(bank, nisha, adapters, WISH), askAs(bank, dairy, adapters, PROOFS)]
  // Asks the bank anew at each call, so it shows the list as it stands at that moment.
  const listed = () => (asDairy('UPIRequestsService')[0] as { reqList: Fields[] }).reqList
  return { bank, nisha, dairy, asNisha, asDairy, listed }
}

// Each row replaces or adds one field of the wish above. 10 March is yesterday, 26 April is 46
// days ahead, and 31 April doesn't exist.
it.each<[Fields, string]>([
  [{ vpaId: 'dairy@dravelin' }, 'one of your UPI addresses'],
  [{ fromAddress: 'nobody@dravelin' }, 'Nobody can be reached'],
  [{ fromAddress: 'nisha@dravelin' }, 'your own'],
  [{ payeeIndex: '0' }, 'not in your list any more'],
  [{ amount: '0.00' }, 'enter an amount'],
  [{ amount: '-5' }, 'enter an amount'],
  [{ remarks: ' ' }, 'what the money is for'],
  [{ expiryDate: '2025-03-10' }, 'within the next 45 days'],
  [{ expiryDate: '2025-04-26' }, 'within the next 45 days'],
  [{ expiryDate: '2025-04-31' }, 'valid date'],
])('asks nobody for money with %o', (fields, reason) => {
  const { bank, asNisha } = open()
  // A new bank already holds some requests, so the count is compared with this one and not with
  // zero.
  const before = collectRequestsOf(bank).length
  expect(() => asNisha('UPICollectSubmitService', fields)).toThrow(reason)
  expect(collectRequestsOf(bank).length).toBe(before)
})

it('asks once when the same is sent again, until the latest day, and once more after an answer', () => {
  const { bank, asNisha, listed } = open()
  // 20 days are left in March and 25 follow in April: exactly the 45 days allowed.
  const latest = { expiryDate: '2025-04-25' }
  // The second time the reply was lost.
  const told = Array.from('ab', () => asNisha('UPICollectSubmitService', latest)[0]!.SuccessMsg)
  expect(told).toEqual(Array.from('ab', () => expect.stringContaining('You have asked')))
  // The order matters: a submit straight after the first gets the same kind of reply, but once a
  // check has come in between, the same wish is refused.
  expect(() => asNisha('UPICollectCheckService', latest)).toThrow('have already asked')
  expect(() => asNisha('UPICollectSubmitService', latest)).toThrow('have already asked')
  // An array has to match in length too, so this also proves that two submits left one request.
  expect(listed()).toMatchObject([{ payeeVPA: 'nisha@dravelin', amount: '1250.50 INR', remarks: 'Milk' }])
  // The newest request stands last. Its answer takes it off the list and lets the same wish be
  // sent again.
  collectRequestsOf(bank).at(-1)!.answer = 'rejected'
  asNisha('UPICollectSubmitService', latest)
  expect(listed()).toHaveLength(1)
})

it('pays a request when the company’s director approves it, and under the request’s own numbers', () => {
  const { bank, dairy, asNisha, asDairy, listed } = open()
  asNisha('UPICollectSubmitService')
  const [{ reqIndex, refId, txnId }] = listed() as [Fields]
  // The second time by mistake: the request is still in the list.
  for (const _ of 'ab') {
    asDairy('UPIRequestApprovePreviewService', { reqIndex })
    expect(asDairy('UPIRequestApproveSubmitService')[0]!.SuccessMsg).toContain('Waits for approval')
  }
  // Both approvals still wait, so no payment has the number of the request yet.
  expect(paymentsOf(bank).some(({ id }) => id === txnId)).toBe(false)
  const before = dairy.accounts[0]!.balance
  // The first approval pays and the second one throws, which is why the payment is looked up after
  // the error.
  expect(() => approveAll(bank)).toThrow('already paid')
  // Amounts are in hundredths of a rupee: 1250.50 becomes 125050n, and it leaves the account once.
  expect(paymentsOf(bank).at(-1)).toMatchObject({ id: txnId, isAskedFor: true, amount: 125050n })
  expect(dairy.accounts[0]!.balance).toBe(before - 125050n)
  expect(listed()).toEqual([])
  expect(() => asDairy('UPIRequestApprovePreviewService', { reqIndex, refId })).toThrow('already paid')
})

it('counts the requests anew, and still pays the one that is meant', () => {
  const { bank, nisha } = open()
  const ask = askAs(bank, nisha, upiRequests.adapters)
  const [lakshmi] = (ask('UPIRequestsService')[0] as { reqList: Fields[] }).reqList
  const [first] = collectRequestsOf(bank)
  // The copy goes to the same customer, with 9000.00 to pay, and takes the place that the listed
  // request had.
  collectRequestsOf(bank).push({ ...first!, id: 'N', reference: 'N', amount: 900000n })
  const { reqIndex, refId } = lakshmi!
  expect(ask('UPIRequestApprovePreviewService', { reqIndex, refId })).toMatchObject([
    { amount: '250.00 INR' },
  ])
  // Without the reference the place alone decides, and there the new request stands now.
  expect(ask('UPIRequestApprovePreviewService', { reqIndex })).toMatchObject([{ amount: '9000.00 INR' }])
})

it('pays once when a customer answers on two phones', () => {
  const { bank, nisha } = open()
  const { reference: refId } = collectRequestsOf(bank)[0]!
  const answer = { refId, Mode: TRANSACTION_PASSWORD }
  // Two sessions of one customer. Both get as far as the preview before either of them pays.
  const [one, other] = [1, 2].map(() => askAs(bank, nisha, upiRequests.adapters, answer))
  const before = nisha.accounts[0]!.balance
  for (const ask of [one!, other!]) ask('UPIRequestApprovePreviewService')
  const paid = one!('UPIRequestApproveSubmitService')
  // Sending it again in the session that paid brings the same reply, whereas the other session is
  // refused.
  expect(one!('UPIRequestApproveSubmitService')).toEqual(paid)
  expect(() => other!('UPIRequestApproveSubmitService')).toThrow('already paid')
  expect(() => other!('UPIRequestRejectPreviewService')).toThrow('already paid')
  expect(nisha.accounts[0]!.balance).toBe(before - 64000n)
})

// Each row changes the bank after the dairy has begun to answer. Four days on it is 15 March, one
// day past the expiry date.
it.each<[why: string, happens: (opened: ReturnType<typeof open>) => void, reason: string]>([
  ['expired', () => vi.setSystemTime(dayjs().add(4, 'day').toDate()), 'expired on 14-03-2025'],
  ['answered', ({ bank }) => (collectRequestsOf(bank).at(-1)!.answer = 'rejected'), 'already rejected'],
  ['to a lost address', ({ dairy }) => (upiOf(dairy).addresses = []), 'no longer have'],
  ['of who has left', ({ nisha }) => (upiOf(nisha).addresses = []), "can't be paid"],
  ['of who is blocked', ({ nisha }) => (upiOf(nisha).isBlocked = true), "can't be paid"],
])(
  'neither lists nor pays a request that is %s, also when that happens while approvers take their time',
  (...row) => {
    const [, happens, reason] = row
    const opened = open()
    const { bank, asNisha, asDairy, listed } = opened
    asNisha('UPICollectSubmitService')
    const [{ reqIndex, refId }] = listed() as [Fields]
    const payments = paymentsOf(bank).length
    asDairy('UPIRequestApprovePreviewService', { reqIndex })
    asDairy('UPIRequestApproveSubmitService')
    // Now an approval waits in the bank and a rejection waits in the session, so both have to look
    // at the request again when they are carried out.
    asDairy('UPIRequestRejectPreviewService', { reqIndex })
    happens(opened)
    expect(() => approveAll(bank)).toThrow(reason)
    expect(() => asDairy('UPIRequestRejectSubmitService')).toThrow(reason)
    for (const adapter of ['UPIRequestCheckService', 'UPIRequestApprovePreviewService'] as const) {
      expect(() => asDairy(adapter, { reqIndex, refId })).toThrow(reason)
    }
    // The count from before the approval shows that none of the failed attempts paid.
    expect([listed(), paymentsOf(bank).length]).toEqual([[], payments])
  },
)
