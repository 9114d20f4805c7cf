/*
 * Checks the two ends of the deposit request screens: what is emptied and judged before the bank
 * is asked, and how a chosen request reaches the details and the printed document. The tests share
 * one `services`, made anew before each with a list of one request, so that a test can tell a list
 * that was emptied from one that was kept. The dialog and the native PDF call are replaced by
 * mocks, whose calls are then counted or read.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import * as native from '@/plugins/native'
import { startedContext } from '@tests/fixtures/context'

let services: RootScope['services']
const told = vi.fn()

beforeEach(async () => {
  const context = await startedContext(['depositRequests'])
  vi.spyOn(context.page, 'setEvent').mockReturnValue()
  // `mockClear` returns the mock itself, so this line also sets the count of dialogs back to zero
  // for each case.
  vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockImplementation(told.mockClear())
  services = context.root.services
  services.fdTrackStatusList({ responsesList: [{ fdAccountList: [{ FTXN_ID: 'A' }] }] })
})

/**
 * Months count from zero, so 2 is March.
 */
const day = (date: number) => new Date(2025, 2, date, 12)

it.each<[from: Date | string, to: Date | string, isAsked: boolean]>([
  [day(5), day(5), true],
  [day(5), day(4), false],
  ['null', day(4), true],
  ['', '', true],
])('asks for the requests from %s to %s: %s', (from, to, isAsked) => {
  Object.assign(services, { upiTranHisFromDate: from, upiTranHisToDate: to })
  expect(services.beginDepositInquiry('2')).toBe(isAsked)
  expect(told).toHaveBeenCalledTimes(isAsked ? 0 : 1)
  // Request "A" is gone even where the period was refused: the list is emptied before the dates
  // are judged.
  expect(services).toMatchObject({ callModeForFdRd: '2', fdAccountList: [] })
})

it('keeps the list on the way back from the details', () => {
  services.fdTrackStatusList({ responsesList: [{}] })
  expect(services.fdAccountList).toMatchObject([{ FTXN_ID: 'A' }])
})

it.each([
  ['PEN', 'Pending', 'PENDING'],
  ['CLO', 'Opened', 'SUCCESS'],
  ['FAL', 'Rejected', 'FAILED'],
  ['ABC', 'ABC', 'ABC'],
])('says of the state %s "%s", and "%s" in the document', (state, shown, printed) => {
  const print = vi.spyOn(native, 'Html2pdf').mockReturnValue()
  services.accShowBottomSheetForFDStatusInquiry({
    FTXN_ID: 'F1',
    FORM_REQ_STATE: state,
    REQUEST_DATE: '11-03-2025',
    maturityDate: '11-03-2026 00:00:00',
  })
  expect(services.accMoreDetails).toMatchObject({
    reqDate: '11-03-2025',
    acctOpenDate: '',
    acctMatDate: '11-03-2026',
  })
  expect(services.depositRequestState(state)).toBe(shown)
  services.convertPDFDownloadForFD()
  const { textContent } = new DOMParser().parseFromString(print.mock.lastCall![0], 'text/html').body
  // `textContent` puts nothing between two elements, which is why the state and "Transaction ID"
  // run together below.
  const printout = textContent.replace(/\s+/g, ' ')
  expect(printout).toContain(`Request Status : ${printed}Transaction ID : F1`)
  expect(printout).toContain('Maturity Date11-03-2026')
})
