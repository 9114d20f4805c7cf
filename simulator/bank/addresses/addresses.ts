/*
 * Keeps the postal, home and work address of each customer, and reads, shows and changes them.
 * Forms name a state by its number, while the store holds its name: reading turns numbers into
 * names, and showing turns them back. Reading a form changes nothing yet; it gives the changes and
 * a preview, and the changes are stored by a separate call that may come much later. That call
 * also copies the preferred address into the customer's details.
 */
import {
  addressKinds,
  addressParts,
  kinds,
  type AddressDetails,
  type AddressKind,
  type AddressPart,
  type AddressPreview,
  type Preference,
} from '../../../src/viewModels/myProfile/addressReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { changesIn, readChoice, readText } from '../answers'
import type { Customer } from '../customers'
import { readDay, today } from '../dates'
import { COUNTRIES, detailsOf } from '../identity/people'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'
import { choicesOf, countries, countryNamed } from './states'

/** An address in the parts that are sent. All are empty where the customer has none of its kind. */
type Address = Record<AddressPart | 'AddressSince', string>

interface Addresses extends Record<AddressKind, Address> {
  firstName: string
  lastName: string
  preferred: Preference
}

const parts = [...addressParts, 'AddressSince'] as const

/**
 * Builds an address by asking for each part in turn, so that none is missing: a blank address has
 * '' throughout.
 */
const partsFrom = (partOf: (part: keyof Address) => string) =>
  Object.fromEntries(parts.map(part => [part, partOf(part)])) as Address

const NAMES: Record<AddressKind, string> = {
  communication: 'postal address',
  permanent: 'home address',
  work: 'work address',
}

/**
 * The assertion holds as long as each preference belongs to a kind in addressKinds; a new
 * preference needs a kind there.
 */
const kindOf = (preferred: Preference) => kinds.find(kind => addressKinds[kind].preference === preferred)!

/** At first everybody gets their letters at home. */
const addressesOf = perCustomer<Addresses>(customer => {
  const { address, city, state, postalCode, country } = detailsOf(customer)
  // The postal and the home address start as this same object. Changes must therefore replace an
  // address as a whole, since writing to a part of one would alter both.
  const home: Address = {
    AddressLineOne: address,
    AddressLineTwo: '',
    AddressLineThree: '',
    City: city,
    PostalCode: postalCode,
    State: state,
    Country: country,
    AddressSince: '07/15/2010',
  }
  const names = customer.name.split(' ')
  // This takes the last word off the list before the rest is joined as the first name: 'A B C'
  // becomes 'A B' and 'C'. A single word stays the first name.
  const lastName = names.length > 1 ? names.pop()! : ''
  return {
    firstName: names.join(' '),
    lastName,
    preferred: 'Mailing',
    communication: home,
    permanent: home,
    work: partsFrom(() => ''),
  }
})

/** An address with the code of its state, as forms send it. */
const inCodes = (address: Address): Address => ({
  ...address,
  State: choicesOf(address.Country).find(({ content }) => content === address.State)?.value ?? '',
})

/** All addresses in one record, each part under the name of its address. */
const sideBySide = (addresses: Record<AddressKind, Address>) =>
  Object.fromEntries(
    kinds.flatMap(kind => parts.map(part => [`${kind}${part}`, inCodes(addresses[kind])[part]])),
  ) as Record<`${AddressKind}${keyof Address}`, string>

/**
 * Each address comes with its own list of states, because the numbers mean something only within
 * one country.
 */
export function showAddresses({ session }: Call): [Sent<AddressDetails>] {
  const addresses = addressesOf(session.customer)
  const { firstName, lastName, preferred, communication, permanent, work } = addresses
  return [
    {
      ...sideBySide(addresses),
      ...{ firstName, lastName },
      preferredAddress: preferred,
      cocdArrayCountry: countries,
      stateArray: choicesOf(work.Country),
      stateArrayComm: choicesOf(communication.Country),
      stateArrayPerm: choicesOf(permanent.Country),
    },
  ]
}

/**
 * The date is optional, and today still counts. '04/01/2019' is split into month 04, day 01 and
 * year 2019.
 */
function readSince(text: string, what: string): void {
  const [month, day, year] = text.split('/')
  if (text && readDay(day, month, year) > today()) {
    throw new Refusal(`Please check since when you have had your ${what}.`)
  }
}

/**
 * Gives the address in the form in which it is stored, or throws a refusal for the first part that
 * is wrong. A day sent as '2019-04-01T00:00:00' becomes '04/01/2019', and one that already has
 * slashes stays as it is.
 */
