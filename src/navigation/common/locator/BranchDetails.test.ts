/*
 * Opens the branch details with records of different fullness and checks which controls appear.
 * The button comes just with the records that have `SatOT`.
 */
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import BranchDetails from './BranchDetails.vue'

it.each<[Record<string, string>, string[]]>([
  [{ BranchName: 'Bazaar', SatOT: '10 – 13', Email: 'bazaar@bank.example' }, ['button', 'a[href^=mail]']],
  [{ SatOT: '10 – 13' }, ['button']],
  [{ BranchName: 'Bazaar', todaysTimings: 'Open', ContactNumber: '04915550011' }, ['a[href^=tel]']],
  [{ BranchName: '', startTime: '10:00' }, []],
])('of %j it offers only what the bank has told', async (record, offered) => {
  const page = await openPage(BranchDetails, ({ home }) => home.locateUs.getBranchDetails([record]))
  // The filter keeps the order of these selectors, so the expected lists must follow it.
  expect(['button', 'a[href^=tel]', 'a[href^=mail]'].filter(page.find)).toEqual(offered)
})
