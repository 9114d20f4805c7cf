import { markRaw, type Component } from 'vue'
import { firstOf, maybe, textOrNumber, type Read } from '@/utils/connection/blanks'
import { whyNotLoaded } from '@/utils/documents/whyNotLoaded'
import { later, subject } from '../subjects'

const storedPhoto = {
  /** The source of an image; empty when the bank has none. */
  userProfilePic: '',
  PHOTO_MINIMUM_SIZE: maybe(textOrNumber),
  PHOTO_MAXIMUM_SIZE: maybe(textOrNumber),
  PHOTO_FORMAT: maybe(''),
}
export type StoredPhoto = Read<typeof storedPhoto>

type Limit = StoredPhoto['PHOTO_MAXIMUM_SIZE']

const values = () => ({
  /** The customer's photo, as the source of an image. Nothing until the bank has told. */
  userProfilePic: later<string>(),
  userProfilePicPresent: false,
  /** The photo that the customer has just chosen, a JPEG as Base64 text. */
  userProfilePicTemp: '',
  /** What the bank takes, in its own words. The phone checks it. */
  minSize: undefined as Limit,
  maxSize: undefined as Limit,
  imageFormat: later<string>(),
  /** The dialog in which the photo is changed, while it is open. */
  photoDialog: later<Component>(),
})

/** The customer's photo, as the bank keeps it. */
export class Photo extends subject({ values }) {
  /** Asks the bank for the photo, unless it is known. */
  async updateProfilePic(): Promise<void> {
    if (this.userProfilePic !== undefined) return this.showPhoto(this.userProfilePic)
    const { root, services } = this.context
    const customer = () => root.fields.customerInfo?.Cust_Id
    const asked = customer()
    const reply = await services.ActionProcessor.raiseUnasked('loadProfilePic').catch(() => undefined)
    const stored = firstOf(reply, maybe(storedPhoto))
    if (!stored || customer() !== asked) return
    this.minSize = stored.PHOTO_MINIMUM_SIZE
    this.maxSize = stored.PHOTO_MAXIMUM_SIZE
    this.imageFormat = stored.PHOTO_FORMAT
    // One that the customer has chosen meanwhile is newer.
    this.showPhoto(this.userProfilePic ?? stored.userProfilePic)
  }

  showPhoto(source: string): void {
    this.userProfilePic = source
    this.userProfilePicPresent = source !== ''
  }

  /** Opens the dialog for a new photo, above any page. */
  async showprofilePop(_tap?: Event): Promise<void> {
    const { root, services } = this.context
    const { templateUrl = '' } = services.PageProcessor.getPage('ProfilePicPop') ?? {}
    try {
      this.photoDialog = markRaw(await services.FeatureLoader.loadPage(templateUrl))
    } catch (failure) {
      root.showAlertReturnSamePage(whyNotLoaded(failure, root.appLiterals))
    }
  }

  /** What a request holds of the new photo: nothing where the connection sends it beside the request. */
  get enclosedPhoto(): string | undefined {
    return this.context.services.MBaaS.isStepupRealmAvailable() ? this.userProfilePicTemp : undefined
  }
}
