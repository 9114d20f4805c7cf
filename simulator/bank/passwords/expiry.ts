import { Refusal, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { beginJourney } from '../identity/journeys'
import { listPasswords, type PasswordName } from '../identity/passwords'
import { STRENGTH } from '../identity/rules'

/** The journey in which passwords are changed. */
export const NEW_PASSWORDS = 'newPasswords'

/** Refuses what a customer asks for until the passwords that have expired are changed. */
export function askForNewPasswords(call: OpenCall, customer: Customer, expired: PasswordName[]): never {
  beginJourney(call, NEW_PASSWORDS, customer)
  const isDue = (name: PasswordName) => (expired.includes(name) ? 'TRUE' : 'FALSE')
  const message =
    expired.length > 1
      ? `${listPasswords(expired)} have expired. Please choose new ones.`
      : `${listPasswords(expired)} has expired. Please choose a new one.`
  throw new Refusal({
    // The app takes an `errorMessage` with these members for a refused sign-in.
    [call.session?.isSignedIn ? 'genericErrorMsg' : 'errorMessage']: message,
    forceLoginPassword: isDue('password'),
    forceTxnPassword: isDue('transactionPassword'),
    rules: [STRENGTH],
  })
}
