/*
 * Plays the phone's QR scanner on a sheet and turns its outcome into the app's `ScannedCode`. The
 * live camera goes through the loop in `watch`, while chosen files and sample pictures share
 * `read`, which looks once. A text passed to `sheet.answer` becomes the result of `ask`, and
 * `undefined` from there becomes a cancelled scan.
 */
import type { ScannedCode } from '../../src/plugins/native'
import { CODES, type CodeName } from '../codes'
import { ask, type Asking } from './ask'
import { chooseButton, toPicture, viewfinder } from './camera'
import { loadTool } from './loadTool'
import { element } from './sheet'
import { texts } from './texts'

const PIXELS = 1600
const PAUSE = 150

/** Pictures to point the camera at, for who has none at hand. */
function sampleCodes(sheet: Asking<string>, read: (image: ImageBitmap) => Promise<void>): HTMLElement {
  const buttons = (Object.keys(CODES) as CodeName[]).map(name => {
    const picture = element('img', { src: `/codes/${name}.gif`, alt: '' })
    const button = sheet.button(name, async () => {
      // `createImageBitmap` rejects an image that has not finished loading, so the decoding is
      // awaited first.
      await picture.decode()
      return read(await createImageBitmap(picture))
    })
    button.prepend(picture)
    return button
  })
  return element('div', { className: 'codes' }, ...buttons)
}

export async function scan(): Promise<ScannedCode> {
  const text = await ask<string>(texts().scanner, sheet => {
    async function watch(video: HTMLVideoElement): Promise<void> {
      const { readCode } = await loadTool('readCode')
      // Closing the sheet ends the loop at its next check, at most one pause and one reading
      // later.
      while (!sheet.open.aborted) {
        const found = readCode(toPicture(video, PIXELS))
        if (found !== undefined) return sheet.answer(found)
        await new Promise(resolve => setTimeout(resolve, PAUSE))
      }
    }
    async function read(image: ImageBitmap): Promise<void> {
      // A file has no next frame, so it gets all the time it needs.
      const found = (await loadTool('readCode')).readCode(toPicture(image, PIXELS), Infinity)
      if (found === undefined) sheet.say(texts().noCode)
      else sheet.answer(found)
    }
    const view = viewfinder(sheet.open, video => watch(video).catch(sheet.fail))
    return { content: [view, sampleCodes(sheet, read)], buttons: [chooseButton(sheet, read)] }
  })
  // The format can be fixed because `readCode` decodes nothing but QR codes.
  return text === undefined
    ? { text: '', format: '', cancelled: true }
    : { text, format: 'QR_CODE', cancelled: false }
}
