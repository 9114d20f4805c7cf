/*
 * Runs the complaint and payment-search adapters against a bank in memory, without a server, under
 * a stopped clock. Each test gets a new bank whose customer already has payments over the network.
 * An answer to a complaint needs two steps, moving the clock on and then letting the bank work off
 * its requests.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { networkPaymentsOf } from '../billNetwork/bills'
import { workOffRequests } from '../requests/requests'
import { billComplaints } from './feature'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10) }))
afterEach(() => void vi.useRealTimers())

/**
 * The complaint holds the default fields of each call, so a test names only what differs, such as
 * another reason.
 */
function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const payments = networkPaymentsOf(customer)
  const complaint = { referenceId: payments.at(-1)!.requestId, reason: 'R1', description: 'They have called' }
  return { bank, payments, ask: askAs(bank, customer, billComplaints.adapters, complaint) }
}

it('takes one complaint about a payment at a time, and answers it the day after', () => {
  const { bank, payments, ask } = signedIn()
  const first = ask('BillComplaintSubmitService')
  expect(ask('BillComplaintSubmitService')).toEqual(first)
  expect(() => ask('BillComplaintSubmitService', { reason: 'R2' })).toThrow('already')
  expect(() => ask('BillComplaintReasonsService')).toThrow('already')
  // A complaint about another payment isn't held up by the open one.
  ask('BillComplaintSubmitService', { referenceId: payments[0]!.requestId })

  const listed = () =>
    (ask('BillComplaintListService') as [{ bbpsComplaintList: Record<string, string>[] }])[0]
      .bbpsComplaintList
  // The latest comes first, so the skipped entry is the complaint about payments[0] and the second
  // is the original one. Nothing may follow: the repeated call has filed no third.
  const [, { complaintId } = {}, ...others] = listed()
  expect(others).toEqual([])
  const track = () => ask('BillComplaintStatusService', { complaintId })[0]
  expect(track()).toMatchObject({
    COMPLAINT_STATUS: 'Pending',
    DISPOSITION: expect.stringContaining('not paid'),
  })

  vi.setSystemTime(dayjs().add(1, 'day').toDate())
  workOffRequests(bank)
  expect(track()).toMatchObject({
    COMPLAINT_STATUS: 'Completed',
    REMARKS: expect.stringContaining(payments.at(-1)!.requestId),
  })
  // Once answered, a complaint no longer blocks its payment, so the same words now open a new one
  // with another number.
  expect(ask('BillComplaintSubmitService')).not.toEqual(first)
})

// Each case spoils one field of a good complaint, and the empty list shows that nothing was filed.
// 101 characters is one too many.
it.each<[refused: Fields, reason: string]>([
  [{ referenceId: 'NBP1' }, 'no payment'],
  [{ reason: 'R9' }, 'what is wrong'],
  [{ description: ' ' }, 'what has happened'],
  [{ description: 'x'.repeat(101) }, '100 characters'],
])('refuses a complaint with %j', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('BillComplaintSubmitService', fields)).toThrow(reason)
  expect(ask('BillComplaintListService')).toEqual([{ bbpsComplaintList: [] }])
})

it('finds payments by their days or by a period, and refuses others', () => {
  const { payments, ask } = signedIn()
  const found = (fields: Fields) =>
    (ask('BillPaymentSearchService', fields) as [{ vpaTxnList: Record<string, string>[] }])[0].vpaTxnList
  expect(found({ searchBy: 'TXN_PERIOD', period: 'D365' }).map(({ requestId }) => requestId)).toEqual(
    payments.map(({ requestId }) => requestId).reverse(),
  )
  const { at } = payments.at(-1)!
  const fromDate = `${dayjs(at).format('YYYY-MM-DD')}T00:00:00.000Z`
  // The pattern has one entry, so exactly one payment may be found from that day on.
  expect(found({ searchBy: '0', fromDate })).toMatchObject([{ txnStatus: 'Confirmed by the biller' }])
  expect(() => found({ searchBy: '0' })).toThrow('first day')
  // Two years earlier is well beyond the 365 days that a search may reach back.
  expect(() => found({ searchBy: '0', fromDate: fromDate.replace('2025', '2023') })).toThrow('365 days')
  expect(() => found({ searchBy: 'TXN_PERIOD', period: 'D1' })).toThrow('of the list')
})
