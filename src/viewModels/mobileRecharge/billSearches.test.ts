/*
 * Checks the date limits that two searches share, one for raising a complaint and one for the
 * status of payments. Both are opened with the same records, after which their first days, their
 * longest period and their messages must agree. Neither is created anew between tests, so limits
 * told once stay in force.
 */
import dayjs from 'dayjs'
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'

// Set before any day is counted, so that `daysAgo` and the view models start from the same 11
// March 2025. Seven days ago is then 4 March at midnight.
vi.setSystemTime(new Date(2025, 2, 11, 10))
const { root, services } = await startedContext(['billComplaints'])
const { BBPSRaiseComplaint: complaint, transactionStatus: status } = root.mobileRecharge
const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()

const daysAgo = (days: number, hour = 0) => dayjs().subtract(days, 'day').startOf('day').hour(hour).toDate()

/** Opens both searches with the records of one offer. */
async function open(...responsesList: ResponseRecord[]): Promise<void> {
  // The complaint search asks for its records itself, while the other one is handed them.
  services.ActionProcessor.setEvent = () => Promise.resolve({ responsesList })
  await complaint.fetchTransactionPeriodList()
  status.initializeTxnStatusDropdowns({ responsesList })
}

const periods = { cocdList: [{ Content: 'D7', Value: 'Last 7 days' }] }

// The third row relies on the second: its lone 14 is ignored, and 7 and 90 are still in force.
it.each<[offer: ResponseRecord[], first: number, longest: number]>([
  [[periods], 30, 365],
  [[periods, { initialDate: '7', totalDays: '90' }], 7, 90],
  // What says only half leaves the days as they are.
  [[periods, { initialDate: '14' }], 7, 90],
])('begins with the days of %j, and searches no more than it allows', async (offer, first, longest) => {
  await open(...offer)
  for (const search of [complaint, status]) {
    message.mockClear()
    expect([search.TxnFromDate, search.TxnToDate]).toEqual([daysAgo(first), daysAgo(0)])
    const isAllowed = (from: Date, to: Date) => search.validateBBPSTxnHisDate(from, to)
    // Whole days are compared, not hours: from 20:00 back to 0:00 of the same day is allowed.
    expect([isAllowed(daysAgo(longest, 0), new Date()), isAllowed(daysAgo(0, 20), daysAgo(0, 0))]).toEqual([
      true,
      true,
    ])
    expect(isAllowed(daysAgo(longest + 1), new Date())).toBe(false)
    expect(isAllowed(new Date(), daysAgo(1))).toBe(false)
    expect(message.mock.calls.map(([, text]) => text)).toEqual([
      `Please choose a period of ${longest} days or less.`,
      'The first day must not be after the last one.',
    ])
  }
  expect([complaint.transactionPeriodList, status.bbpsTxnPeriodList]).toEqual(
    [periods, periods].map(({ cocdList }) => cocdList),
  )
})

it('searches by days or by a period, never by both', async () => {
  await open(periods)
  complaint.setTxnPeriodValues()
  complaint.transactionPeriod = 'D7'
  expect([complaint.SelectionType, complaint.TxnFromDate]).toEqual(['PERIOD', ''])
  // Choosing a period has emptied both dates, and empty dates must pass here.
  expect(complaint.validateBBPSTxnHisDate(complaint.TxnFromDate, complaint.TxnToDate)).toBe(true)
  complaint.setTxnDateValues()
  expect(complaint).toMatchObject({
    SelectionType: 'DATE',
    transactionPeriod: '',
    TxnFromDate: daysAgo(30),
    txnPeriodFlag: false,
  })
})

it('keeps what it has when the bank has no answer', async () => {
  await open(periods, { initialDate: '7', totalDays: '90' })
  services.ActionProcessor.setEvent = () => Promise.reject(new Error('No connection'))
  // The rejected request must be caught inside, or this await would fail the test.
  await complaint.fetchTransactionPeriodList()
  expect(complaint).toMatchObject({ transactionPeriodList: periods.cocdList, totalDays: '90' })
})
