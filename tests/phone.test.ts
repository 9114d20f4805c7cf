/*
 * Drives the simulated phone through a gallery page with a button for each service, and compares
 * what reaches the success or failure callback. Most checks go through `call`, which taps a
 * service, lets the test act on the sheet that opens, and reads the outcome from the page. The
 * first block runs once for each platform, since some answers are objects on Android and JSON text
 * on iOS. The later tests replace the camera, the configuration or the connection, open sheets
 * over the app's own dialogs, and search the built files for traces of the phone.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, describe, expect, it } from 'vitest'
import { TROUBLES } from '../simulator/phone/troubles'
import { useApp } from './app'
import { inApp } from './inside'
import {
  cutOff,
  page,
  photographCheque,
  pickContact,
  picture,
  pressBackKey,
  pressOnSheet,
  qrCode,
  sheet,
  showToPhone,
  takePdf,
} from './phone'
import { button, chooseInMenu, field, messageBox, sees, takeMessage, tap } from './words'

const app = useApp()

/**
 * The accented letter and the rupee sign lie outside ASCII, so a scan that decodes the bytes
 * wrongly gives back a different text.
 */
const CODE = '{"bill":{"name":"Zoë","amount":"₹ 450"}}'
const FAILED = 'The phone could not do this.'

const openGallery = (phone: string) => app.open(`/gallery?phone=${phone}`)

/** Calls a service through its wrapper, does something on the phone, and tells which callback got what. */
async function call(service: string, act?: () => Promise<unknown>) {
  await tap(service)
  await act?.()
  // Reading the text waits until the element is there, so a service may answer late.
  return JSON.parse((await page.locator('#outcome').textContent())!) as {
    success?: unknown
    failure?: unknown
  }
}

/**
 * Gives back a function instead of pressing at once: the sheet opens only after `call` has tapped
 * the service.
 */
const press = (name: Parameters<typeof pressOnSheet>[0]) => () => pressOnSheet(name)

