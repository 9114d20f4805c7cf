/*
 * Takes the search for service requests through its steps: `initForm` offers the choices,
 * `searchClick` checks them and fills in the missing dates, and the getters and `displayMessage`
 * turn the outcome into what is sent and shown. The clock stands still, as default periods are
 * counted back from today. The last test covers the flags that keep a form or a list for one
 * return.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ServiceRequestStatusModel } from './serviceRequestStatusModel'

let model: ServiceRequestStatusModel
let told: () => string | undefined

beforeEach(async () => {
  // Today is 11 March 2025. Only `Date` is replaced, so real timers still run while the context
  // starts.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) })
  const { root, services } = await startedContext(['requestStatus'])
  const dialog = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  told = () => dialog.mock.lastCall?.[1]
  model = root.services.serviceRequestStatusModel
  model.initForm([{ status: [{ content: 'Waiting', value: 'P' }], defaultDateRangeForSearch: '30' }])
  // Vitest runs a function returned from `beforeEach` after the test, which gives the real clock
  // back.
  return () => vi.useRealTimers()
})

const day = (month: number, date: number) => new Date(2025, month - 1, date)
const WRONG_ID = expect.stringContaining('not a reference number')
const REVERSED = expect.stringContaining('must not be after')

describe('a search', () => {
  // Zeros followed by a letter or by nothing are refused, as are a hyphen and an eleventh
  // character. In the last row each date is valid, but their order is not.
  it.each<[given: object, message: unknown]>([
    [{ referenceID: '0' }, WRONG_ID],
    [{ referenceID: '00A1' }, WRONG_ID],
    [{ referenceID: 'A-1' }, WRONG_ID],
    [{ referenceID: 'A1234567890' }, WRONG_ID],
    [{ fromDate: day(3, 2), toDate: day(3, 1) }, REVERSED],
  ])('by %j is refused, and the form stays', (given, message) => {
    Object.assign(model, given)
    expect(model.searchClick()).toBe(false)
    // `given` is spread last, so its own `fromDate` replaces the empty one. The other rows show
    // that a refused search fills in no date.
    expect(model).toMatchObject({ validationError: true, fromDate: '', ...given })
    expect(told()).toEqual(message)
  })

  // An empty reference means none was named. "0123456789" passes because a digit follows its zero.
  it.each(['', 'A0', '0123456789', 'dsr1'])('takes the reference "%s"', referenceID => {
    model.referenceID = referenceID
    expect([model.searchClick(), model.validationError, told()]).toEqual([true, false, undefined])
  })

  // 12 March is tomorrow. No dialog is checked here, as the date's own field reports it.
  it('fills in no date while another is still to come', () => {
    model.toDate = day(3, 12)
    model.searchClick()
    expect(model).toMatchObject({ validationError: true, fromDate: '' })
  })

  // 30 days before 11 March is 9 February; with an end on 5 March it is 3 February. The text
  // "null" is no `Date` and counts as missing. Beside a reference, only dates the customer chose
  // are sent.
  it.each<[given: object, sent: [string, string]]>([
    [{}, ['02-09-2025', '03-11-2025']],
    [{ fromDate: 'null', toDate: day(3, 5) }, ['02-03-2025', '03-05-2025']],
    [{ fromDate: day(1, 2) }, ['01-02-2025', '03-11-2025']],
    [{ referenceID: 'DSR1' }, ['', '']],
    [{ referenceID: 'DSR1', toDate: day(3, 5) }, ['', '03-05-2025']],
  ])('by %j asks for the days %j', (given, sent) => {
    Object.assign(model, given)
    model.searchClick()
    expect([model.displayFromDate, model.displayToDate]).toEqual(sent)
  })

  it('covers the days that the bank names, also where it offers no status', () => {
    model.resetServiceRequestStatusSearchForm()
    model.initForm([{ defaultDateRangeForSearch: '7' }])
    model.searchClick()
    expect(model.displayFromDate).toBe('03-04-2025')
  })

  // With a status, the period is named only if the customer chose at least one of its dates. A
  // reference hides it even then.
  it.each<[given: object, heading: string, hasPeriod: boolean]>([
    [{}, '', true],
    [{ requestType: 'All' }, 'All requests ', true],
    [{ requestType: 'P', selectedItemName: 'Waiting' }, 'Waiting requests ', false],
    [{ requestType: 'P', selectedItemName: 'Waiting', toDate: day(3, 5) }, 'Waiting requests ', true],
    [{ requestType: 'P', referenceID: 'DSR1', toDate: day(3, 5) }, 'Reference number DSR1', false],
  ])('by %j is headed "%s"', (given, messageString, dateFieldSelected) => {
    Object.assign(model, given)
    model.searchClick()
    model.displayMessage()
    expect(model).toMatchObject({ messageString, dateFieldSelected })
  })
})

it('keeps the form and the list for whoever comes back, and takes new ones the next time', () => {
  const requests = (...ids: string[]) => [{ requestList: ids.map(referenceId => ({ referenceId })) }]
  const listed = () => model.response.map(({ referenceId }) => referenceId)
  model.serviceRequestInitService(requests('A'))
  Object.assign(model, { requestType: 'P', toDate: day(3, 5) })
  model.searchClick()
  model.isBackClick = true
  model.initForm(requests('found'))
  // The search had filled in 3 February as the start. That is dropped on return, while the
  // customer's own end date stays.
  expect(model).toMatchObject({ requestType: 'P', fromDate: '', toDate: day(3, 5) })

  model.isCloseClick = true
  model.serviceRequestInitService(requests('found'))
  expect(listed()).toEqual(['A'])
  // The flag was used up by the call before, so this reply replaces the list, and the failure
  // after it empties it.
  model.serviceRequestInitService(requests('B'))
  expect(listed()).toEqual(['B'])
  model.serviceRequestInitService([{ errorMessage: 'No' }])
  expect(listed()).toEqual([])
})
