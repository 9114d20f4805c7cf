/*
 * Checks which requests a search finds by status, period and reference, and which input is
 * refused. The tests run on the four samples, whose dates count back from today, so the fixed
 * dates below hold for 11 March 2025.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { Bank } from '../Bank'
import type { Fields } from '../adapter'
import { requests } from './feature'
import { requestsOf } from './requests'
import { sampleRequests } from './samples'

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  // Emptied in place, so that the samples are there once even if the new bank has brought some.
  requestsOf(customer).length = 0
  sampleRequests(bank)
  return askAs(bank, customer, requests.adapters)
}

// DSR240109 is six days old, hence of 5 March, and DSR240096 is of 22 February. The latter is
// found by its reference although the period leaves it out, but a status that doesn't fit still
// excludes it. Part of a reference finds nothing.
it.each<[fields: Fields, found: string[]]>([
  [{}, ['DSR240115', 'DSR240109', 'DSR240096', 'DSR240058']],
  [{ requestType: 'All', fromDate: '03-05-2025', toDate: '03-05-2025' }, ['DSR240109']],
  [{ requestType: 'C' }, ['DSR240109', 'DSR240058']],
  [{ requestType: 'C', toDate: '02-28-2025' }, ['DSR240058']],
  [{ referenceID: 'dsr240096', fromDate: '03-05-2025', toDate: '03-11-2025' }, ['DSR240096']],
  [{ referenceID: 'DSR24' }, []],
  [{ referenceID: 'DSR240096', requestType: 'P' }, []],
])('finds by %j the requests %j', (fields, found) => {
  const [{ requestList }] = signedIn()('RequestSearchService', fields) as [
    { requestList: { referenceId: string }[] },
  ]
  expect(requestList.map(({ referenceId }) => referenceId)).toEqual(found)
})

it('refuses a period that ends before it begins, an unknown status, and a number that nobody has', () => {
  const ask = signedIn()
  const search = (fields: Fields) => () => ask('RequestSearchService', fields)
  expect(search({ fromDate: '03-05-2025', toDate: '03-04-2025' })).toThrow('must not end')
  expect(search({ fromDate: '02-30-2025' })).toThrow('valid date')
  expect(search({ requestType: 'Lost' })).toThrow('status of the list')
  // An empty number equals no reference, so it is refused like an unknown one.
  expect(() => ask('RequestTrackingService', { trackStatusNumber: '' })).toThrow('no request')
})
