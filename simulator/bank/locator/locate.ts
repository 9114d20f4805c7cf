/*
 * Answers the locator's requests from the fixed list of locations. The field `method` picks one of
 * three functions: two filter the list and share listOf for the result, the third describes a
 * single branch. Each gives one record, which locate wraps in a list.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { BranchRecord } from '../../../src/viewModels/home/Locator'
import { kilometres, readSpot, towns, type Spot } from '../../maps/towns'
import { Refusal, type Fields, type OpenCall } from '../adapter'
import { locations, type Location } from './locations'

function listOf(found: Location[], from?: Spot): ResponseRecord {
  const count = (type: string) => String(found.filter(location => location.type === type).length)
  return {
    branchSize: count('BRANCH'),
    atmSize: count('ATM'),
    data: found.map(location => ({ ...location, distance: from && kilometres(from, location) })),
  }
}

/** What lies near a position. Without one it is everything, and has no distance. */
function around({ latitude, longitude, radius }: Fields): ResponseRecord {
  const spot = readSpot(latitude, longitude)
  // A position without a radius finds nothing, because a comparison with NaN is false.
  const found = locations.filter(location => !spot || kilometres(spot, location) <= Number(radius))
  return listOf(found, spot)
}

/** Distances count from the middle of the town, where the text means one town. */
function search({ searchString = '' }: Fields): ResponseRecord {
  // Every word has to occur somewhere in the address or PIN code, in any order, so "thrissur,
  // temple" finds Temple Road in Thrissur. An empty text becomes one empty word, which matches
  // everything.
  const words = searchString.toLowerCase().split(/[\s,]+/)
  const found = locations.filter(({ postal_address, zip_code }) =>
    words.every(word => `${postal_address} ${zip_code}`.toLowerCase().includes(word)),
  )
  // A second town among the results makes the middle ambiguous, so the distances are left out.
  const [town, another] = towns.filter(({ name }) => found.some(({ city }) => city === name))
  return listOf(found, another ? undefined : town)
}

function branchDetails({ branchCode }: Fields): BranchRecord {
  // ATMs have codes from the same series, so the type is checked as well.
  const branch = locations.find(({ type, branch_code }) => type === 'BRANCH' && branch_code === branchCode)
  if (!branch) throw new Refusal('The bank has no such branch.')
  const [startTime, endTime] = branch.marker === 'H' ? ['09:30', '17:00'] : ['10:00', '16:00']
  const weekday = `${startTime} – ${endTime}`
  const [SunOT, SatOT] = ['Closed', `${startTime} – 13:00`]
  // Only Sunday (0) and Saturday (6) have entries for today's timings; the other days fall through
  // to the weekday hours.
  return {
    BranchName: `${branch.city} ${branch.area}`,
    SunOT,
    MonOT: weekday,
    TueOT: weekday,
    WedOT: weekday,
    ThuOT: weekday,
    FriOT: weekday,
    SatOT,
    todaysTimings: { 0: SunOT, 6: SatOT }[new Date().getDay()] ?? weekday,
    startTime,
    endTime,
    ContactNumber: `+91 491 555 ${branch.branch_code}`,
    Email: `b${branch.id}@dravelinbank.example`,
  }
}

/**
 * A missing or unknown name finds nothing in the map, which locate turns into a refusal.
 */
const METHODS = new Map<string | undefined, (fields: Fields) => ResponseRecord>([
  ['getLocationsAroundGeoCodes', around],
  ['getLocationsByBankID', search],
  ['getBranchDetails', branchDetails],
])

/** Answers everybody. The session of a customer who has signed in goes on. */
export function locate(call: OpenCall): ResponseRecord[] {
  const { bank, sessKey, fields } = call
  if (sessKey) bank.sessions.continue(call)
  const method = METHODS.get(fields.method)
  if (!method) throw new Refusal('The locator knows no such request.')
  return [method(fields)]
}
