/*
 * Looks for branches and ATMs with and without a known position, signed in and signed out, and
 * while the connection comes and goes. `start` settles the position before a test goes on, because
 * lists, headings and directions depend on it. What no page shows, such as the current city or the
 * session key, is read from the running app through `inApp`.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { inApp, sessionKey } from './inside'
import {
  holdBack,
  loseConnection,
  page,
  passTime,
  pressBackKey,
  pressEnter,
  push,
  regainConnection,
} from './phone'
import {
  button,
  chooseInMenu,
  chooseTab,
  declineFinger,
  fillIn,
  sees,
  seesHeading,
  takeMessage,
  tap,
} from './words'

/**
 * Five decimals are given because the directions show four: 10.76123 and 76.66871 appear there as
 * 10.7612 and 76.6687.
 */
const IN_PALAKKAD = { latitude: 10.76123, longitude: 76.66871 }
const IN_THRISSUR = { latitude: 10.53, longitude: 76.22 }

const app = useApp()

/**
 * Counts the buttons of the open tab as the rows of the list. Each call looks anew, so it follows
 * a change of tab or search.
 */
const rows = () => page.getByRole('tabpanel').getByRole('button')
const city = () => inApp(({ root }) => root.currentCity)
const cover = () => page.getByText('Loading the map')

/**
 * Permission and position have to be set before the app opens, as it looks for the position by
 * itself at the start. Without `position` no permission is granted.
 */
async function start(query = '', position?: typeof IN_PALAKKAD): Promise<void> {
  await app.takePhone()
  if (position) {
    await page.context().grantPermissions(['geolocation'])
    await page.context().setGeolocation(position)
  }
  await app.open(query)
  // Before the attempt begins the value may be undefined, which is not `false`, so this waits
  // until the attempt has both begun and ended.
  await expect.poll(() => inApp(({ root }) => root.currentLocation?.isInProgress)).toBe(false)
  if (position) await expect.poll(city).toBeTruthy()
}

async function search(text: string): Promise<void> {
  await page.getByRole('textbox').fill(text)
  await pressEnter()
}

/**
 * The directions open in a page of their own. Waiting for it begins before the tap, or a page that
 * opens quickly could be missed.
 */
async function readDirections(): Promise<string> {
  const [opened] = await Promise.all([page.context().waitForEvent('page'), tap('Get directions')])
  const text = await opened.locator('body').innerText()
  await opened.close()
  return text
}

it('leads from the nearest branch to its hours and the way there, and logs no position', async () => {
  await start('', IN_PALAKKAD)
  // The code that draws the map must not be fetched before anybody opens a map.
  const fetched = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name))
  expect(fetched.join()).not.toContain('drawMap')
  await chooseInMenu('Branches and ATMs')
  await seesHeading('Nearby · Branches')
  // `parseFloat` stops at the unit, so '1.25 km' becomes 1.25. The comparison is made with a
  // sorted copy, since `sort` would reorder the list itself and prove nothing.
  const distances = (await page.getByText(/^\d+\.\d\d km$/).allInnerTexts()).map(parseFloat)
  expect(distances.length).toBeGreaterThan(5)
  expect(distances).toEqual([...distances].sort((a, b) => a - b))

  await rows().first().click()
  await page.getByRole('img', { name: 'You are here' }).waitFor()
  await cover().waitFor({ state: 'detached' })
  expect(await page.getByRole('alert').count()).toBe(0)
  await tap('View opening hours')
  expect(await page.locator('dl').innerText()).toMatch(/^Sunday\s+Closed\s+Monday\s+10:00/)
  expect(await page.getByRole('link', { name: '+91' }).getAttribute('href')).toBe('tel:+914915550011')

  await tap('Close the details')
  // Once this button is gone, the next 'Get directions' belongs to the branch that is tapped here.
  await button('Get directions').waitFor({ state: 'detached' })
  await tap('Dravelin Bank Palakkad Bazaar')
  // `[^]*` also spans line breaks: the start has to come first and the branch after it.
  expect(await readDirections()).toMatch(/10\.7612, 76\.6687[^]*10\.7782, 76\.6471/)

  const log = (await page.consoleMessages()).map(message => message.text()).join()
  // The message of success has to be there, or the missing position in the log would prove
  // nothing.
  expect(log).toContain('location identification successful')
  expect(log).not.toMatch(/10\.76|76\.66|Palakkad/)
})

