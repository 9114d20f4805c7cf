import { maybe, needed, type Read } from '@/utils/connection/blanks'

/**
 * The addresses of a customer, by the word with which the names of their parts begin: "workCity". The flags tell which
 * one is preferred.
 */
export const addressKinds = {
  /** Where letters go. */
  communication: { tab: 'comm', preference: 'Mailing', flag: 1, states: 'StateCodeComm' },
  permanent: { tab: 'perm', preference: 'Home', flag: 2, states: 'StateCodePerm' },
  work: { tab: 'work', preference: 'Work', flag: 0, states: 'StateCodeWork' },
} as const
export type AddressKind = keyof typeof addressKinds
export type AddressTab = (typeof addressKinds)[AddressKind]['tab']
export type Preference = (typeof addressKinds)[AddressKind]['preference']

export const kinds = Object.keys(addressKinds) as AddressKind[]

/** The parts of an address, in the order in which they are written. */
export const addressParts = [
  'AddressLineOne',
  'AddressLineTwo',
  'AddressLineThree',
  'City',
  'PostalCode',
  'State',
  'Country',
] as const
export type AddressPart = (typeof addressParts)[number]

/** The parts of all addresses, empty. */
export const noAddresses = () =>
  Object.fromEntries(kinds.flatMap(kind => addressParts.map(part => [`${kind}${part}`, '']))) as Record<
    `${AddressKind}${AddressPart}`,
    string
  >

const onFile = {
  ...noAddresses(),
  /** Since when, with the month first. */
  workAddressSince: '',
  communicationAddressSince: '',
  permanentAddressSince: '',
}

const choice = { value: needed(''), content: '' }
export type Choice = Read<typeof choice>

export const addressDetails = {
  ...onFile,
  /** "Mailing", "Home" or "Work". */
  preferredAddress: '',
  firstName: '',
  lastName: '',
  cocdArrayCountry: [choice],
  /** The states in the country of the work address. */
  stateArray: [choice],
  stateArrayComm: [choice],
  stateArrayPerm: [choice],
}
export type AddressDetails = Read<typeof addressDetails>

/** The states of a country that the customer has just chosen. */
export const stateList = { stateFetch: maybe(''), activeTab: '', stateArray: [choice] }
export type StateList = Read<typeof stateList>

/** What the bank has understood, with countries and states in words. */
export const addressPreview = { ...onFile, name: '', auth: '' }
export type AddressPreview = typeof addressPreview
