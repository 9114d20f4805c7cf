import type { Feature } from '../Feature'

/** The ways in which a customer can bank: the app, internet banking, SMS and USSD. */
export const channels = { adapters: {} } satisfies Feature
