/*
 * Checks that the chosen kind of search decides where a typed value is kept, that one location is
 * stored per request, and that the outcome of a page event is either handed on or logged.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

it('searches by region or by state', async () => {
  const { contactUs } = (await startedContext(['contactUs'])).root
  contactUs.onStateClick()
  contactUs.getSearchValue('Kerala')
  // getSearchValue fills only the field of its kind, so the parameter is set by hand to show that
  // the next click empties it.
  contactUs.searchParameter = 'Kerala'
  const byState = { selectedSearchMessage: 'state', method: 'getContactUsByState' }
  expect(contactUs).toMatchObject({ ...byState, regionSearch: '', stateSearch: 'Kerala' })

  contactUs.onRegionClick()
  const byRegion = { selectedSearchMessage: 'region', method: 'getContactUsByRegion', searchParameter: '' }
  expect(contactUs).toMatchObject({ ...byRegion, stateSearch: 'Kerala' })
  contactUs.getSearchValue('New Delhi')
  expect(contactUs).toMatchObject({ regionSearch: 'New Delhi', stateSearch: '' })

  contactUs.onStateClick()
  contactUs.clearContactUsData()
  expect(contactUs).toMatchObject({ ...byRegion, regionSearch: '', stateSearch: '' })
})

it('keeps the one location that is asked for, hands on what a search finds, and survives one that fails', async () => {
  const { root, services } = await startedContext(['contactUs'])
  const { contactUs } = root
  for (const [isAsked, location] of [
    [false, 'A'],
    [true, 'B'],
    [false, 'C'],
  ] as const) {
    // The flag is raised before "B" and lowered by storing it, so "C" finds it down and is
    // dropped.
    contactUs.defaultStateCheck ||= isAsked
    contactUs.setDefaultStateData([location])
  }
  expect(contactUs.currentLocationData).toEqual(['B'])

  const found = [{ city: 'Kochi' }]
  const search = vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue({ responsesList: found })
  const take = vi.spyOn(contactUs, 'searchSuccess')
  // setEvent returns nothing to await, so the test waits for the spy to be called.
  contactUs.setEvent('onSearchClick')
  await vi.waitFor(() => expect(take).toHaveBeenCalledWith(found))

  // The rejection is caught inside setEvent and shows only in the log.
  search.mockRejectedValue(new Error('No connection'))
  const log = vi.spyOn(services.Logger, 'fatal')
  contactUs.setEvent('onSearchClick')
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith('Error running the state machine'))
})
