/*
 * Registers a customer for the app in four requests: the account, the code, the card and the
 * passwords. The first opens a journey in the session, and each later one continues it and names
 * the proofs that must have been given by then. The customer therefore comes from the journey and
 * not from the fields of later requests. The last step checks both proofs again before it sets
 * anything, and keeps its welcome in the session for a repeated request.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { HOW_TO_ACTIVATE, WAY_IN } from '../identity/devices'
import { beginJourney, continueJourney, proveCard, proveCode } from '../identity/journeys'
import { setPasswords } from '../identity/passwords'
import { findPerson, register } from '../identity/people'
import { STRENGTH } from '../identity/rules'
import { perSession } from '../state'

const NEW_USER = 'newUser'

/** What has come of a registration. */
const resultOf = perSession<{ welcome?: string }>(() => ({}))

/** Names who registers. Nobody learns a name before they have proved that it is theirs. */
const describe = ({ id, name }: Customer) => ({ CustId: id, Name: name })

/**
 * An empty `userId` marks a customer who is not registered yet.
 */
function refuseUser({ userId }: Customer): void {
  if (userId) throw new Refusal(`There is a user ID for this account already. Please go back, and ${WAY_IN}.`)
}

export function begin(call: OpenCall): ResponseRecord[] {
  const customer = findPerson(call.bank, call.fields.accountId)
  if (!customer) throw new Refusal('We have no account with this number. Please check it.')
  refuseUser(customer)
  if (call.fields.facility !== 'T') throw new Refusal('Please choose what you want to do in the app.')
  beginJourney(call, NEW_USER, customer)
  return [{ CustId: customer.id }]
}

export function takeCode(call: OpenCall): ResponseRecord[] {
  const journey = continueJourney(call, NEW_USER)
  proveCode(call, journey, call.fields.otp)
  return [describe(journey.customer)]
}

export function takeCard(call: OpenCall): ResponseRecord[] {
  // Without the proof 'code' in this journey the card is not even looked at.
  const journey = continueJourney(call, NEW_USER, 'code')
  proveCard(call, journey, 'DEBIT', 'pin')
  return [{ ...describe(journey.customer), rules: [STRENGTH] }]
}

/** Who sends the passwords again, because the reply was lost, is registered already. */
export function takePasswords(call: OpenCall): ResponseRecord[] {
  const journey = continueJourney(call, NEW_USER, 'code', 'card')
  const { customer } = journey
  const { loginPassword = '', transactionPassword = '', BUILDTYPE } = call.fields
  const result = resultOf(call.session!)
  // After the first success the customer has a user ID, so a repeated request would end in
  // `refuseUser`. The kept welcome answers it instead.
  if (!result.welcome) {
    refuseUser(customer)
    // The last request brings the proofs once more.
    proveCode(call, journey, call.fields.otp)
    proveCard(call, journey, 'DEBIT', 'pin')
    // Passwords that are refused must throw here, before `register`, or the customer would be
    // registered without them.
    setPasswords(customer, { password: loginPassword, transactionPassword })
    register(call.bank, customer, loginPassword)
    const next = BUILDTYPE === 'MPIN' ? ` This phone is not activated yet. ${HOW_TO_ACTIVATE}` : ''
    // The user ID can be read only now, because `register` has just given it.
    result.welcome = `Welcome, ${customer.name}. Your user ID is ${customer.userId}.${next}`
  }
  return [{ ...describe(customer), MessageDescription: result.welcome }]
}
