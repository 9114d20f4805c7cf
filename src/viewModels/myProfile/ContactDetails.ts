import { firstOf, maybe, withKnown, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isBlank } from '@/utils/format/amounts'
import { joinPhone, splitPhone, type Countries } from '@/utils/format/phones'
import { openForm } from '../forms'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { contactDetails, contactPreview, phoneParts, type PhoneParts } from './contactReplies'

const PHONES = ['mobileNumber', 'workPhoneNumber', 'homePhoneNumber'] as const
type Phone = (typeof PHONES)[number]
type Parts = [country: string, city: string, local: string]

const partsIn = (details: PhoneParts, phone: Phone): Parts => [
  details[`${phone}Country` as const],
  details[`${phone}City` as const],
  details[`${phone}LocalCode` as const],
]

/** The zero that is dialled before a city at home has no place behind the country's code. Not all countries have one. */
const behindCode = (code: string, national: string, countries: Countries): string =>
  countries.findFormat(code) ? national.replace(/^0/, '') : national

/** How long the parts are of a number that the customer has typed. */
const COUNTRY_DIGITS = 3
const CITY_DIGITS = 3

const blankForm = () => ({
  ...phoneParts,
  // As their fields hold them.
  mobileNumberComplete: '',
  homePhoneNumberComplete: '',
  workPhoneNumberComplete: '',
  workExtenNumber: '',
  personalEmail: '',
  workEmail: '',
  prefPhn: '',
  prefEmail: '',
  /** Which phone is ticked as the preferred one: home, work, mobile. */
  phn: [false, false, false],
  /** Which e-mail address is ticked as the preferred one: work, personal. */
  email: [false, false],
  /** The numbers as they were when the form opened: in the bank's parts, and in the fields. */
  received: phoneParts,
  opened: { mobileNumber: '', workPhoneNumber: '', homePhoneNumber: '' },
  confirmResponse: contactPreview,
  responseText: '',
  isBack: false,
  // For a bank's own workflow. Only the first two are ever filled.
  mobileNumber: '',
  cocdCountryCodes: [] as object[],
  homePhnNumber: '',
  workPhnNumber: '',
  workExtensionNumber: '',
  transactionPwD: '',
})

export class UpdateContactModel extends subject({ values: blankForm }) {
  resetupdateContactModel(): void {
    this.forget()
  }

  get auth(): string {
    return this.confirmResponse.auth
  }

  /** The customer has both a mobile number and a personal e-mail address. @forBanks */
  get validatePrsEmailOrMob(): boolean {
    return this.mobileNumberLocalCode !== '' && this.personalEmail !== ''
  }

  isEmpty(val: string | null | undefined): boolean {
    return isBlank(val)
  }

  takeNumbers(received: PhoneParts): void {
    const { PhoneFormatConfigProcessor: phones } = this.context.services
    this.received = received
    this.mobileNumber = partsIn(received, 'mobileNumber').join('')
    for (const phone of PHONES) {
      const [, city, local] = partsIn(received, phone)
      const code = this.receivedCode(phone)
      const national = behindCode(code, city + local, phones)
      this.opened[phone] = code ? joinPhone(code, national, phones) : national
      this[`${phone}Complete`] = this.opened[phone]
    }
  }

  /** Makes the numbers ready to be sent. One that the customer has left alone goes back as it came. */
  splitNumbers(): void {
    for (const phone of PHONES) {
      const [country, city, local] = this.partsOf(phone)
      Object.assign(this, {
        [`${phone}Country`]: country,
        [`${phone}City`]: city,
        [`${phone}LocalCode`]: local,
      })
    }
  }

  /** Without a country a number is one of the bank's own. */
  private receivedCode(phone: Phone): string {
    const [country] = partsIn(this.received, phone)
    return (
      country.replace(/^\+?0*/, '') ||
      (this.context.services.PhoneFormatConfigProcessor.findHomeCountry() ?? '')
    )
  }

  private partsOf(phone: Phone): Parts {
    const { PhoneFormatConfigProcessor: phones } = this.context.services
    const number = this[`${phone}Complete`]
    const received = partsIn(this.received, phone)
    if (number === this.opened[phone]) return received
    if (this.isEmpty(number)) return ['', '', '']
    const receivedCode = this.receivedCode(phone)
    const { code = receivedCode, national } = splitPhone(number, phones)
    const country = code.padStart(COUNTRY_DIGITS, '0')
    const [, city] = received
    const dialled = code === receivedCode && behindCode(code, city, phones)
    return dialled && national.startsWith(dialled)
      ? [country, city, national.slice(dialled.length)]
      : [country, national.slice(0, CITY_DIGITS), national.slice(CITY_DIGITS)]
  }
}

/** Of several flags only one can hold. */
const onlyAt = (flags: boolean[], index: number) => flags.map((isTicked, at) => isTicked && at === index)

const values = (context: ViewModelContext) => ({ updateContactModel: new UpdateContactModel(context) })

/** The customer's phone numbers and e-mail addresses, and which of them the bank is to use. */
export class ContactDetails extends subject({ values }) {
  initUpdateContactDetails(records?: ResponseRecord[]): void {
    openForm(this.updateContactModel, firstOf(records, maybe(contactDetails)), details =>
      this.beginContact(details),
    )
  }

  private beginContact(details: Read<typeof contactDetails>): void {
    const { updateContactModel: model } = this
    model.resetupdateContactModel()
    const {
      preferredPhone,
      preferredEMail,
      workExtenNumber,
      personalEmailId,
      workEmailId,
      cocdCountryCodes,
    } = details
    model.takeNumbers(details)
    Object.assign(model, {
      workExtenNumber,
      cocdCountryCodes,
      personalEmail: personalEmailId,
      workEmail: workEmailId,
      prefPhn: preferredPhone,
      prefEmail: preferredEMail,
      phn: ['HOMEPH1', 'WORKPH1', 'CELLPH'].map(phone => phone === preferredPhone),
      email: ['WORKEML', 'HOMEEML'].map(email => email === preferredEMail),
    })
  }

  /** @forBanks */
  checkPhnPreference(value: string, index: number): void {
    const { updateContactModel: model } = this
    model.phn = onlyAt(model.phn, index)
    model.prefPhn = model.phn[index] ? value : ''
  }

  /** @forBanks */
  checkEmailPreference(value: string, index: number): void {
    const { updateContactModel: model } = this
    model.email = onlyAt(model.email, index)
    model.prefEmail = model.email[index] ? value : ''
  }

  makeUpdateContactResponse(): void {
    this.context.root.resetAuthorisation()
    this.updateContactModel.splitNumbers()
  }

  initUpdateContactDetailsConfirm(records?: ResponseRecord[]): void {
    const { updateContactModel: model } = this
    model.isBack = false
    model.confirmResponse = withKnown(firstOf(records, contactPreview), {
      workExtenNumber: model.workExtenNumber,
      personalEmailId: model.personalEmail,
      workEmailId: model.workEmail,
    })
  }

  initUpdateContactSuccesspage(records?: ResponseRecord[]): void {
    this.updateContactModel.responseText = firstOf(records, { successMessage: '' }).successMessage
  }
}
