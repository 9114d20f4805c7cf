/*
 * Takes pictures of cheques and photos, from the camera or from a chosen file, and returns them as
 * base64 without the data URL's prefix. Cancelling is no error here: the answer then has empty
 * images. The photo functions also check the bank's limits, and `withMessage` turns whatever they
 * throw into the failure object that the app expects.
 */
import type { ChequeImages, ChequeLabels, Photo, PhotoFailure } from '../../src/plugins/native'
import { ask } from './ask'
import { base64Of, chooseButton, takePicture, toPicture } from './camera'
import { bytesOf } from './files'
import { element } from './sheet'
import { texts, withValue } from './texts'

const PIXELS = 1024
const JPEG = 'image/jpeg'

/** Kilobytes, as the bank has named them. It may have named none. */
type Limit = number | string | null

export async function captureImage(options: Partial<ChequeLabels> | [ChequeLabels]): Promise<ChequeImages> {
  const { frontSideText, backSideText } = Array.isArray(options) ? options[0] : options
  const front = await takePicture(frontSideText ?? texts().front, PIXELS)
  // The back is asked for only once there is a front, and cancelling either one gives up both.
  const back = front && (await takePicture(backSideText ?? texts().back, PIXELS))
  if (!back) return { message: 'cancelled', frontImage: '', backImage: '' }
  return {
    message: 'success',
    frontImage: base64Of(front, 'image/png'),
    backImage: base64Of(back, 'image/png'),
  }
}

/**
 * A limit of null sets no bound: as a minimum it counts as 0, as a maximum it becomes `Infinity`.
 * Both ends are allowed, so with a maximum of "200" a file of 204800 bytes still passes.
 */
function checkSize(bytes: number, minSize: Limit, maxSize: Limit, locale: string): void {
  const kilobytes = bytes / 1024
  if (kilobytes < Number(minSize)) throw new Error(withValue(texts(locale).tooSmall, minSize))
  if (kilobytes > (Number(maxSize) || Infinity)) throw new Error(withValue(texts(locale).tooLarge, maxSize))
}

/** The bank may write "jpg", "JPEG,PNG" or "image/jpeg". */
function checkFormat(type: string, formats: string | null, locale: string): void {
  // "JPG,PNG" gives jpeg and png, and "image/jpeg" gives image and jpeg, so a file of type
  // image/jpeg matches either.
  const kindsOf = (text: string): string[] => text.toLowerCase().replaceAll('jpg', 'jpeg').match(/\w+/g) ?? []
  if (formats && !kindsOf(formats).includes(type.replace('image/', ''))) {
    throw new Error(withValue(texts(locale).wrongFormat, formats))
  }
}

const withMessage =
  <Arguments extends unknown[]>(run: (...args: Arguments) => Promise<Photo>) =>
  (...args: Arguments) =>
    run(...args).catch((error: Error) =>
      Promise.reject({ errorMessage: error.message } satisfies PhotoFailure),
    )

export const capturePhoto = withMessage(async (minSize: Limit, maxSize: Limit, locale: string) => {
  const picture = await takePicture(texts().camera, PIXELS)
  if (!picture) return { image: '' }
  const image = base64Of(picture, JPEG)
  // Measures the decoded bytes, since base64 text is about a third longer than the picture.
  checkSize(bytesOf(image).length, minSize, maxSize, locale)
  return { image }
})

/** The limits are for the file as it was chosen. The app always gets a JPEG of it. */
export const choosePhoto = withMessage(
  async (minSize: Limit, maxSize: Limit, locale: string, formats: string | null) => {
    const photo = await ask<Photo>(texts().gallery, sheet => ({
      content: [element('p', {}, texts().fromFiles)],
      buttons: [
        chooseButton(sheet, (image, file) => {
          // Both checks come before the answer, so a file that breaks a limit goes to the sheet's
          // `fail` and is never converted.
          checkFormat(file.type, formats, locale)
          checkSize(file.size, minSize, maxSize, locale)
          sheet.answer({ image: base64Of(toPicture(image, PIXELS), JPEG), content_type: JPEG })
        }),
      ],
    }))
    return photo ?? { image: '', content_type: '' }
  },
)
