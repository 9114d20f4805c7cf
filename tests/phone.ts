import { setTimeout as delay } from 'node:timers/promises'
import type { Browser, Download, Page } from 'playwright-core'
import encodeQR from 'qr'
import type { Delivered, Delivery } from '../simulator/phone/push'
import type { Texts } from '../simulator/phone/texts'
import { setPhoneClock, TIME_ZONE } from './clock'
import { STEP_LIMIT } from './stepLimit'

/** The phone in the customer's hand: the one that was taken last. Every word acts on it. */
export let page: Page

export interface PhoneOptions {
  language?: string
  timeZone?: string
  /** For journeys about just what `hurry` leaves out. */
  isUnhurried?: boolean
}

export async function takePhone(
  browser: Browser,
  { language = 'en', timeZone = TIME_ZONE, isUnhurried }: PhoneOptions,
): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 360, height: 740 },
    hasTouch: true,
    timezoneId: timeZone,
    // Or the machine's would count, which a browser may not even know.
    locale: 'en-IN',
  })
  context.setDefaultTimeout(STEP_LIMIT)
  await setPhoneClock(context)
  if (!isUnhurried) await context.addInitScript(hurry)
  const isRTL = language === 'ar'
  const locale = JSON.stringify({ locale: language, isRTL, css: isRTL ? 'rtl.css' : 'ltr.css' })
  await context.addInitScript(text => {
    // What the customer has chosen since then stays.
    if (!localStorage.getItem('MBLocale')) localStorage.setItem('MBLocale', text)
  }, locale)
  page = await context.newPage()
  if (process.env.SLOW) await slowDown(Number(process.env.SLOW))
  return page
}

/**
 * Runs in the browser, and halves the time of a journey: what appears takes a tap sooner, and features come when they are
 * needed, not ahead.
 */
function hurry(): void {
  const styles = new CSSStyleSheet()
  styles.replaceSync('*, ::before, ::after { animation-duration: 0s !important }')
  document.adoptedStyleSheets.push(styles)
  let app: Window['App']
  Object.defineProperty(window, 'App', {
    get: () => app,
    set(started: Window['App']) {
      app = started
      Object.assign(app.services.FeatureLoader, { loadAhead: async () => {}, loadPagesAhead() {} })
      app.services.PageRoute.settling.moment = 100
    },
  })
}

/** `SLOW=4` slows the phone down four times and makes every answer late: a step that doesn't wait then shows itself. */
async function slowDown(rate: number): Promise<void> {
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setCPUThrottlingRate', { rate })
  await page.context().route('**', route => delay(Math.random() * rate * 100).then(() => route.fallback()))
}

/** Ends the timers of the app that would have ended in so long a wait. */
export const passTime = (milliseconds: number) => page.evaluate(time => window.passTime(time), milliseconds)

/** The phone is put away and looked at again after this time, in which the app's timers have stood still. */
export const sleep = (milliseconds: number) =>
  page.evaluate(time => {
    const { now } = Date
    Date.now = () => now() + time
    document.dispatchEvent(new Event('visibilitychange'))
  }, milliseconds)

/** Types a word as Gboard does: each key sends the whole word so far, and once it is done the keyboard hands it over. */
export async function compose(word: string, isDone = true): Promise<void> {
  const keyboard = await page.context().newCDPSession(page)
  for (let end = 1; end <= word.length; end++) {
    const range = { selectionStart: end, selectionEnd: end }
    await keyboard.send('Input.imeSetComposition', { text: word.slice(0, end), ...range })
  }
  if (isDone) await keyboard.send('Input.insertText', { text: word })
}

export const loseConnection = () => page.context().setOffline(true)
export const regainConnection = () => page.context().setOffline(false)

/** Requests to such addresses fail, until the answer is called. */
export async function cutOff(addresses: string | RegExp): Promise<() => void> {
  let isCut = true
  await page.route(addresses, route => (isCut ? route.abort() : route.fallback()))
  // The route stays: taking it away can leave a request without any answer.
  return () => (isCut = false)
}

/** Requests to such addresses wait, until the answer is called. */
export async function holdBack(addresses: string | RegExp): Promise<() => void> {
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  await page.route(addresses, route => released.then(() => route.fallback()))
  return release
}

