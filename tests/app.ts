import { setTimeout as delay } from 'node:timers/promises'
import dayjs from 'dayjs'
import type { Browser, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, inject } from 'vitest'
import { startServer, type BuildKind, type Simulator } from '../simulator/server'
import { launchChromium } from './chromium'
import { setPhoneClock, TIME_ZONE } from './clock'

/** Only ends a step that hangs. */
const STEP_LIMIT = 60_000

/** `SLOW=4` slows the phone down four times and makes every answer late: a step that doesn't wait then shows itself. */
async function slowDown(page: Page, rate: number): Promise<void> {
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setCPUThrottlingRate', { rate })
  await page.context().route('**', route => delay(Math.random() * rate * 100).then(() => route.fallback()))
}

/** What the journeys of one file use: the built app, a simulated bank of their own, and a phone for each journey. */
export function useApp(buildKind?: BuildKind, folder?: string) {
  let simulator: Simulator
  let browser: Browser
  let page: Page | undefined

  beforeAll(async () => {
    simulator = await startServer({ port: 0, buildKind, folder })
    browser = await launchChromium(inject('chromium'))
  })
  afterEach(() => page?.context().close())
  afterAll(async () => {
    await browser?.close()
    await simulator?.close()
  })

  return {
    get url() {
      return simulator.url
    },
    get bank() {
      return simulator.bank
    },
    get mobileFirst() {
      return simulator.mobileFirst
    },
    /** A phone on which nobody has signed in yet. */
    async takePhone(language = 'en'): Promise<Page> {
      const context = await browser.newContext({
        viewport: { width: 360, height: 740 },
        hasTouch: true,
        timezoneId: TIME_ZONE,
      })
      context.setDefaultTimeout(STEP_LIMIT)
      await setPhoneClock(context)
      const isRTL = language === 'ar'
      const locale = JSON.stringify({ locale: language, isRTL, css: isRTL ? 'rtl.css' : 'ltr.css' })
      await context.addInitScript(text => localStorage.setItem('MBLocale', text), locale)
      page = await context.newPage()
      if (process.env.SLOW) await slowDown(page, Number(process.env.SLOW))
      return page
    },
  }
}

export const RETAIL = { userId: 'retail', password: 'Retail@123' }
export const COMPANY = { userId: 'company', password: 'Company@123' }

/** A Wednesday to come: no holiday moves it. */
export const DAY = dayjs().add(1, 'week').day(3).format('DD-MM-YYYY')

export const field = (page: Page, name: string) => page.getByLabel(name, { exact: true })
export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
export const choose = (page: Page, name: string, label: string) => field(page, name).selectOption({ label })
export const onScreen = (page: Page) => page.locator('main').innerText()

/** Signs in on a phone on which nobody has, in any language. */
export async function signIn(page: Page, url: string, { userId, password } = RETAIL): Promise<void> {
  await page.goto(url)
  await page.locator('#agree').click()
  // The formats are read when the phone is idle, and a customer who types gives it the time.
  await page.waitForFunction(() => {
    const { root, services } = window.App
    if (!services.FeatureLoader.isLoaded('common')) return false
    return services.PhoneFormatConfigProcessor.findHomeCountry() && root.parseMoney('1000 INR').rs === '1,000'
  })
  await page.locator('[id="fields.corvaneUserCorporateId"]').fill(userId)
  await page.locator('[id="fields.corvaneUserPassword"]').fill(password)
  await page.locator('#signIn').click()
  await page.locator('#signIn').waitFor({ state: 'detached' })
}

export async function chooseInMenu(page: Page, name: string): Promise<void> {
  await button(page, 'Menu').click()
  await page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
}

/** Reads the one message on screen, and closes it. */
export async function takeMessage(page: Page): Promise<string> {
  const dialog = page.getByRole('dialog')
  const text = await dialog.innerText()
  await dialog.getByRole('button', { name: 'OK' }).click()
  await dialog.waitFor({ state: 'detached' })
  return text
}

/** The bank ends the session. The customer learns of it at the next request, and the app starts anew. */
export async function loseSession(page: Page, bank: Simulator['bank']): Promise<void> {
  const before = await page.evaluateHandle(() => window.App.root.dashboard)
  bank.sessions.end(await page.evaluate(() => window.App.root.fields.corvaneUserSessionId!))
  await chooseInMenu(page, 'Payees')
  await page.locator('.message-box').waitFor()
  await takeMessage(page)
  await page.waitForFunction(dashboard => window.App.root.dashboard !== dashboard, before)
  await page.locator('#signIn').waitFor()
}
