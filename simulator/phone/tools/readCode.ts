import decodeQR from 'qr/decode.js'

/** The text of the QR code in a picture, if there is one. */
export function readCode(picture: HTMLCanvasElement, timeLimit?: number): string | undefined {
  const pixels = picture.getContext('2d')!.getImageData(0, 0, picture.width, picture.height)
  try {
    return decodeQR(pixels, { timeLimit })
  } catch {
    return undefined
  }
}
