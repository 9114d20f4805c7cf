import type { Customer } from '../customers'
import { perCustomer } from '../state'

/** The ways to bank, by their codes. */
export const CHANNELS = {
  G: 'This app',
  I: 'Internet banking',
  S: 'SMS banking',
  U: 'USSD banking (by dialling)',
}
export type ChannelCode = keyof typeof CHANNELS

interface Choice {
  /** None until the customer has chosen. */
  channels?: ChannelCode[]
  smsPassword?: string
  ussdPin?: string
}

/** What somebody has chosen, also on the way to a sign-in of their own. */
export const choiceOf = perCustomer<Choice>(() => ({}))

/** Who has never chosen uses a sign-in for the app and for internet banking. */
export const channelsOf = (customer: Customer): ChannelCode[] =>
  choiceOf(customer).channels ?? (customer.userId ? ['G', 'I'] : [])
