import {
  capturePhoto,
  openPhotos,
  readAnswer,
  type Photo as Taken,
  type PhotoFailure,
  type RecordOrText,
} from '@/plugins/native'
import { firstOf, maybe } from '@/utils/connection/blanks'
import { later, subject } from '../subjects'
import { Photo } from './Photo'

const outcome = { successMessage: '' }

const values = () => ({
  /** For a bank's own workflow: of which kind the last photo from the gallery is, as the phone says. */
  content_type: later<string>(),
})

/** A new photo of the customer, from the phone's gallery or its camera. It shows as soon as the bank has it. */
export class NewPhoto extends subject({ values, uses: [Photo] }) {
  picImage(): void {
    const { root } = this.context
    openPhotos(
      ...this.answers(),
      this.minSize,
      this.maxSize,
      root.selectedLocale.locale ?? '',
      this.imageFormat,
    )
  }

  captureImage(): void {
    const { root } = this.context
    capturePhoto(...this.answers(), this.minSize, this.maxSize, root.selectedLocale.locale ?? '')
  }

  /** What follows a photo, or none. While the phone shows its own screen, the customer may have been signed out. */
  private answers() {
    const isHere = this.context.services.PageRoute.stays()
    return [
      (answer: RecordOrText<Taken>) => void (isHere() && this.savePhoto(readAnswer(answer))),
      (failure: RecordOrText<PhotoFailure>) => void (isHere() && this.tellNoPhoto(failure)),
    ] as const
  }

  /** In the phone's own words, which it has none of when it can't do this at all. */
  private tellNoPhoto(failure: RecordOrText<PhotoFailure>): void {
    const { root } = this.context
    const { PHONE_FAILED } = root.appLiterals.APP.MYPROFILE.UPDATEPROFILEPHOTO
    root.showAlertReturnSamePage(readAnswer(failure)?.errorMessage || PHONE_FAILED)
  }

  /** Without an image the customer has chosen none. */
  private async savePhoto({ image, content_type }: Partial<Taken> = {}): Promise<void> {
    if (!image) return
    this.content_type = content_type ?? this.content_type
    const { root, services } = this.context
    const texts = root.appLiterals.APP
    this.userProfilePicTemp = image
    root.showOverlayFlag = true
    const { ActionProcessor } = services
    const saving = ActionProcessor.isOnPage('uploadProfilePic')
      ? ActionProcessor.setEvent('uploadProfilePic')
      : ActionProcessor.setGlobalEvent('uploadProfilePic')
    const reply = await saving.catch(() => undefined)
    root.showOverlayFlag = false
    // The engine has told of an error. The session may have ended meanwhile.
    const answer = firstOf(reply, maybe(outcome))
    if (!answer || this.userProfilePicTemp !== image) return
    if (answer.successMessage.toUpperCase() !== 'SUCCESS') {
      return root.showAlertReturnSamePage(texts.MYPROFILE.UPDATEPROFILEPHOTO.NOT_SAVED)
    }
    this.showPhoto(`data:image/jpeg;base64,${image}`)
    root.displayToast(texts.SUCCESS_MESSAGE.PROFILE_PHOTO_SUCCESS_MSG)
  }
}
