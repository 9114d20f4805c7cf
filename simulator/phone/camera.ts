import { ask, type Asking } from './ask'
import { element } from './sheet'
import { texts } from './texts'

/** Pictures come from the browser's camera where it has one, and from a chosen file everywhere. */

export type Picture = HTMLCanvasElement

/** No larger than so many pixels on its longer side, and white where the source is clear. */
export function toPicture(source: ImageBitmap | HTMLVideoElement, limit: number): Picture {
  const [width, height] =
    'videoWidth' in source ? [source.videoWidth, source.videoHeight] : [source.width, source.height]
  const scale = Math.min(1, limit / Math.max(width, height))
  const picture = element('canvas', { width: Math.ceil(width * scale), height: Math.ceil(height * scale) })
  const context = picture.getContext('2d')!
  context.fillStyle = 'white'
  context.fillRect(0, 0, picture.width, picture.height)
  context.drawImage(source, 0, 0, picture.width, picture.height)
  return picture
}

export const base64Of = (picture: Picture, type: string) => picture.toDataURL(type).split(',')[1]!

/** A button that asks for a picture among the files. After any other file the sheet stays open. */
export function chooseButton<Answer>(
  { button, say, fail }: Asking<Answer>,
  take: (image: ImageBitmap, file: File) => unknown,
): HTMLButtonElement {
  const input = element('input', { type: 'file', accept: 'image/*' })
  input.onchange = () => {
    const [file] = input.files!
    input.value = ''
    if (!file) return
    createImageBitmap(file)
      .then(
        image => take(image, file),
        () => say(texts().noPicture),
      )
      .catch(fail)
  }
  return button('choose', () => input.click())
}

/** What the camera sees, for as long as the sheet is open. Where there is none it says so, and `onLive` never runs. */
export function viewfinder(open: AbortSignal, onLive: (video: HTMLVideoElement) => void): HTMLElement {
  const note = element('p', { ariaLive: 'polite' }, texts().cameraStarts)
  const video = element('video', { muted: true, playsInline: true, hidden: true, ariaLabel: texts().camera })
  async function start(): Promise<void> {
    const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
    const stop = () => stream.getTracks().forEach(track => track.stop())
    if (open.aborted) return stop()
    open.addEventListener('abort', stop)
    video.srcObject = stream
    await video.play()
    note.remove()
    video.hidden = false
    onLive(video)
  }
  start().catch(() => (note.textContent = texts().noCamera))
  return element('div', {}, note, video)
}

export function takePicture(title: string, limit: number): Promise<Picture | undefined> {
  return ask<Picture>(title, sheet => {
    const choose = chooseButton(sheet, image => sheet.answer(toPicture(image, limit)))
    const offerShutter = (video: HTMLVideoElement) =>
      choose.before(sheet.button('shutter', () => sheet.answer(toPicture(video, limit)), 'main'))
    return { content: [viewfinder(sheet.open, offerShutter)], buttons: [choose] }
  })
}
