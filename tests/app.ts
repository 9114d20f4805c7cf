import type { Browser, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, inject } from 'vitest'
import { startServer, type BuildKind, type Simulator } from '../simulator/server'
import { launchChromium } from './chromium'

/** What the journeys of one file use: the built app, a simulated bank of their own, and a phone for each journey. */
export function useApp(buildKind?: BuildKind) {
  let simulator: Simulator
  let browser: Browser
  let page: Page | undefined

  beforeAll(async () => {
    simulator = await startServer({ port: 0, buildKind })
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
    /** A phone on which nobody has signed in yet. */
    async takePhone(language = 'en'): Promise<Page> {
      const context = await browser.newContext({ viewport: { width: 360, height: 740 }, hasTouch: true })
      const isRTL = language === 'ar'
      const locale = JSON.stringify({ locale: language, isRTL, css: isRTL ? 'rtl.css' : 'ltr.css' })
      await context.addInitScript(text => localStorage.setItem('MBLocale', text), locale)
      page = await context.newPage()
      return page
    },
  }
}
