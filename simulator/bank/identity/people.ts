import dayjs from 'dayjs'
import { yearsSince } from '../../../src/utils/format/ages'
import type { Bank } from '../Bank'
import { account, newCustomer, type Account, type Customer } from '../customers'
import { perBank, perCustomer } from '../state'
import { isTaken } from './userIds'

/** The countries to which the bank sends letters. */
export const COUNTRIES = {
  IN: 'India',
  AE: 'United Arab Emirates',
  SA: 'Saudi Arabia',
  ES: 'Spain',
  US: 'United States',
}
export type Country = keyof typeof COUNTRIES

/** Whether this is the user ID or the customer id of somebody, in whatever way they have typed it. */
export function isIdOf({ userId, id }: Customer, typed = ''): boolean {
  const wanted = typed.trim().toLowerCase()
  return wanted !== '' && [userId, id].includes(wanted)
}

export const findUser = (bank: Bank, typed?: string): Customer | undefined =>
  bank.customers.find(customer => isIdOf(customer, typed))

/** What the bank has on file of somebody, beside the name. */
export interface Details {
  /** "1990-03-05" */
  birthday: string
  /** With the dialling code, as the app writes it. */
  mobile: string
  /** In its parts: the country's, the city's and the rest. Empty where the customer has none. */
  homePhone: string
  workPhone: string
  workExtension: string
  email: string
  workEmail: string
  /** Where the bank turns first, by the codes of the app. */
  preferredPhone: 'CELLPH' | 'HOMEPH1' | 'WORKPH1'
  preferredEmail: 'HOMEEML' | 'WORKEML'
  title: string
  gender: string
  father: string
  /** The name on letters, which the customer can choose. */
  addressee: string
  address: string
  city: string
  state: string
  postalCode: string
  country: Country
}

/** Everybody was born on one day, and lives in one house. Their mobile number ends like their customer id. */
export const detailsOf = perCustomer<Details>(({ id, name }) => ({
  birthday: '1990-03-05',
  mobile: `09194470${id.slice(-5)}`,
  homePhone: `91 491 25${id.slice(-5)}`,
  workPhone: '',
  workExtension: '',
  email: `${id}@example.com`,
  workEmail: '',
  preferredPhone: 'CELLPH',
  preferredEmail: 'HOMEEML',
  title: '',
  gender: '',
  father: `Raghavan ${name.split(' ').at(-1)}`,
  addressee: name,
  address: '14 Temple Road',
  city: 'Palakkad',
  state: 'Kerala',
  postalCode: '678001',
  country: 'IN',
}))

/** The mobile number without the dialling code, as billers and operators know it. */
export const shortMobileOf = (customer: Customer): string => detailsOf(customer).mobile.slice(-10)

/** In full years. */
export const ageOf = (customer: Customer): number => yearsSince(dayjs(detailsOf(customer).birthday).toDate())

const person = (id: string, name: string, ...accounts: Account[]) =>
  newCustomer({ userId: '', password: '', id, name, accounts })

/** People who have an account and a card here, and no sign-in yet. */
export const prospectsOf = perBank<Customer[]>(() => [
  person(
    '100080117',
    'Anil Kumar',
    account('savings', '501008011702', '', '18400.00'),
    account('current', '502008011736', 'Tea stall', '5230.00'),
  ),
  person('100080254', 'Sunita Rao', account('savings', '501008025449', '', '7320.50')),
  person(
    '100080391',
    'Gopal Das',
    account('savings', '501008039175', '', '41000.00'),
    account('deposit', '601008039120', 'For the roof', '60000.00'),
  ),
  person('100080528', 'Rekha Nair', account('savings', '501008052813', '', '12650.00')),
  person('100080665', 'Yusuf Ali', account('savings', '501008066587', '', '9410.75')),
])

/** Anybody with an account here, by the customer id or an account number. */
export function findPerson(bank: Bank, ...ids: (string | undefined)[]): Customer | undefined {
  const wanted = ids.map(id => id?.trim()).filter(Boolean)
  return [...bank.customers, ...prospectsOf(bank)].find(({ id, accounts }) =>
    wanted.some(one => one === id || accounts.some(({ number }) => number === one)),
  )
}

/** Gives somebody a sign-in, whose user ID is made of the name: "anil.kumar". */
export function register(bank: Bank, customer: Customer, password: string): void {
  const stem = customer.name.toLowerCase().replaceAll(' ', '.')
  let userId = stem
  for (let at = 2; isTaken(bank, userId); at += 1) userId = `${stem}${at}`
  Object.assign(customer, { userId, password })
  bank.enrol(customer)
  const prospects = prospectsOf(bank)
  prospects.splice(prospects.indexOf(customer), 1)
}
