/*
 * Shows the contact details of a customer and turns a submitted form into the changes it asks for.
 * The form has each phone number in three parts, while the details keep one string, so numbers are
 * taken apart on the way out and joined on the way in. A form is read in full and checked together
 * with the stored details, and only the differences go on. These are described for approvers and,
 * once authorised, checked again and written into the details.
 */
import type { ContactDetails } from '../../../src/viewModels/myProfile/contactReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { changesIn, readChoice, readEmail } from '../answers'
import type { Customer } from '../customers'
import { detailsOf, type Details } from '../identity/people'
import type { Sent } from '../sparse'

/** What a customer can change without going to the branch, as approvers know it. */
const NAMES = {
  homePhone: 'Home number',
  workPhone: 'Work number',
  workExtension: 'Extension',
  email: 'Personal e-mail',
  workEmail: 'Work e-mail',
  preferredPhone: 'Preferred phone',
  preferredEmail: 'Preferred e-mail',
}
/**
 * The keys of NAMES decide what can be changed. The mobile number isn't among them, so it can't
 * get into Contacts.
 */
type Name = keyof typeof NAMES
export type Contacts = Pick<Details, Name>

/**
 * From the code that a form sends for a preference to the member that holds the number or address;
 * refuseGaps looks up through these.
 */
const PHONES = { CELLPH: 'mobile', HOMEPH1: 'homePhone', WORKPH1: 'workPhone' } as const
const EMAILS = { HOMEEML: 'email', WORKEML: 'workEmail' } as const
const codesOf = <Code extends string>(codes: Record<Code, string>) => Object.keys(codes) as Code[]

export function showContacts({ session }: Call): [Sent<ContactDetails>] {
  const details = detailsOf(session.customer)
  const { mobile, workExtension, email, workEmail, preferredPhone, preferredEmail } = details
  // An empty number splits into one empty part and leaves the other two undefined. readPhone takes
  // that for an empty field again.
  const [homePhoneNumberCountry, homePhoneNumberCity, homePhoneNumberLocalCode] = details.homePhone.split(' ')
  const [workPhoneNumberCountry, workPhoneNumberCity, workPhoneNumberLocalCode] = details.workPhone.split(' ')
  // The mobile number is kept without blanks, its country code filled up to three digits:
  // "0919447004231" is shown as 91, 944 and 7004231.
  return [
    {
      mobileNumberCountry: String(Number(mobile.slice(0, 3))),
      mobileNumberCity: mobile.slice(3, 6),
      mobileNumberLocalCode: mobile.slice(6),
      homePhoneNumberCountry,
      homePhoneNumberCity,
      homePhoneNumberLocalCode,
      workPhoneNumberCountry,
      workPhoneNumberCity,
      workPhoneNumberLocalCode,
      workExtenNumber: workExtension,
      personalEmailId: email,
      workEmailId: workEmail,
      preferredPhone,
      preferredEMail: preferredEmail,
    },
  ]
}

const INDIA = 91

/** The parts of a number, or nothing where the customer has emptied the field. */
function readPhone(fields: Fields, phone: string, what: string): string {
  const [country, city = '', local = ''] = ['Country', 'City', 'LocalCode'].map(part => fields[phone + part])
  // The country code alone doesn't count as a number, so it may stay in the form when the rest is
  // emptied.
  if (!city && !local) return ''
  const code = Number(country)
  // Area code and local number are checked together, as area codes differ in length: ten digits in
  // India, the first not 0, and 8 to 12 elsewhere.
  const isNumber = (code === INDIA ? /^[1-9]\d{9}$/ : /^\d{8,12}$/).test(city + local)
  if (!code || !isNumber) throw new Refusal(`Please check your ${what}.`)
  return `${code} ${city} ${local}`
}

/** Codes go to the mobile number: a clerk has to see the customer's papers first. */
function refuseOtherMobile(fields: Fields, { mobile }: Details): void {
  const [code = '', ...national] = readPhone(fields, 'mobileNumber', 'mobile number').split(' ')
  // Brings the form's number into the stored shape: "91 944 7004231" becomes "0919447004231". An
  // emptied number becomes "000" and is refused like any other that differs.
  if (code.padStart(3, '0') + national.join('') !== mobile) {
    throw new Refusal('Your mobile number can only be changed at your branch.')
  }
}

function readContacts(fields: Fields): Contacts {
  const { workExtenNumber = '', personalEmailId, workEmailId, preferredPhone, preferredEMail } = fields
  // An extension may be empty, or have up to 20 digits.
  if (!/^\d{0,20}$/.test(workExtenNumber)) throw new Refusal('Please check the extension.')
  return {
    homePhone: readPhone(fields, 'homePhoneNumber', 'home number'),
    workPhone: readPhone(fields, 'workPhoneNumber', 'work number'),
    workExtension: workExtenNumber,
    email: readEmail(personalEmailId, 'your personal e-mail address'),
    workEmail: readEmail(workEmailId, 'your work e-mail address'),
    preferredPhone: readChoice(codesOf(PHONES), preferredPhone, 'the phone that you prefer'),
    preferredEmail: readChoice(codesOf(EMAILS), preferredEMail, 'the e-mail address that you prefer'),
  }
}

/** What is preferred must be there, and so must the phone that an extension belongs to. */
function refuseGaps(details: Details): void {
  const { preferredPhone, preferredEmail, workExtension, workPhone } = details
  if (!details[PHONES[preferredPhone]] || !details[EMAILS[preferredEmail]]) {
    throw new Refusal('Please also enter what you have marked as preferred.')
  }
  if (workExtension && !workPhone) throw new Refusal('Please enter the work number of this extension.')
}

export function readChanges({ session, fields }: Call): Partial<Contacts> {
  const details = detailsOf(session.customer)
  refuseOtherMobile(fields, details)
  const wanted = readContacts(fields)
  // Checks the details as they would be after the change, so a number and the preference for it
  // can come in one form.
  refuseGaps({ ...details, ...wanted })
  return changesIn(wanted, details)
}

export function changeContacts(customer: Customer, changes: Partial<Contacts>): void {
  const details = detailsOf(customer)
  // Another change may have been carried out since the preview. If that one emptied the work
  // number and this one prefers it, each was fine alone, but together they leave a gap.
  refuseGaps({ ...details, ...changes })
  Object.assign(details, changes)
}

const PREFERRED: Record<string, string> = {
  CELLPH: 'Mobile number',
  HOMEPH1: NAMES.homePhone,
  WORKPH1: NAMES.workPhone,
  HOMEEML: NAMES.email,
  WORKEML: NAMES.workEmail,
}

/**
 * A preference is shown by its name, and a number, known by the blank after its country code, with
 * a plus. An extension has no blank and stays as it is; an emptied value becomes "-".
 */
const shown = (value: string) => PREFERRED[value] ?? (/^\d+ /.test(value) ? `+${value}` : value || '-')

/** For the approvers of a company. */
export const describeChanges = (changes: Partial<Contacts>): Record<string, string> =>
  Object.fromEntries(Object.entries(changes).map(([name, value]) => [NAMES[name as Name], shown(value)]))
