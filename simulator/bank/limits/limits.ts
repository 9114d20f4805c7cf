/** How much a customer can send to others on one day. */
import type { Customer } from '../customers'
import { paise, type Paise } from '../money'
import { perCustomer } from '../state'

/** The limit that holds until the customer chooses another, and the highest that can be chosen. */
const OFFERS = {
  retail: { usual: paise('500000'), highest: paise('1000000') },
  corporate: { usual: paise('2500000'), highest: paise('5000000') },
}
export const offerFor = ({ kind }: Customer) => OFFERS[kind]

export const choiceOf = perCustomer<{ limit?: Paise }>(() => ({}))

export const limitOf = (customer: Customer): Paise => choiceOf(customer).limit ?? offerFor(customer).usual
