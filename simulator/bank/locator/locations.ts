/*
 * Builds the bank's branches and ATMs from the towns of the map, once, when the module loads. Each
 * town gets the sites that its size allows, shifted from its middle by fixed offsets. Nothing is
 * random, so the ids, codes and addresses stay the same from one start to the next.
 */
import type { LocatorLocation } from '../../../src/viewModels/home/Locator'
import { towns, type Spot, type Town } from '../../maps/towns'

export type Location = LocatorLocation & Spot & { city: string; area: string }

const BRANCH = { type: 'BRANCH', marker: 'A', subtype: 'A' }
const MAIN_BRANCH = { type: 'BRANCH', marker: 'H', subtype: 'A' }
const ATM = { type: 'ATM', marker: 'H', subtype: 'ATM' }

/** What a town has from which size on, and how many degrees north and east of its middle. */
const SITES = [
  { ...ATM, fromSize: 1, area: 'Bus Stand', street: 'Near the Bus Stand', north: -0.0062, east: 0.0094 },
  { ...BRANCH, fromSize: 2, area: 'Bazaar', street: 'Bazaar Road', north: 0.0031, east: -0.0042 },
  { ...ATM, fromSize: 3, area: 'Hospital', street: 'Hospital Road', north: 0.0158, east: -0.0171 },
  { ...BRANCH, fromSize: 4, area: 'Temple Road', street: 'Temple Road', north: -0.0193, east: -0.0148 },
  { ...MAIN_BRANCH, fromSize: 4, area: 'Main', street: 'College Road', north: 0.0137, east: 0.0165 },
  { ...ATM, fromSize: 4, area: 'Station', street: 'Railway Station Road', north: 0.0274, east: -0.0031 },
]

function locationsOf(town: Town, townIndex: number): Location[] {
  return SITES.filter(site => town.size >= site.fromSize).map((site, index) => {
    const { type, marker, subtype, area, street, north, east } = site
    // The index counts the town's own sites, not all of SITES. The fourth site of the third town
    // gets 33, hence the code "0033" and house number 33 * 7 % 89 + 1 = 54. Ids stay unique while
    // a town has at most ten sites, and reordering towns or sites changes them.
    const id = (townIndex + 1) * 10 + index
    const isBranch = type === 'BRANCH'
    return {
      id,
      type,
      marker,
      subtype,
      area,
      city: town.name,
      latitude: Number((town.latitude + north).toFixed(6)),
      longitude: Number((town.longitude + east).toFixed(6)),
      postal_address: `${isBranch ? `${((id * 7) % 89) + 1} ` : ''}${street}, ${town.name}`,
      zip_code: town.pinCode,
      bank_name: `Dravelin Bank ${isBranch ? `${town.name} ${area}` : `ATM, ${town.name}`}`,
      branch_code: String(id).padStart(4, '0'),
    }
  })
}

/** The bank's branches and ATMs. A village has an ATM only. */
export const locations = towns.flatMap(locationsOf)
