import { subject } from '../subjects'

const values = () => ({
  /** The customer's photo, as the source of an image. */
  userProfilePic: '',
  userProfilePicPresent: false,
  /** The photo that the customer has just chosen, a JPEG as Base64 text. */
  userProfilePicTemp: '',
})

export class Photo extends subject({ values }) {}
