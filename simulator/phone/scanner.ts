import type { ScannedCode } from '../../src/plugins/native'
import { ask } from './ask'
import { chooseButton, toPicture, viewfinder } from './camera'
import { loadTool } from './loadTool'
import { texts } from './texts'

const PIXELS = 1600
const PAUSE = 150

export async function scan(): Promise<ScannedCode> {
  const text = await ask<string>(texts().scanner, sheet => {
    async function watch(video: HTMLVideoElement): Promise<void> {
      const { readCode } = await loadTool('readCode')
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
    return { content: [view], buttons: [chooseButton(sheet, read)] }
  })
  return text === undefined
    ? { text: '', format: '', cancelled: true }
    : { text, format: 'QR_CODE', cancelled: false }
}
