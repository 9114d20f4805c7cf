import type { Browser, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, inject, it } from 'vitest'
import { startServer, type Simulator } from '../simulator/server'
import { launchChromium } from './chromium'

let simulator: Simulator
let browser: Browser
let page: Page

beforeAll(async () => {
  simulator = await startServer({ port: 0 })
  browser = await launchChromium(inject('chromium'))
})
afterEach(() => page.context().close())
afterAll(async () => {
  await browser?.close()
  await simulator?.close()
})

async function openPage(language = 'en'): Promise<void> {
  const context = await browser.newContext({ viewport: { width: 360, height: 740 }, hasTouch: true })
  page = await context.newPage()
  const isRTL = language === 'ar'
  const locale = JSON.stringify({ locale: language, isRTL, css: isRTL ? 'rtl.css' : 'ltr.css' })
  await page.addInitScript(text => localStorage.setItem('MBLocale', text), locale)
}

const menuButton = () => page.locator('.app-burger')
const menu = () => page.locator('dialog.side-menu')
const dialog = () => page.locator('dialog.message-box')
const pressBack = () => page.evaluate(() => document.dispatchEvent(new Event('backbutton')))

it('lists in the menu what the customer can do, and gives the focus back', async () => {
  await openPage()
  await page.goto(simulator.url)
  await menuButton().click()
  expect(await menu().locator('li span').allInnerTexts()).toEqual(['Sign in', 'About this app'])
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
  expect(await menu().locator('li span').allInnerTexts()).toEqual(['Home', 'About this app', 'Log out'])
  await menu().getByText('About this app').click()
  await page.locator('#closeAppVersion').waitFor()
  expect(await menu().count()).toBe(0)
})

it('lets the back key close the uppermost dialog by the answer that changes nothing', async () => {
  await openPage()
  await page.goto(`${simulator.url}?phone=android`)
  await menuButton().click()
  await menu().waitFor()
  await page.evaluate(() => {
    window.App.root.isUserLoggedIn = true
    window.App.root.showLogoutConfirmation()
  })
  await dialog().waitFor()
  await pressBack()
  await dialog().waitFor({ state: 'detached' })
  expect(await menu().count()).toBe(1)
  expect(await page.evaluate(() => window.App.root.isUserLoggedIn)).toBe(true)
  await pressBack()
  await menu().waitFor({ state: 'detached' })
})

it.each([
  ['en', 60, 260],
  ['ar', 300, 100],
])('opens the menu with a swipe from where a line begins (%s)', async (language, from, to) => {
  await openPage(language)
  await page.goto(simulator.url)
  await menuButton().waitFor()
  const phone = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: 600 }] })
  const swipe = async (start: number, end: number) => {
    await touch('touchStart', start)
    await touch('touchMove', end)
    await touch('touchEnd')
  }
  await swipe(to, from)
  expect(await menu().count()).toBe(0)
  await swipe(from, to)
  await menu().waitFor()
  await swipe(to, from)
  await menu().waitFor({ state: 'detached' })
})

it('offers to try again when a start document is missing', async () => {
  await openPage('es')
  await page.route('**/PagesConfig.json', route => route.abort())
  await page.goto(simulator.url)
  const again = page.getByRole('button', { name: 'Intentar de nuevo' })
  await again.waitFor()
  await page.unroute('**/PagesConfig.json')
  await again.click()
  await page.locator('.page-area :is(form, article)').first().waitFor()
  expect(await again.count()).toBe(0)
})