/** The bank carries out the requests to an adapter, but its replies wait on their way, until the answer is called. */
export async function holdReplies(adapter: string): Promise<() => void> {
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  await page.route('**', async route => {
    if (!route.request().postData()?.includes(adapter)) return route.fallback()
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
  })
  return release
}

/** The connection breaks when the next request has left the phone: it arrives, but its reply finds nobody. */
export const loseOnTheWay = () =>
  page.route(
    '**',
    route => {
      route.fetch().catch(() => {})
      return route.abort()
    },
    { times: 1 },
  )

/** The lines that the app writes to its log from now on, without the server's port: that may hold any digits. */
export function watchLog(): string[] {
  const lines: string[] = []
  page.on('console', line => lines.push(line.text().replaceAll(new URL(page.url()).host, '')))
  return lines
}

// What a customer does with the phone's own screens, in any language.

export const sheet = () => page.locator('phone-sheet dialog').last()

/** Every sheet has "fail", and "cancel" or "close". */
export const pressOnSheet = (name: keyof Texts) => sheet().locator(`[name=${name}]`).click()

export const pressBackKey = () =>
  page.evaluate(() => document.dispatchEvent(new Event('backbutton', { cancelable: true })))

/** A key presses nothing either that has only just come. */
export async function pressEnter(): Promise<void> {
  await page.locator('body:not(.settling)').waitFor()
  await page.keyboard.press('Enter')
}

/** The bank sends a message to the phone, which must be a simulated one: `?phone=ios`. */
export const push = (delivery: Delivery, message: Delivered['message']) =>
  page.evaluate(detail => document.dispatchEvent(new CustomEvent<Delivered>('pushmessage', { detail })), {
    delivery,
    message,
  })

/** Draws a finger across the screen at this height. */
export async function swipe(from: number, to: number, y = 600, seconds = 0.2): Promise<void> {
  const phone = await page.context().newCDPSession(page)
  // Each touch names its own time, in seconds, however late it reaches the page. None may lie before the page's own.
  const start = (performance.timeOrigin + performance.now()) / 1000
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', timestamp: number, x?: number) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      timestamp,
      touchPoints: x === undefined ? [] : [{ x, y }],
    })
  await touch('touchStart', start, from)
  await touch('touchMove', start + seconds, to)
  await touch('touchEnd', start + seconds)
}

export interface ChosenFile {
  name: string
  mimeType: string
  buffer: Buffer
}

/** A picture of one colour. */
export async function picture(colour = 'teal', side = 600): Promise<ChosenFile> {
  const address = await page.evaluate(
    ({ fillStyle, side }) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side })
      Object.assign(canvas.getContext('2d')!, { fillStyle }).fillRect(0, 0, side, side)
      return canvas.toDataURL()
    },
    { fillStyle: colour, side },
  )
  return { name: 'picture.png', mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1]!, 'base64') }
}

export const qrCode = (text: string): ChosenFile => ({
  name: 'code.gif',
  mimeType: 'image/gif',
  buffer: Buffer.from(encodeQR(text, 'gif', { scale: 6, border: 4 })),
})

/** Shows a picture to the camera, the scanner or the gallery. */
export async function showToPhone(file: ChosenFile): Promise<void> {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), pressOnSheet('choose')])
  await chooser.setFiles(file)
}

export async function photographCheque(front = 'blue'): Promise<void> {
  for (const colour of [front, 'red']) {
    const side = await sheet().elementHandle()
    await showToPhone(await picture(colour))
    await side!.waitForElementState('hidden')
  }
}

export const pickContact = (name: string) => sheet().getByRole('button', { name }).click()

/** Reads the pages of the PDF on screen, and saves it. */
export async function takePdf(): Promise<{ name: string; pages: string[]; file: Download }> {
  await sheet().waitFor()
  const pages = await sheet().locator('.page').allTextContents()
  const [file] = await Promise.all([page.waitForEvent('download'), pressOnSheet('save')])
  return { name: file.suggestedFilename(), pages: pages.map(text => text.replace(/\s+/g, ' ')), file }
}
