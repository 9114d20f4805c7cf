import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { useApp } from './app'
import { pressBackKey } from './phone'
import { passTime } from './clock'

const IN_PALAKKAD = { latitude: 10.76123, longitude: 76.66871 }
const IN_THRISSUR = { latitude: 10.53, longitude: 76.22 }

const app = useApp()
let page: Page

const button = (name: string) => page.getByRole('button', { name, exact: true })
const rows = () => page.getByRole('tabpanel').getByRole('button')
const heading = (name: string) => page.getByRole('heading', { name, exact: true })
const cover = () => page.getByText('Loading the map')

async function start(query = '', position?: typeof IN_PALAKKAD): Promise<void> {
  page = await app.takePhone()
  if (position) {
    await page.context().grantPermissions(['geolocation'])
    await page.context().setGeolocation(position)
  }
  await page.goto(app.url + query)
  await page.waitForFunction(() => window.App.root.currentLocation?.isInProgress === false)
  if (position) await page.waitForFunction(() => window.App.root.currentCity)
}

async function openLocator(): Promise<void> {
  await button('Menu').click()
  await button('Branches and ATMs').click()
}

async function search(text: string): Promise<void> {
  await page.getByRole('textbox').fill(text)
  await page.keyboard.press('Enter')
}

async function takeMessage(text: string): Promise<void> {
  await page.getByRole('dialog').getByText(text).waitFor()
  await button('OK').click()
}

async function readDirections(): Promise<string> {
  const [opened] = await Promise.all([page.context().waitForEvent('page'), button('Get directions').click()])
  const text = await opened.locator('body').innerText()
  await opened.close()
  return text
}

it('leads from the nearest branch to its hours and the way there, and logs no position', async () => {
  await start('', IN_PALAKKAD)
  const fetched = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name))
  expect(fetched.join()).not.toContain('drawMap')
  await openLocator()
  await heading('Nearby · Branches').waitFor()
  const distances = (await page.getByText(/^\d+\.\d\d km$/).allInnerTexts()).map(parseFloat)
  expect(distances.length).toBeGreaterThan(5)
  expect(distances).toEqual([...distances].sort((a, b) => a - b))

  await rows().first().click()
  await page.getByRole('img', { name: 'You are here' }).waitFor()
  await cover().waitFor({ state: 'detached' })
  expect(await page.getByRole('alert').count()).toBe(0)
  await button('View opening hours').click()
  expect(await page.locator('dl').innerText()).toMatch(/^Sunday\s+Closed\s+Monday\s+10:00/)
  expect(await page.getByRole('link', { name: '+91' }).getAttribute('href')).toBe('tel:+914915550011')

  await button('Close the details').click()
  await button('Get directions').waitFor({ state: 'detached' })
  await button('Dravelin Bank Palakkad Bazaar').click()
  expect(await readDirections()).toMatch(/10\.7612, 76\.6687[^]*10\.7782, 76\.6471/)

  const log = (await page.consoleMessages()).map(message => message.text()).join()
  expect(log).toContain('location identification successful')
  expect(log).not.toMatch(/10\.76|76\.66|Palakkad/)
})

it('serves a customer who keeps the position secret', async () => {
  await start('?phone=android')
  await openLocator()
  await page.getByText('Your position is not known').waitFor()
  await search('Atlantis')
  await page.getByText('No branch or ATM was found').waitFor()
  await search(' Mundur ')
  await heading('Mundur · Branches').waitFor()
  await page.getByText('only ATMs').waitFor()
  await page.getByRole('tab', { name: 'ATMs' }).click()
  expect(await rows().allInnerTexts()).toEqual([expect.not.stringContaining('km')])

  await rows().click()
  expect(await readDirections()).toContain('No start was given')
  await pressBackKey(page)
  await takeMessage('turn on location')
  await heading('Branches').waitFor()
  expect(await page.getByRole('textbox').inputValue()).toBe('')
  await pressBackKey(page)
  await button('I agree').waitFor()
})

it('keeps the session of a customer, and follows the phone that has moved', async () => {
  await start('?phone=ios', IN_PALAKKAD)
  await button('I agree').click()
  await page.getByRole('textbox', { name: 'User ID' }).fill('retail')
  await page.getByRole('textbox', { name: 'Password' }).fill('Retail@123')
  await button('Sign in').click()
  await page.getByText('Meera Pillai').waitFor()
  const session = () => page.evaluate(() => window.App.root.fields.corvaneUserSessionId)
  const signedIn = await session()

  await openLocator()
  await search('Chittur')
  await heading('Chittur · Branches').waitFor()
  await rows().first().click()
  await page.context().setGeolocation(IN_THRISSUR)
  await button('Back to the list').click()
  await heading('Nearby · Branches').waitFor()
  await page.waitForFunction(() => window.App.root.currentCity === 'Thrissur')
  await search('Chittur')
  await button('Show what is nearby').click()
  await rows().getByText('Bazaar Road, Thrissur').waitFor()

  await button('Back').click()
  await page.getByText('Meera Pillai').waitFor()
  expect(await session()).toBe(signedIn)
})

it('stays usable when the connection is lost, and goes on when it is back', async () => {
  await start('', IN_PALAKKAD)
  await button('Menu').click()
  await button('Branches and ATMs').waitFor()
  await page.context().setOffline(true)
  await button('Branches and ATMs').click()
  await takeMessage("can't be reached")
  await page.context().setOffline(false)
  // Once for the page, once for its list.
  await button('Try again').click()
  await page.getByText('could not be loaded').waitFor()
  await button('Try again').click()
  await rows().first().click()
  await button('View opening hours').waitFor()
  await cover().waitFor({ state: 'detached' })

  await page.context().setOffline(true)
  await button('Back to the list').click()
  await takeMessage("can't be reached")
  await page.getByRole('tab', { name: 'ATMs' }).click()
  await rows().first().click()
  await heading('Dravelin Bank ATM, Palakkad').waitFor()
  expect(await button('View opening hours').count()).toBe(0)
  await page.getByRole('alert').waitFor()
  await page.context().setOffline(false)
  await button('Try again').click()
  await page.locator('.leaflet-tile-loaded').first().waitFor()
})

it('uncovers a map whose tiles never come', async () => {
  await start()
  await page.route('**/maps/tiles/**', () => undefined)
  await openLocator()
  await rows().first().click()
  await cover().waitFor()
  await passTime(page, 6000)
  await button('Zoom in').waitFor()
  expect(await cover().count()).toBe(0)
})
