import type { Download, Page } from 'playwright-core'
import encodeQR from 'qr'
import type { Texts } from '../simulator/phone/texts'

/** What a customer does with the phone's own screens, in any language. */

export const sheet = (page: Page) => page.locator('phone-sheet dialog').last()

/** Every sheet has "fail", and "cancel" or "close". */
export const pressOnSheet = (page: Page, name: keyof Texts) => sheet(page).locator(`[name=${name}]`).click()

export const pressBackKey = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('backbutton', { cancelable: true })))

export interface ChosenFile {
  name: string
  mimeType: string
  buffer: Buffer
}

/** A picture of one colour. */
export async function picture(page: Page, colour = 'teal', side = 600): Promise<ChosenFile> {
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
export async function showToPhone(page: Page, file: ChosenFile): Promise<void> {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), pressOnSheet(page, 'choose')])
  await chooser.setFiles(file)
}

export async function photographCheque(page: Page): Promise<void> {
  for (const colour of ['blue', 'red']) {
    const side = await sheet(page).elementHandle()
    await showToPhone(page, await picture(page, colour))
    await side!.waitForElementState('hidden')
  }
}

export const pickContact = (page: Page, name: string) => sheet(page).getByRole('button', { name }).click()

/** Reads the pages of the PDF on screen, and saves it. */
export async function takePdf(page: Page): Promise<{ name: string; pages: string[]; file: Download }> {
  await sheet(page).waitFor()
  const pages = await sheet(page).locator('.page').allTextContents()
  const [file] = await Promise.all([page.waitForEvent('download'), pressOnSheet(page, 'save')])
  return { name: file.suggestedFilename(), pages: pages.map(text => text.replace(/\s+/g, ' ')), file }
}
