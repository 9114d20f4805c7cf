/**
 * How fast the app is on a slow phone: Chromium slowed down, 360 × 740, against an empty page of the same framework.
 * The numbers are medians; they hold for the machine that took them.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import vue from '@vitejs/plugin-vue'
import type { Browser, Page } from 'playwright-core'
import { build } from 'vite'
import { startServer } from '../simulator/server'
import { launchChromium } from '../tests/chromium'
import { firstScriptBytes, SCRIPT_LIMIT } from '../tests/firstScript'

const SLOWDOWN = 6
const ROUNDS = 9
/** A customer who types a password, or reads a page, gives the phone this long to fetch what comes next. */
const PAUSE = 3000

function median(numbers: number[]): number {
  return [...numbers].sort((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN
}

/** Runs in the page: waits until an element that matches is on screen. */
async function painted(selector: string): Promise<void> {
  while (!document.querySelector(selector)?.getBoundingClientRect().width) {
    await new Promise(resolve => requestAnimationFrame(resolve))
  }
  await new Promise(resolve => requestAnimationFrame(resolve))
}

/** Runs in the page, where `painted` is known too: the time from a tap until an element that matches is on screen. */
async function tap(button: HTMLElement, selector: string): Promise<number> {
  const tappedAt = performance.now()
  button.click()
  await painted(selector)
  return performance.now() - tappedAt
}

/** Opens an address on the phone of a customer who has signed in before, and measures until the page shows. */
async function open(browser: Browser, url: string, selector: string): Promise<{ page: Page; time: number }> {
  const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true }
  const context = await browser.newContext(phone)
  await context.addInitScript(() => localStorage.setItem('userId', 'retail'))
  await context.addInitScript({ content: `globalThis.painted = ${painted.toString()}` })
  // The compiler names functions with this, also those that run in the page.
  await context.addInitScript({ content: 'globalThis.__name = given => given' })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  const openedAt = performance.now()
  await page.goto(url, { waitUntil: 'commit' })
  await page.evaluate(painted, selector)
  return { page, time: performance.now() - openedAt }
}

/** Runs in the page: microseconds for one value, each time another one. */
function valueTimes(): Record<string, number> {
  const { root, services } = window.App
  const COUNT = 5000
  const model = Object.assign(root, { sample: { text: '' } }).sample
  const times: Record<string, number> = {}
  for (const [name, operation] of Object.entries<(n: number) => unknown>({
    'an amount formatted': n => services.CurrencyConfigProcessor.formatAmount(n * 1234.5, 'INR'),
    'a balance read': n => root.parseMoney(`${n * 1234}.50 INR`),
    'an e-mail address checked': n => {
      model.text = `customer.${n}@example.in`
      services.ExtValidationService.isEmailValidator('sample.text')
    },
  })) {
    const startedAt = performance.now()
    for (let n = 0; n < COUNT; n += 1) operation(n)
    times[name] = ((performance.now() - startedAt) * 1000) / COUNT
  }
  return times
}

/** Runs in the page: the length of every frame while a fast thumb scrolls to the last row. */
async function scrollThrough(rows: number): Promise<number[]> {
  const frames: number[] = []
  const drawn = document.querySelector('.long-list')!.getElementsByTagName('li')
  for (let last = performance.now(); drawn.length < rows;) {
    window.scrollBy(0, 60)
    await new Promise(resolve => requestAnimationFrame(resolve))
    frames.push(performance.now() - last)
    last = performance.now()
  }
  return frames
}

/** Single values, and a list of a thousand transactions, on the page for developers. */
async function benchValues(browser: Browser, app: string): Promise<Record<string, object>> {
  const shown: number[] = []
  let page!: Page
  for (let round = 0; round < ROUNDS; round += 1) {
    await page?.context().close()
    ;({ page } = await open(browser, `${app}/gallery`, '#check'))
    await page.waitForLoadState('networkidle')
    shown.push(await page.locator('#show-list').evaluate(tap, '.list'))
  }
  const frames = (await page.evaluate(scrollThrough, 1000)).sort((a, b) => a - b)
  const [middle, late, longest] = [0.5, 0.99, 1].map(part =>
    frames[Math.ceil(frames.length * part) - 1]!.toFixed(0),
  )
  const values = Object.entries(await page.evaluate(valueTimes))
  return {
    ...Object.fromEntries(
      values.map(([name, time]) => [name, { measured: `${time.toFixed(0)} µs`, limit: 'microseconds' }]),
    ),
    '1,000 transactions appear': { measured: `${median(shown).toFixed(0)} ms`, limit: '100 ms' },
    'frames, scrolling through them': {
      measured: `${middle} ms, 99 % within ${late}, longest ${longest}`,
      limit: '50 ms',
    },
  }
}

/** The way to a statement and a transfer. Every tap asks the bank, which here answers at once. */
async function benchRoad(browser: Browser, app: string): Promise<Record<string, object>> {
  const sendsMoney = '#moveMoneyLandingPageNewHideQRransferbutton'
  const steps = [
    { name: 'from Sign in to the dashboard', control: '#signIn', shows: '.account-card' },
    { name: 'the first tap into a feature', control: '.features button', shows: sendsMoney },
    { name: 'back, to the dashboard', control: '#backButton', shows: '.features' },
    { name: 'an account, to its statement', control: '.account-card button', shows: '.transaction' },
    { name: 'back, from the statement', control: '#backButton', shows: '.features' },
    { name: '"Send money" again', control: '.features button', shows: sendsMoney },
    { name: '"To a saved payee", to its form', control: '.page-area button.wide', shows: '.form-page' },
  ].map(step => ({ ...step, times: [] as number[] }))
  for (let round = 0; round < ROUNDS; round += 1) {
    const { page } = await open(browser, app, '#signIn')
    await page.locator('input[type=password]').fill('Retail@123')
    for (const [at, { control, shows, times }] of steps.entries()) {
      await page.waitForTimeout(at < 2 ? PAUSE : PAUSE / 3)
      times.push(await page.locator(control).first().evaluate(tap, shows))
    }
    await page.context().close()
  }
  return Object.fromEntries(
    steps.map(({ name, times }) => [name, { measured: `${median(times).toFixed(0)} ms`, limit: '' }]),
  )
}

async function bench(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'))
  const emptyApp = join(folder, 'empty')
  await build({ root: 'bench/empty', plugins: [vue()], logLevel: 'error', build: { outDir: emptyApp } })
  const servers = [await startServer({ port: 0, folder: emptyApp }), await startServer({ port: 0 })] as const
  const browser = await launchChromium()
  const [empty, app] = servers.map(server => server.url) as [string, string]

  const times = { empty: [] as number[], signIn: [] as number[], tap: [] as number[] }
  for (let round = 0; round < ROUNDS; round += 1) {
    const first = await open(browser, empty, '#shown')
    times.empty.push(first.time)
    await first.page.context().close()

    const { page, time } = await open(browser, app, '#signIn')
    times.signIn.push(time)

    // The customer has read the page: what its controls lead to is on the phone by now.
    await page.waitForTimeout(PAUSE)
    times.tap.push(await page.getByRole('button', { name: 'More' }).evaluate(tap, '#backButton'))
    await page.context().close()
  }
  const road = await benchRoad(browser, app)
  const values = await benchValues(browser, app)
  await browser.close()
  for (const server of servers) await server.close()
  rmSync(folder, { recursive: true })

  const [emptyTime, signInTime, tapTime] = [times.empty, times.signIn, times.tap].map(median) as [
    number,
    number,
    number,
  ]
  console.table({
    'empty page': { measured: `${emptyTime.toFixed(0)} ms`, limit: '' },
    'sign-in page': {
      measured: `${signInTime.toFixed(0)} ms, ${(signInTime / emptyTime).toFixed(2)} times the empty page`,
      limit: '2.3 times',
    },
    'scripts before it': {
      measured: `${(firstScriptBytes('dist') / 1000).toFixed(1)} KB gzipped`,
      limit: `${SCRIPT_LIMIT / 1000} KB`,
    },
    'tap to next page': { measured: `${tapTime.toFixed(0)} ms`, limit: '100 ms' },
    ...road,
    ...values,
  })
}

await bench()
