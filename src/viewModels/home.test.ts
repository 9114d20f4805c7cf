/*
 * Exercises the locator through `root.home`: marker colours, the list, and the details of one
 * branch. The list and detail cases hand records straight to the methods, while the last opens the
 * details page. Listed records are remembered by object identity, so reusing an object and writing
 * a fresh literal give different results.
 */
import { expect, it } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import CorvaneLocationDetailsPage from '@/navigation/common/resources/CorvaneLocationDetailsPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'
import { locations } from '../../simulator/bank/locator/locations'

const newHome = async () => (await startedContext()).root.home

// The subtype counts only for marker "H", and the number 7 matches the text "7".
it.each([
  ['A', 'A', 7, 'red'],
  ['H', 'A', '7', 'blue'],
  ['H', 'ATM', 7, 'green'],
  ['?', '', 7, 'red'],
  ['H', 'ATM', 8, 'gray'],
])('marks %s %s with the id %j in %s while 7 is selected', async (marker, subtype, id, colour) => {
  expect((await newHome()).getIconImage(marker, subtype, 7, id)).toBe(`images/${colour}.png`)
})

it('takes a list from a reply that has one, and not twice', async () => {
  const home = await newHome()
  const found = { branchSize: '1', atmSize: '0', data: locations.slice(0, 1) }
  home.responseLocator([found])
  home.responseLocator([{ BranchName: 'Bazaar' }])
  home.responseLocator(undefined)
  expect(home.atmBranchDetails).toEqual(found.data)
  // Two zero sizes empty the list even without `data`; the record above, lacking both, left it
  // alone.
  home.responseLocator([{ branchSize: '0', atmSize: '0' }])
  expect(home.atmBranchDetails).toEqual([])

  // The memory of listed records outlives a home, so the same object leaves this new one at null.
  const ofNextJourney = await newHome()
  ofNextJourney.responseLocator([found])
  expect(ofNextJourney.atmBranchDetails).toBeNull()
})

it('leaves nothing of one branch in the details of the next, and all of it after an error', async () => {
  const { locateUs } = await newHome()
  locateUs.getBranchDetails([{ BranchName: 'Bazaar', SatOT: '10 – 13', Email: 'bazaar@bank.example' }])
  locateUs.getBranchDetails([{ errorMessage: 'Closed' }])
  expect(locateUs).toMatchObject({ branchName: 'Bazaar', Saturday: '10 – 13' })
  // A missing `SatOT` and a null `Email` both read as empty text, overwriting what was held.
  locateUs.getBranchDetails([{ BranchName: 'Main', Email: null }])
  expect(locateUs).toMatchObject({ branchName: 'Main', Saturday: '', Email: '' })
})

it.each([
  ['what the bank has told of it', false, 'Bazaar'],
  ['nothing of the last branch, where the way back has led to the list without an answer', true, ''],
])('shows of an ATM %s', async (_, isOld, shown) => {
  const responsesList = [{ BranchName: 'Bazaar' }]
  const tapAtm = ({ home }: RootScope) => {
    // This marks the record as listed although it holds no list, so its details count as blank.
    if (isOld) home.responseLocator(responsesList)
    home.branchFlag = false
  }
  const { root } = await openPage(CorvaneLocationDetailsPage, tapAtm, { responsesList })
  expect(root.home.locateUs.branchName).toBe(shown)
})
