import type { Read } from '@/utils/connection/blanks'

/** A phone number comes and goes in the parts in which the bank keeps it. */
export const phoneParts = {
  mobileNumberCountry: '',
  mobileNumberCity: '',
  mobileNumberLocalCode: '',
  homePhoneNumberCountry: '',
  homePhoneNumberCity: '',
  homePhoneNumberLocalCode: '',
  workPhoneNumberCountry: '',
  workPhoneNumberCity: '',
  workPhoneNumberLocalCode: '',
}
export type PhoneParts = typeof phoneParts

/** What the bank has on file. */
export const contactDetails = {
  ...phoneParts,
  workExtenNumber: '',
  personalEmailId: '',
  workEmailId: '',
  /** "CELLPH", "HOMEPH1" or "WORKPH1". */
  preferredPhone: '',
  /** "HOMEEML" or "WORKEML". */
  preferredEMail: '',
  cocdCountryCodes: [{}],
}
export type ContactDetails = Read<typeof contactDetails>

/** What the bank has understood. */
export const contactPreview = { workExtenNumber: '', personalEmailId: '', workEmailId: '', auth: '' }
export type ContactPreview = typeof contactPreview