function readAddress(fields: Fields, kind: AddressKind): Address {
  const address = partsFrom(part => fields[`${kind}${part}`]?.trim() ?? '')
  // The app sends the day as its first moment.
  address.AddressSince = address.AddressSince.replace(/^(\d+)-(\d+)-(\d+)T.*/, '$2/$3/$1')
  const { AddressLineOne, AddressLineTwo, AddressLineThree, City, PostalCode, State, Country } = address
  // Somebody who has emptied the fields can't empty the choices.
  if (![AddressLineOne, AddressLineTwo, AddressLineThree, City, PostalCode].some(Boolean)) {
    // Drops the leftover country, state and date too, so that the customer counts as having no
    // address of this kind.
    return partsFrom(() => '')
  }
  const what = NAMES[kind]
  readText(AddressLineOne, `the house and the street of your ${what}`)
  // The country has to be settled first, as it decides which state numbers are valid: 17 is one of
  // the 36 for IN, 40 is not.
  const states = choicesOf(countryNamed(Country))
  const code = readChoice(
    states.map(({ value }) => value),
    State,
    `the state of your ${what}`,
  )
  readText(City, `the town of your ${what}`)
  // For India six digits that don't start with 0: 679101 passes, 079101 doesn't. Elsewhere 3 to 10
  // letters or digits, without spaces or hyphens.
  const isPostalCode = Country === 'IN' ? /^[1-9]\d{5}$/ : /^[\dA-Za-z]{3,10}$/
  if (!isPostalCode.test(PostalCode)) throw new Refusal(`Please check the PIN code of your ${what}.`)
  readSince(address.AddressSince, what)
  // The code was chosen from this same list, so the search finds it: 17 in IN is stored as
  // 'Kerala'.
  return { ...address, State: states.find(({ value }) => value === code)!.content }
}

/** What the customer prefers must be there. */
function checkPreferred(addresses: Addresses): void {
  const kind = kindOf(addresses.preferred)
  // The town is enough to tell, since an address is either blank in all its parts or has passed
  // the check for a town.
  if (!addresses[kind].City) {
    throw new Refusal(`Please also enter your ${NAMES[kind]}, which you have marked as preferred.`)
  }
}

function readAddresses(fields: Fields): Addresses {
  const preferences = kinds.map(kind => addressKinds[kind].preference)
  // The members are read in this order, so a form with several mistakes is refused for the topmost
  // one.
  const addresses = {
    firstName: readText(fields.firstName, 'your name'),
    lastName: fields.lastName?.trim() ?? '',
    preferred: readChoice(preferences, fields.preferredAddress, 'the address that you prefer'),
    communication: readAddress(fields, 'communication'),
    permanent: readAddress(fields, 'permanent'),
    work: readAddress(fields, 'work'),
  }
  checkPreferred(addresses)
  return addresses
}

const nameOf = ({ firstName, lastName }: Addresses): string => `${firstName} ${lastName}`.trim()

export function readChanges({ session, fields }: Call): {
  changes: Partial<Addresses>
  preview: Sent<AddressPreview>
} {
  // Both sides of the comparison hold states by name; with the numbers of the form, an untouched
  // address would look changed.
  const wanted = readAddresses(fields)
  return {
    changes: changesIn(wanted, addressesOf(session.customer)),
    preview: { name: nameOf(wanted), ...sideBySide(wanted) },
  }
}

const linesOf = ({ AddressLineOne, AddressLineTwo, AddressLineThree }: Address): string =>
  [AddressLineOne, AddressLineTwo, AddressLineThree].filter(Boolean).join(', ')

/** The rest of the bank knows only the preferred address. */
export function changeAddresses(customer: Customer, changes: Partial<Addresses>): void {
  // Merges into a copy, so that a refusal leaves the store as it was. The check is repeated
  // because other changes may have been carried out since the form was read: one may prefer the
  // work address while another, waiting beside it, empties it.
  const addresses = { ...addressesOf(customer), ...changes }
  checkPreferred(addresses)
  // Writes just the changed members, which keeps what other requests have stored in the meantime.
  Object.assign(addressesOf(customer), changes)
  const preferred = addresses[kindOf(addresses.preferred)]
  const { City: city, State: state, PostalCode: postalCode, Country: country } = preferred
  Object.assign(detailsOf(customer), {
    addressee: nameOf(addresses),
    address: linesOf(preferred),
    ...{ city, state, postalCode, country },
  })
}

const titleOf = (kind: AddressKind): string => NAMES[kind][0]!.toUpperCase() + NAMES[kind].slice(1)

/** For the approvers of a company. */
export function describeChanges({ firstName, lastName, preferred, ...changed }: Partial<Addresses>) {
  const rows: Record<string, string> = {}
  if (firstName !== undefined) rows['First name'] = firstName
  // An empty last name is a change as well, namely its removal, whereas undefined means that it
  // stays.
  if (lastName !== undefined) rows['Last name'] = lastName || '-'
  if (preferred) rows['Preferred address'] = titleOf(kindOf(preferred))
  for (const kind of kinds) {
    const address = changed[kind]
    if (!address) continue
    const { City, PostalCode, State, Country } = address
    // A blank address has no country, and countryNamed would refuse it.
    const country = Country && COUNTRIES[countryNamed(Country)]
    // The work address of the tests reads '3 Canal Road, Ottapalam 679101, Kerala' and then the
    // country. An address that was removed shows as '-'.
    rows[titleOf(kind)] =
      [linesOf(address), `${City} ${PostalCode}`.trim(), State, country].filter(Boolean).join(', ') || '-'
  }
  return rows
}
