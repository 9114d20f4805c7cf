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

/** Runs in the page: answers when an element that matches is on screen, in milliseconds since the page began. */
async function paintedAt(selector: string): Promise<number> {
  for (;;) {
    const box = document.querySelector(selector)?.getBoundingClientRect()
    await new Promise(resolve => requestAnimationFrame(resolve))
    if (box?.width) return performance.now()
  }
}

/** Opens an address on the phone of a customer who has signed in before. */
async function open(browser: Browser, url: string): Promise<Page> {
  const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true }
  const context = await browser.newContext(phone)
  await context.addInitScript(() => localStorage.setItem('userId', 'retail'))
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await page.goto(url, { waitUntil: 'commit' })
  return page
}

/** Compressed size of the scripts that the page had fetched when it was on screen. */
function scriptBytes(until: number): number {
  return performance
    .getEntriesByType('resource')
    .filter(entry => entry.startTime < until && entry.name.endsWith('.js'))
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
    const emptyPage = await open(browser, empty)
    times.empty.push(await emptyPage.evaluate(paintedAt, '#shown'))
    await emptyPage.context().close()

    const page = await open(browser, app)
    const shownAt = await page.evaluate(paintedAt, '#signIn')
    times.signIn.push(shownAt)
    bytes = await page.evaluate(scriptBytes, shownAt)

    // The customer has read the page: what its controls lead to is on the phone by now.
    await page.waitForLoadState('networkidle')
    const tappedAt = await page.getByRole('button', { name: 'More' }).evaluate((button: HTMLElement) => {
      const now = performance.now()
      button.click()
      return now
    })
    times.tap.push((await page.evaluate(paintedAt, '#backButton')) - tappedAt)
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