it('serves a customer who keeps the position secret', async () => {
  await start('?phone=android')
  await chooseInMenu('Branches and ATMs')
  await sees('Your position is not known')
  await search('Atlantis')
  await sees('No branch or ATM was found')
  // The spaces around the name must not disturb the search or show up in the heading.
  await search(' Mundur ')
  await seesHeading('Mundur · Branches')
  await sees('only ATMs')
  await chooseTab('ATMs')
  // Exactly one row is expected, and without a distance, as there is no position to measure from.
  expect(await rows().allTextContents()).toEqual([expect.not.stringContaining('km')])

  await rows().click()
  expect(await readDirections()).toContain('No start was given')
  // Going back from the details ends the search: the field is empty and the heading names no
  // place.
  await pressBackKey()
  expect(await takeMessage()).toContain('turn on location')
  await seesHeading('Branches')
  expect(await page.getByRole('textbox').inputValue()).toBe('')
  await pressBackKey()
  await button('I agree').waitFor()
})

it('keeps the session of a customer, and follows the phone that has moved', async () => {
  await start('?phone=ios', IN_PALAKKAD)
  await tap('I agree')
  await fillIn({ 'User ID': 'retail', Password: 'Retail@123' })
  await tap('Log in')
  await sees('Meera Pillai')
  await declineFinger()
  const signedIn = await sessionKey()

  await chooseInMenu('Branches and ATMs')
  await search('Chittur')
  await seesHeading('Chittur · Branches')
  await rows().first().click()
  // The phone moves while the details are open, so the way back leads to what is nearby now and no
  // longer to the search for Chittur.
  await page.context().setGeolocation(IN_THRISSUR)
  await tap('Back to the list')
  await seesHeading('Nearby · Branches')
  await expect.poll(city).toBe('Thrissur')
  await search('Chittur')
  await tap('Show what is nearby')
  await rows().getByText('Bazaar Road, Thrissur').waitFor()
  await search('Chittur')
  await seesHeading('Chittur · Branches')
  // A push message has to end a search just as the button 'Show what is nearby' does.
  await push('isOpened', { type: 0, message: 'Find an ATM', eventName: 'onLocatorClick' })
  await seesHeading('Nearby · Branches')

  await tap('Back')
  await sees('Meera Pillai')
  // Using the locator must not have started another session.
  expect(await sessionKey()).toBe(signedIn)
})

it('stays usable when the connection is lost, and goes on when it is back', async () => {
  await start('', IN_PALAKKAD)
  // The menu is opened while there is still a connection, so that what fails next is the page
  // behind its entry.
  await tap('Menu')
  await button('Branches and ATMs').waitFor()
  await loseConnection()
  await tap('Branches and ATMs')
  expect(await takeMessage()).toContain("can't be reached")
  await regainConnection()
  // Once for the page, once for its list.
  await tap('Try again')
  await sees('could not be loaded')
  await tap('Try again')
  await rows().first().click()
  await button('View opening hours').waitFor()
  await cover().waitFor({ state: 'detached' })

  // The list stays usable without a connection. An ATM's details open, without opening hours, and
  // only its map reports an error until it is tried again.
  await loseConnection()
  await tap('Back to the list')
  expect(await takeMessage()).toContain("can't be reached")
  await chooseTab('ATMs')
  await rows().first().click()
  await seesHeading('Dravelin Bank ATM, Palakkad')
  expect(await button('View opening hours').count()).toBe(0)
  await page.getByRole('alert').waitFor()
  await regainConnection()
  await tap('Try again')
  await page.locator('.leaflet-tile-loaded').first().waitFor()
})

it('uncovers a map whose tiles never come', async () => {
  await start()
  // The tiles are held back without an answer, so no error uncovers the map either; after six
  // seconds it has to show its controls by itself.
  await holdBack('**/maps/tiles/**')
  await chooseInMenu('Branches and ATMs')
  await rows().first().click()
  await cover().waitFor()
  await passTime(6000)
  await button('Zoom in').waitFor()
  expect(await cover().count()).toBe(0)
})
