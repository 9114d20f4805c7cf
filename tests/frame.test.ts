import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { useApp } from './app'
import { pressBackKey } from './phone'

const app = useApp()
let page: Page

const menuButton = () => page.locator('.app-burger')
const menu = () => page.locator('dialog.side-menu')
const dialog = () => page.locator('dialog.message-box')

/** The frame can be on screen before the app has started. */
async function start(language?: string, query = ''): Promise<void> {
  page = await app.takePhone(language)
  await page.goto(app.url + query)
  await page.locator('#agree').waitFor()
}

it('lists in the menu what the customer can do, and gives the focus back', async () => {
  await start()
  await menuButton().click()
  await menu().waitFor()
  expect(await menu().locator('li span').allInnerTexts()).toEqual([
    'Sign in',
    'Branches and ATMs',
    'About this app',
  ])
  await page.keyboard.press('Escape')
  await menu().waitFor({ state: 'detached' })
  expect(await menuButton().evaluate(button => button === document.activeElement)).toBe(true)

  await page.evaluate(() => {
    const { root } = window.App
    root.isUserLoggedIn = true
    root.dashboard.customerName = 'Meera Pillai'
    root.dashboard.menuOptionList = []
    root.menuProfile.menulistnotInitialized = true
  })
  await menuButton().click()
  expect(await menu().innerText()).toContain('Meera Pillai')
  expect(await menu().locator('li span').allInnerTexts()).toEqual([
    'Home',
    'Branches and ATMs',
    'About this app',
    'Log out',
  ])
  await menu().getByText('About this app').click()
  await page.locator('#closeAppVersion').waitFor()
  expect(await menu().count()).toBe(0)
})

it('lets the back key close the uppermost dialog by the answer that changes nothing', async () => {
  await start('en', '?phone=android')
  await menuButton().click()
  await menu().waitFor()
  await page.evaluate(() => {
    window.App.root.isUserLoggedIn = true
    window.App.root.showLogoutConfirmation()
  })
  await dialog().waitFor()
  await pressBackKey(page)
  await dialog().waitFor({ state: 'detached' })
  expect(await menu().count()).toBe(1)
  expect(await page.evaluate(() => window.App.root.isUserLoggedIn)).toBe(true)
  await pressBackKey(page)
  await menu().waitFor({ state: 'detached' })
})

it.each([
  ['en', 60, 260],
  ['ar', 300, 100],
])('opens the menu with a swipe from where a line begins (%s)', async (language, from, to) => {
  await start(language)
  const phone = await page.context().newCDPSession(page)
  // Each touch names its own time, in seconds, however late it reaches the page.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', timestamp: number, x?: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      timestamp,
      touchPoints: x === undefined ? [] : [{ x, y: 600 }],
    })
  const swipe = async (first: number, last: number, seconds = 0.2) => {
    const end = (performance.timeOrigin + performance.now()) / 1000
    await touch('touchStart', end - seconds, first)
    await touch('touchMove', end, last)
    await touch('touchEnd', end)
  }
  const isOpen = () => page.evaluate(() => window.App.root.isSidenavOpen)
  await swipe(to, from)
  expect(await isOpen()).toBe(false)
  await swipe(from, to, 1)
  expect(await isOpen()).toBe(false)
  await swipe(from, to)
  await menu().waitFor()
  await swipe(to, from)
  await menu().waitFor({ state: 'detached' })
})

it('keeps a thumb that bounces from pressing what its first tap has opened', async () => {
  page = await app.takePhone()
  await page.addInitScript(() => localStorage.setItem('userId', 'retail'))
  await page.goto(app.url)
  const more = page.getByRole('button', { name: 'More' })
  await more.click({ trial: true })
  const box = (await more.boundingBox())!
  // The back button of the next page, right under the thumb.
  await page.addStyleTag({
    content: '#backButton { position: fixed; inset: 0; z-index: 9; inline-size: 100%; block-size: 100% }',
  })
  // The next page settles by an animation, which stands still until the thumb has come down again.
  const phone = await page.context().newCDPSession(page)
  await phone.send('Animation.setPlaybackRate', { playbackRate: 0 })
  const tap = () => page.mouse.click(box.x + box.width / 2, box.y + box.height / 2)
  await tap()
  await page.locator('#backButton').waitFor()
  await tap()
  const current = () => page.evaluate(() => window.App.services.ActionProcessor.getCurrentPage())
  expect(await current()).toBe('RetailUserLoginMorePage')
  await phone.send('Animation.setPlaybackRate', { playbackRate: 1 })
  await page.locator('#backButton').click()
  await expect.poll(current).toBe('RetailUserLoginPage')
})

it.each(['PagesConfig.json', '*.json'])('starts at the second try when %s was out of reach', async files => {
  page = await app.takePhone('es')
  await page.route(`**/${files}`, route => route.abort())
  await page.goto(app.url)
  const again = page.getByRole('button', { name: 'Reintentar' })
  await again.waitFor()
  await page.unroute(`**/${files}`)
  await again.click()
  await page.locator('.page-area :is(form, article)').first().waitFor()
  expect(await again.count()).toBe(0)
})