describe.each(['android', 'ios'])('the services of the phone on %s', phone => {
  beforeEach(() => openGallery(phone))

  /** An answer of the services that give iPhones the text of a record. */
  const inForm = (record: object) => (phone === 'ios' ? JSON.stringify(record) : record)
  // The type is checked before parsing, so an object on iOS or a text on Android fails here.
  const recordOf = (answer: unknown) => {
    expect(typeof answer).toBe(phone === 'ios' ? 'string' : 'object')
    return (phone === 'ios' ? JSON.parse(answer as string) : answer) as Record<string, string>
  }

  it.each(['cancel', 'fail'] as const)('each answer in their own way to "%s"', async way => {
    const photoFailure = inForm({ errorMessage: FAILED })
    // Each row holds a service, its whole outcome when cancelled, and what its failure callback
    // gets. Cancelling is often a success: a scan then succeeds with `cancelled: true`, while
    // picking a contact fails with 'cancelled'.
    const table: [string, object, unknown][] = [
      ['Scan a code', { success: { text: '', format: '', cancelled: true } }, FAILED],
      [
        'Photograph a cheque',
        { success: inForm({ message: 'cancelled', frontImage: '', backImage: '' }) },
        FAILED,
      ],
      ['Take a photo', { success: inForm({ image: '' }) }, photoFailure],
      ['Choose a photo', { success: inForm({ image: '', content_type: '' }) }, photoFailure],
      ['Pick a contact', { failure: 'cancelled' }, FAILED],
      ['Share a text', { success: 'cancelled' }, FAILED],
      ['Write a PDF', { success: 'written' }, FAILED],
      ['Share a PDF', { success: 'closed' }, FAILED],
      [
        'Ask for a finger',
        { failure: { code: -2, localizedDescription: 'cancelled' } },
        { code: -1, localizedDescription: FAILED },
      ],
    ]
    for (const [service, cancelled, failure] of table) {
      // What is written already can only be closed.
      const key = service === 'Write a PDF' && way === 'cancel' ? 'close' : way
      expect(await call(service, press(key)), service).toEqual(way === 'cancel' ? cancelled : { failure })
    }
  })

  it('read a code from a picture, after files that hold none', async () => {
    // The event may fire while the test is busy with the sheet, so the page notes it on its body,
    // to be read at the end. Only Android is expected to send it.
    await page.evaluate(() =>
      document.addEventListener('resume', () => (document.body.dataset.resumed = 'yes')),
    )
    // One scan takes all three files, as a refused one leaves the sheet open: text that merely
    // calls itself a PNG, a real picture without a code, then the code. Waiting for each complaint
    // keeps the next file from coming too early.
    const outcome = await call('Scan a code', async () => {
      await showToPhone({ name: 'note.png', mimeType: 'image/png', buffer: Buffer.from('a note') })
      await sheet().getByText('not a picture').waitFor()
      await showToPhone(await picture())
      await sheet().getByText('no QR code').waitFor()
      await showToPhone(qrCode(CODE))
    })
    expect(outcome).toEqual({ success: { text: CODE, format: 'QR_CODE', cancelled: false } })
    expect(await page.locator('body').getAttribute('data-resumed')).toBe(phone === 'android' ? 'yes' : null)
  })

  it('take cheques and photos, and keep to the limits of the gallery', async () => {
    // These are the base64 beginnings of PNG and JPEG files. Cheques stay PNG, while photos come
    // back as JPEG although a PNG is shown.
    const [PNG, JPEG] = [/^iVBORw0KGg/, /^\/9j\//].map(start => expect.stringMatching(start) as string)
    const cheque = await call('Photograph a cheque', async () => {
      await page.getByRole('dialog', { name: 'Front of the cheque' }).waitFor()
      await photographCheque()
    })
    const sides = recordOf(cheque.success)
    expect(sides).toEqual({ message: 'success', frontImage: PNG, backImage: PNG })
    expect(sides.frontImage).not.toBe(sides.backImage)

    const photo = await picture()
    const show = (service: string, file = photo) => call(service, () => showToPhone(file))
    expect(recordOf((await show('Take a photo')).success)).toEqual({ image: JPEG })
    expect(recordOf((await show('Choose a photo')).success)).toEqual({
      image: JPEG,
      content_type: 'image/jpeg',
    })
    // Each file breaks one limit: a GIF, a square of 8 pixels that stays below 1 KB, and a photo
    // that Buffer.concat fills up with zeros to 2049 KB, one more than allowed.
    for (const [file, errorMessage] of [
      [qrCode(CODE), 'The photo must be of the kind jpg, png.'],
      [await picture('teal', 8), 'The photo must have at least 1 KB.'],
      [
        { ...photo, buffer: Buffer.concat([photo.buffer], 2049 * 1024) },
        'The photo may have at most 2048 KB.',
      ],
    ] as const) {
      expect(await show('Choose a photo', file)).toEqual({ failure: inForm({ errorMessage }) })
    }
  })

  it('hand over a contact, and share a text', async () => {
    expect(await call('Pick a contact', () => pickContact('Anil Kumar'))).toEqual({
      success: {
        name: { givenName: 'Anil', formatted: 'Anil Kumar' },
        phoneNumbers: [{ value: '+91 98470 12345' }],
      },
    })
    // Without these permissions the test could not read back what the sheet has copied.
    await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
    expect(await call('Share a text', press('copy'))).toEqual({ success: 'shared' })
    expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('MEERA24')
  })

  it('write a PDF with real text that opens again, and refuse a file that is none', async () => {
    await tap('Write a PDF')
    const { name, pages, file } = await takePdf()
    expect(name).toBe('Receipt.pdf')
    expect(pages).toHaveLength(2)
    expect(pages[0]).toContain('that Meera Pillai has opened a recurring deposit of ₹ 1,20,000.00')
    expect(pages[1]).toContain('Instalment 24 ₹ 5,000.00')
    expect(await page.locator('#outcome').innerText()).toContain('success')

    // Calls the plugin directly to hand it a file of the test's choice. Both callbacks settle the
    // promise, so a refusal gives 'failed' instead of a wait without end.
    const open = (base64: string) =>
      page.evaluate(
        data =>
          new Promise(done =>
            window.cordova!.exec(done, () => done('failed'), 'CorvaneOpenPDF', 'openFile', [
              data,
              'a.pdf',
              'en',
            ]),
          ),
        base64,
      )
    // Not awaited yet: the answer comes when the sheet is left, which `takePdf` does by saving.
    // Awaiting it here would block the test.
    const opened = open(readFileSync(await file.path(), 'base64'))
    expect((await takePdf()).pages).toEqual(pages)
    expect(await opened).toBe('saved')
    // This is valid base64 but no PDF, and is refused without a press on any sheet.
    expect(await open(btoa('no document'))).toBe('failed')
    expect(await call('Open a PDF', press('close'))).toEqual({ success: 'closed' })
  })

  it('know one finger, keep secrets beyond a restart, and have their troubles', async () => {
    expect(await call('Check the sensor')).toHaveProperty('success')
    expect(await call('Ask for a finger', press('touch'))).toHaveProperty('success')
    // The fifth wrong finger ends the request by itself, so nothing else is pressed before the
    // answer.
    const fiveWrong = async () => {
      for (let tries = 0; tries < 5; tries++) await pressOnSheet('wrongFinger')
    }
    expect(await call('Ask for a finger', fiveWrong)).toEqual({
      failure: { code: -1, localizedDescription: 'Biometry is locked out.' },
    })

    expect(await call('Read the secret')).toHaveProperty('failure')
    await call('Keep a secret')
    // Reloading throws away the page's memory, so the secret must have been kept outside it.
    await page.reload()
    expect(await call('Read the secret')).toEqual({ success: 'sesame' })

    // In the first two rows the label that is clicked is also the failure text. The others compare
    // the code alone, as toMatchObject ignores further keys.
    for (const [trouble, service, failure] of [
      ['keychain', 'Read the secret', TROUBLES.keychain],
      ['authenticator', 'Check an MPIN', TROUBLES.authenticator],
      ['finger', 'Check the sensor', { code: -7 }],
      ['sensor', 'Ask for a finger', { code: -6 }],
    ] as const) {
      await page.getByText(TROUBLES[trouble]).click()
      expect(await call(service)).toMatchObject({ failure })
    }
  })
})

it('scans and photographs what a live camera sees, and switches it off again', async () => {
  await openGallery('android')
  // Stands in for a camera with a canvas stream. The code is redrawn every 50 ms because such a
  // stream gets a new frame when its canvas changes. `push` returns the new length, so one less is
  // the index of the stream just added. The handle refers to the live array, which thus includes
  // streams opened later.
  const streams = await page.evaluateHandle(async base64 => {
    const image = Object.assign(new Image(), { src: `data:image/gif;base64,${base64}` })
    await image.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 })
    setInterval(() => canvas.getContext('2d')!.drawImage(image, 150, 80), 50)
    const opened: MediaStream[] = []
    navigator.mediaDevices.getUserMedia = async () => opened[opened.push(canvas.captureStream()) - 1]!
    return opened
  }, qrCode(CODE).buffer.toString('base64'))

  expect(await call('Scan a code')).toMatchObject({ success: { text: CODE } })
  const { image } = (await call('Take a photo', press('shutter'))).success as { image: string }
  const photo = { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(image, 'base64') }
  // One stream for the scan and one for the photo, both ended.
  expect(await streams.evaluate(all => all.map(({ active }) => active))).toEqual([false, false])

  await page.reload()
  // Scanning the photo proves that it shows what the camera saw.
  expect(await call('Scan a code', () => showToPhone(photo))).toMatchObject({ success: { text: CODE } })
})

