import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Fields, type OpenCall } from '../adapter'
import { channelsOf } from '../channels/channels'
import type { Customer } from '../customers'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { findUser } from '../identity/people'
import { askForProof, REGISTRATION } from '../registration/registrations'

/** Somebody has named a user ID, and has yet to give its password. */
const USER_ID = 'userId'

/** What the app is told to do with a user: nothing, where only the branch can help. */
function whereTo({ BUILDTYPE }: Fields, customer: Customer): string {
  if (channelsOf(customer).includes('G')) return BUILDTYPE === 'MPIN' ? 'Activation' : 'Login'
  return customer.kind === 'corporate' ? '' : 'Password'
}

/** The activation of a phone goes on with the customer of the session that begins here. */
export function takeUserId(call: OpenCall): ResponseRecord[] {
  const customer = findUser(call.bank, call.fields.userId)
  if (!customer) throw new Refusal('We don’t know this user ID. Please check it.')
  beginJourney(call, USER_ID, customer)
  return [{ whereToNavigate: whereTo(call.fields, customer) }]
}

export function takePassword(call: OpenCall): ResponseRecord[] {
  const journey = continueJourney(call, [USER_ID, REGISTRATION])
  const { customer } = journey
  if (call.fields.password !== customer.password) refuseAnswer(call, journey, 'password')
  beginJourney(call, REGISTRATION, customer)
  return [{ message: 'You have internet banking. Would you like to use the app too?' }]
}

/** Who wants the app beside internet banking has to give a code first. */
export function sendCode(call: OpenCall): ResponseRecord[] {
  const { customer } = continueJourney(call, REGISTRATION)
  return [askForProof(customer)]
}
