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

const SLOWDOWN = 6
const ROUNDS = 9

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
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  const openedAt = performance.now()
  await page.goto(url, { waitUntil: 'commit' })
  await page.evaluate(painted, selector)
  return { page, time: performance.now() - openedAt }
}

/** Runs in the page: the compressed size of the scripts that it has fetched. */
function scriptBytes(): number {
  return performance
    .getEntriesByType('resource')
    .filter(entry => entry.name.endsWith('.js'))
    .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).encodedBodySize, 0)
}

async function bench(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'))
  const emptyApp = join(folder, 'empty')
  await build({ root: 'bench/empty', plugins: [vue()], logLevel: 'error', build: { outDir: emptyApp } })
  const servers = [await startServer({ port: 0, folder: emptyApp }), await startServer({ port: 0 })] as const
  const browser = await launchChromium()
  const [empty, app] = servers.map(server => server.url) as [string, string]

  const times = { empty: [] as number[], signIn: [] as number[], tap: [] as number[] }
  let bytes = 0
  for (let round = 0; round < ROUNDS; round += 1) {
    const first = await open(browser, empty, '#shown')
    times.empty.push(first.time)
    await first.page.context().close()

    const { page, time } = await open(browser, app, '#signIn')
    times.signIn.push(time)
    bytes = await page.evaluate(scriptBytes)

    // The customer has read the page: what its controls lead to is on the phone by now.
    await page.waitForLoadState('networkidle')
    times.tap.push(await page.getByRole('button', { name: 'More' }).evaluate(tap, '#backButton'))
    await page.context().close()
  }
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
      limit: '1.5 times',
    },
    'scripts before it': { measured: `${(bytes / 1000).toFixed(0)} KB`, limit: '150 KB' },
    'tap to next page': { measured: `${tapTime.toFixed(0)} ms`, limit: '100 ms' },
  })
}

await bench()
