import type { StoredPhoto } from '../../../src/viewModels/myProfile/Photo'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

/** The least and the most that a photo can have, in kilobytes. */
const SMALLEST = 1
const LARGEST = 2048

/** How the pictures that the bank takes begin, in Base64. */
const KINDS = { 'image/jpeg': '/9j/', 'image/png': 'iVBORw0KGgo' }

const photoOf = perCustomer(() => ({ source: '' }))

/** The app names whose profile it shows. The user may have turned to another one since. */
function ownerOf({ session, fields }: Call): Customer {
  if (fields.custId !== session.customer.id) throw new Refusal('This profile is not open any more.')
  return session.customer
}

/** The source of an image, when this is one that the bank takes. */
function readPhoto(photo = ''): string {
  const kind = Object.entries(KINDS).find(([, beginning]) => photo.startsWith(beginning))?.[0]
  if (!kind || !/^[\w+/]+={0,2}$/.test(photo)) {
    throw new Refusal('This is not a picture that we can show. Please choose another photo.')
  }
  const kilobytes = Buffer.byteLength(photo, 'base64') / 1024
  if (kilobytes < SMALLEST) throw new Refusal('This photo is too small. Please choose a larger one.')
  if (kilobytes > LARGEST) {
    throw new Refusal(`This photo is too large. It may have at most ${LARGEST / 1024} MB.`)
  }
  return `data:${kind};base64,${photo}`
}

export const profilePhoto = {
  adapters: {
    LoadProfilePicService: (call): Sent<StoredPhoto>[] => [
      {
        userProfilePic: photoOf(ownerOf(call)).source,
        PHOTO_MINIMUM_SIZE: SMALLEST,
        PHOTO_MAXIMUM_SIZE: LARGEST,
        PHOTO_FORMAT: 'JPEG,PNG',
      },
    ],
    UploadProfilePicService(call) {
      // One of the two connections sends the photo beside the request.
      photoOf(ownerOf(call)).source = readPhoto(call.photo ?? call.fields.data)
      return [{ successMessage: 'SUCCESS' }]
    },
  },
  optionalMembers: ['PHOTO_MINIMUM_SIZE', 'PHOTO_MAXIMUM_SIZE', 'PHOTO_FORMAT'],

  stubs({ customer: { id: custId }, ask }) {
    ask('LoadProfilePicService', { custId })
    const data = KINDS['image/jpeg'] + 'A'.repeat(2048)
    ask('UploadProfilePicService', { custId, data })
  },
} satisfies Feature
