import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Fields, type OpenCall } from '../adapter'
import { channelsOf } from '../channels/channels'
import type { Customer } from '../customers'
import { findDevice, HOW_TO_ACTIVATE, vouches, WAY_IN } from '../identity/devices'
import { findUser } from '../identity/people'
import { askForNewPasswords } from '../passwords/expiry'
import { refuseUnboundPhone } from '../recovery/phones'
import { customerInfo } from './customerInfo'
import { relationshipsOf } from './profiles'
import { challengeSignIn } from './stepUp'

/** A phone that is activated for the customer proves itself with a one-time value instead of the password. */
function hasRightSecret(customer: Customer, fields: Fields): boolean {
  return fields.password === undefined ? vouches(customer, fields) : fields.password === customer.password
}

/** Leaves out empty lists: only a later reply has to say that a customer has none of something any more. */
const withoutEmptyLists = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => !Array.isArray(value) || value.length))

export function signIn(call: OpenCall): ResponseRecord[] {
  const { bank, fields } = call
  const customer = findUser(bank, fields.userId)
  if (!customer || !hasRightSecret(customer, fields)) {
    const isByPhone = fields.password === undefined
    if (customer && isByPhone && !findDevice(fields, customer)) {
      throw new Refusal(`This phone is not activated for you any more. ${HOW_TO_ACTIVATE}`)
    }
    throw new Refusal(`The user ID or the ${isByPhone ? 'MPIN' : 'password'} is not right. Please try again.`)
  }
  if (!channelsOf(customer).includes('G')) {
    throw new Refusal(`You do not bank in this app any more. To begin again, ${WAY_IN}.`)
  }
  // An activated phone is known already.
  if (fields.password !== undefined) refuseUnboundPhone(customer, fields.devId)

  const session = bank.sessions.begin(customer)
  call.session = session
  // Who signs in with an MPIN may do without passwords.
  if (customer.expired?.length && fields.password) askForNewPasswords(call, customer, customer.expired)

  return challengeSignIn(session, () => {
    bank.sessions.signIn(session)
    customer.lastSignIn = new Date()
    return [{ ...withoutEmptyLists(customerInfo(session)), relationshipDetails: relationshipsOf(customer) }]
  })
}