it('reaches the bank through the HTTP service of a phone that pins the certificate, and nobody else', async () => {
  await app.takePhone()
  // Answers the request for the configuration itself. Playwright asks the route added last first,
  // so a second call overrides the first.
  const goTo = (host: string) =>
    page.route('**/bridgeProps.json', route =>
      route.fulfill({ json: { CONTEXT_URL: `${host}/middleware`, certPinning: 'Y' } }),
    )
  await goTo(app.url)
  await app.signIn('retail', '?phone=android')
  await sees('Meera Pillai')

  await goTo('https://impostor.example')
  const reached: string[] = []
  page.on('request', request => reached.push(new URL(request.url()).host))
  await page.reload()
  await field('Password').fill('Retail@123')
  await tap('Log in')
  expect(await takeMessage()).toContain('connect')
  // A message alone would not prove enough: the page must not even have sent a request to the
  // other host.
  expect(reached).not.toContain('impostor.example')
})

it('fetches a library only when a service needs it, and again after a lost connection', async () => {
  await openGallery('android')
  // The gallery has to stand before the cut, which then hits only what the service fetches for
  // itself.
  await button('Write a PDF').waitFor()
  const reconnect = await cutOff('**/phone/*')
  expect(await call('Write a PDF')).toHaveProperty('failure')
  // The page is not reloaded, so a failed fetch must not be remembered as final.
  reconnect()
  expect(await call('Write a PDF', () => takePdf())).toEqual({ success: 'saved' })
})

