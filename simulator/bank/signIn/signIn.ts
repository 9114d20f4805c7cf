import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Fields, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { vouches } from '../identity/devices'
import { findUser } from '../identity/people'
import { askForNewPasswords } from '../passwords/expiry'
import { customerInfo } from './customerInfo'
import { relationshipsOf } from './profiles'
import { challengeSignIn } from './stepUp'

/** A phone that is activated for the customer proves itself with a one-time value instead of the password. */
function hasRightSecret(customer: Customer, fields: Fields): boolean {
  return fields.password === undefined ? vouches(customer, fields) : fields.password === customer.password
}

export function signIn(call: OpenCall): ResponseRecord[] {
  const { bank, fields } = call
  const customer = findUser(bank, fields.userId)
  if (!customer || !hasRightSecret(customer, fields)) {
    const secret = fields.password === undefined ? 'MPIN' : 'password'
    throw new Refusal(`The user ID or the ${secret} is not right. Please try again.`)
  }

  const session = bank.sessions.begin(customer)
  call.session = session
  // Who signs in with an MPIN may do without passwords.
  if (customer.expired?.length && fields.password) askForNewPasswords(call, customer, customer.expired)

  return challengeSignIn(session, () => {
    bank.sessions.signIn(session)
    customer.lastSignIn = new Date()
    return [{ ...customerInfo(session), relationshipDetails: relationshipsOf(customer) }]
  })
}
