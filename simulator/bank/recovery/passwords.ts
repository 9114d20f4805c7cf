import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call, type Fields, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import {
  beginJourney,
  continueJourney,
  proveCard,
  proveCode,
  refuseAnswer,
  type Journey,
  type Step,
} from '../identity/journeys'
import { setPasswords, tellChanged, type PasswordName } from '../identity/passwords'
import { findPerson, findUser, isIdOf } from '../identity/people'
import { STRENGTH } from '../identity/rules'
import { perSession } from '../state'
import { boundPhonesOf } from './phones'

/** New passwords for who can't sign in: the card is a second proof. */
const RECOVERY = 'recovery'
/** New passwords for who is signed in. */
const SIGNED_IN_RECOVERY = 'signedInRecovery'
const BINDING = 'binding'

/** The passwords that the customer has asked for, and proves the right to. */
const asked = perSession<{ names: PasswordName[]; areSet: boolean }>(() => ({ names: [], areSet: false }))

function namesIn({ loginPwdChk, txnPwdChk }: Fields): PasswordName[] {
  const names: PasswordName[] = []
  if (loginPwdChk === 'Y' || loginPwdChk === 'LginPwd') names.push('password')
  if (txnPwdChk === 'Y' || txnPwdChk === 'TxnPwdChk') names.push('transactionPassword')
  return names
}

const tellCode = ({ id }: Customer): ResponseRecord => ({
  otpMessage: `We have sent an OTP to your mobile number that ends in ${id.slice(-3)}.`,
  regenerateOTPTimeoutInSeconds: 30,
})

function begin(call: OpenCall, kind: string, customer: Customer): void {
  beginJourney(call, kind, customer)
  Object.assign(asked(call.session!), { names: namesIn(call.fields), areSet: false })
}

export function takeUserId(call: OpenCall): ResponseRecord[] {
  const customer = findUser(call.bank, call.fields.userId)
  if (!customer) throw new Refusal('There is no such user ID. Please check it, or tap “Forgot user ID?”.')
  begin(call, call.fields.isBinding === 'true' ? BINDING : RECOVERY, customer)
  return [tellCode(customer)]
}

/** Nobody gets another customer's password for a code alone. */
export function takeOwnUserId(call: Call): ResponseRecord[] {
  const { user } = call.session
  const { userId } = call.fields
  if (!isIdOf(user, userId)) throw new Refusal('Please enter the user ID with which you have logged in.')
  begin(call, SIGNED_IN_RECOVERY, user)
  return [{ userId }]
}

export const sendCode = (call: OpenCall): ResponseRecord[] => [
  tellCode(continueJourney(call, [RECOVERY, SIGNED_IN_RECOVERY, BINDING]).customer),
]

export function takeCode(call: OpenCall): ResponseRecord[] {
  proveCode(call, continueJourney(call, [RECOVERY, SIGNED_IN_RECOVERY]), call.fields.otp)
  return [{ rules: [STRENGTH] }]
}

export function takeCard(call: OpenCall): ResponseRecord[] {
  const { bank, fields } = call
  const journey = continueJourney(call, RECOVERY, 'code')
  const named = [findUser(bank, fields.accountId), findPerson(bank, fields.accountId)]
  if (!named.includes(journey.customer)) refuseAnswer(call, journey, 'account number')
  proveCard(call, journey, 'DEBIT', 'pin')
  return [{ rules: [STRENGTH] }]
}

/** Sets what the customer has proved the right to, and nothing else. Who asks again, after a lost reply, is not refused. */
function change(call: OpenCall, customer: Customer): string {
  const state = asked(call.session!)
  const { names } = state
  if (!names.length || namesIn(call.fields).join() !== names.join()) {
    throw new Refusal('These are not the passwords that you have asked for. Please start again.')
  }
  const { loginPassword = '', transactionPassword = '' } = call.fields
  const given = { password: loginPassword, transactionPassword }
  if (!state.areSet || names.some(name => given[name] !== customer[name])) {
    setPasswords(customer, Object.fromEntries(names.map(name => [name, given[name]])))
    state.areSet = true
  }
  return tellChanged(names)
}

/** The last request names once more who wants the new passwords, and brings the code. */
function takeLastRequest(call: OpenCall, kind: string, ...needed: Step[]): Journey {
  const journey = continueJourney(call, kind, ...needed)
  if (!isIdOf(journey.customer, call.fields.userId)) refuseAnswer(call, journey, 'user ID')
  proveCode(call, journey, call.fields.otp)
  return journey
}

export function takePasswords(call: OpenCall): ResponseRecord[] {
  const journey = takeLastRequest(call, RECOVERY, 'code', 'card')
  proveCard(call, journey, 'DEBIT', 'pin')
  return [{ MessageDescription: change(call, journey.customer) }]
}

export const takeOwnPasswords = (call: Call): ResponseRecord[] => [
  { frgtPwdresponse: change(call, takeLastRequest(call, SIGNED_IN_RECOVERY, 'code').customer) },
]

/** Who asks again, because the reply was lost, has given the phone another id since. */
export function bindPhone(call: OpenCall): ResponseRecord[] {
  const journey = takeLastRequest(call, BINDING)
  const { devId } = call.fields
  if (!devId) throw new Refusal('This phone has not told its id. Please update the app.')
  boundPhonesOf(journey.customer).ids.add(devId)
  return [{ MESSAGE_DESCRIPTION: 'This phone is bound to your user ID now.' }]
}