it.each(['/', '/mobilefirst/'])('a sheet on %s lies over the app’s dialog and takes its keys', async host => {
  await app.signIn('retail', `${host}?phone=android`)
  await chooseInMenu('Log out')
  const question = messageBox()
  await question.waitFor()
  // The scan is started without awaiting it, since it ends only through what `act` does to the
  // sheet.
  const scan = async (act: () => Promise<unknown>) => {
    const answer = page.evaluate(
      () => new Promise(done => window.cordova!.exec(done, done, 'BarcodeScanner', 'scan', [[]])),
    )
    await page.getByRole('dialog', { name: 'Scan a QR code' }).waitFor()
    await act()
    return answer
  }
  expect(await scan(() => pressBackKey())).toMatchObject({ cancelled: true })
  expect(await scan(() => page.keyboard.press('Escape'))).toMatchObject({ cancelled: true })
  expect(await scan(() => showToPhone(qrCode(CODE)))).toMatchObject({ text: CODE })
  // The back key and Escape closed just the sheets: the question still stands and has the focus
  // again. With no sheet above it, the next back key closes it.
  expect(await question.evaluate(dialog => dialog.contains(document.activeElement))).toBe(true)
  await pressBackKey()
  await question.waitFor({ state: 'detached' })

  // A message that the app shows during a scan must leave the sheet usable, and still be there
  // once the sheet has gone.
  const afterMessage = async () => {
    await inApp(({ root }) => root.showAlert('Meanwhile'))
    await question.waitFor()
    await pressOnSheet('cancel')
  }
  expect(await scan(afterMessage)).toMatchObject({ cancelled: true })
  expect(await takeMessage()).toContain('Meanwhile')
})

it('shows cleaned markup in a dialog, until OK or the back key', async () => {
  await openGallery('android')
  const dialog = page.getByRole('dialog', { name: 'A message with markup in it.' })
  for (const close of [() => tap('OK'), () => pressBackKey()]) {
    await tap('Show markup')
    // The tag is found as an element; had it been escaped, innerHTML would hold `&lt;b&gt;`
    // instead.
    expect(await dialog.innerHTML()).toContain('<b>markup</b>')
    await close()
    await dialog.waitFor({ state: 'detached' })
  }
})

it.each(['dist', 'dist-mobilefirst'])(
  "the customers' files in %s hold nothing of the phone, nor of developers",
  folder => {
    const scripts = (readdirSync(folder, { recursive: true }) as string[]).filter(path =>
      path.endsWith('.js'),
    )
    const others =
      /phone-sheet|simulated phone|pdfmake|pdfjs|Developer Settings|Set Bank Id|MBAAS URL|App Mode/i
    // Without this, a folder with no scripts would pass the search below.
    expect(scripts).not.toEqual([])
    expect(scripts.filter(path => others.test(readFileSync(join(folder, path), 'utf8')))).toEqual([])
  },
)
