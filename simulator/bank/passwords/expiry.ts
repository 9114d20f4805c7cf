import { Refusal, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { beginJourney } from '../identity/journeys'
import { CALLED, type PasswordName } from '../identity/passwords'
import { STRENGTH } from '../identity/rules'

/** The journey in which passwords are changed. */
export const NEW_PASSWORDS = 'newPasswords'

/** Does nothing more for a customer until the passwords that have expired are changed. */
export function askForNewPasswords(call: OpenCall, customer: Customer, expired: PasswordName[]): never {
  beginJourney(call, NEW_PASSWORDS, customer)
  const isDue = (name: PasswordName) => (expired.includes(name) ? 'TRUE' : 'FALSE')
  throw new Refusal({
    errorMessage: `Your ${expired.map(name => CALLED[name]).join(' and your ')} must be changed.`,
    forceLoginPassword: isDue('password'),
    forceTxnPassword: isDue('transactionPassword'),
    rules: [STRENGTH],
  })
}
