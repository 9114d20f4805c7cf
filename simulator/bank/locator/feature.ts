/*
 * Offers the search for branches and ATMs as one open service, with a sample request for each
 * method that locate knows. The method names must match the keys of its table.
 */
import type { Feature } from '../Feature'
import { locate } from './locate'
import { locations } from './locations'

export const locator = {
  adapters: { JSONLocationService: { open: locate } },

  stubs({ ask }) {
    const { latitude, longitude, branch_code: branchCode } = locations.find(({ type }) => type === 'BRANCH')!
    const find = (method: string, fields: object) =>
      ask('JSONLocationService', { bankid: 'DRB', method, ...fields })
    find('getLocationsAroundGeoCodes', { latitude, longitude, radius: 25 })
    find('getLocationsByBankID', { searchString: 'Thrissur' })
    find('getBranchDetails', { branchCode })
  },
} satisfies Feature
