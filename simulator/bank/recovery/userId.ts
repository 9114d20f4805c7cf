import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Fields, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { COUNTRIES, detailsOf, findPerson } from '../identity/people'
import { perCustomer } from '../state'

/** What the bank has on file, under the names of the form. */
function particularsOf(customer: Customer): Fields {
  const { birthday, email, mobile, title: _, gender: __, ...address } = detailsOf(customer)
  return { ...address, name: customer.name, birthday, mailID: email, mobileNumber: mobile }
}

/** The text messages that the bank has sent to a customer. */
export const textsTo = perCustomer<string[]>(() => [])

export const openForm = (): ResponseRecord[] => [
  { country: Object.entries(COUNTRIES).map(([value, content]) => ({ value, content })) },
]

/** The user ID goes to the phone that the bank knows, and to nobody who only knows the customer well. */
export function sendUserId({ bank, fields }: OpenCall): ResponseRecord[] {
  const { firstName = '', lastName = '', accountID, dateDay, dateMonth, dateYear } = fields
  const told: Fields = {
    ...fields,
    name: `${firstName} ${lastName}`,
    birthday: dateYear && [dateYear, dateMonth?.padStart(2, '0'), dateDay?.padStart(2, '0')].join('-'),
  }
  const plain = (text = '') => text.replace(/\s+/g, ' ').trim().toLowerCase()
  const customer = findPerson(bank, accountID)
  const fits =
    customer?.userId &&
    Object.entries(particularsOf(customer)).every(
      ([name, own]) => !told[name]?.trim() || plain(told[name]) === plain(own),
    )
  if (!fits) throw new Refusal('We found no user ID for these details. Please check them.')
  textsTo(customer).push(`Your user ID is ${customer.userId}.`)
  return [
    { message: `We have sent your user ID to your mobile number that ends in ${customer.id.slice(-3)}.` },
  ]
}
