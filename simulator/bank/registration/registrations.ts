import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type OpenCall } from '../adapter'
import { channelOffer } from '../channels/offer'
import type { Account, Customer } from '../customers'
import {
  beginJourney,
  continueJourney,
  proveCard,
  proveCode,
  WHOLE_CARD,
  type Journey,
  type Step,
} from '../identity/journeys'
import { setPasswords } from '../identity/passwords'
import { detailsOf, findPerson, register, type Details } from '../identity/people'
import { PASSWORD_RULES, STRENGTH } from '../identity/rules'
import { proofs } from '../proofs'
import { perSession } from '../state'

export const REGISTRATION = 'registration'
/** The journey of who asks after a request: it takes the proofs of a registration. */
export const ENQUIRY = 'enquiry'

/** By what somebody proves who they are: a code, a card, or one after the other. The app knows these names. */
const PROOFS = {
  LGOTP: ['code'],
  LGDC: ['card'],
  LGCC: ['card'],
  LGOTP_LGDC: ['code', 'card'],
  LGOTP_LGCC: ['code', 'card'],
} as const satisfies Record<string, Step[]>

interface Terms {
  authMode: keyof typeof PROOFS
  needsTransactionPassword?: boolean
}

/** One customer for each way to register, by customer ids. */
const TERMS: Partial<Record<string, Terms>> = {
  100080117: { authMode: 'LGOTP_LGDC', needsTransactionPassword: true },
  100080254: { authMode: 'LGOTP_LGCC' },
  100080528: { authMode: 'LGDC' },
  100080665: { authMode: 'LGCC' },
}
/** What a customer has to prove. Where there is a user ID already, a code is enough. */
export const termsOf = ({ id, userId }: Customer): Terms =>
  (userId ? undefined : TERMS[id]) ?? { authMode: 'LGOTP' }

/** What somebody has chosen before the registration is complete. */
export const registrationOf = perSession(() => ({
  details: {} as Partial<Details>,
  /** Accounts that are not to show in the app. */
  leftOut: [] as Account[],
  isDone: false,
}))

/** Whom the form is about. It tells nobody what was wrong in it. */
export function identify({ bank, fields }: OpenCall): Customer {
  const { customerId, accountNo, firstName, midName, lastName, mobile } = fields
  const person = findPerson(bank, customerId || accountNo)
  const name = [firstName, midName, lastName].filter(Boolean).join(' ')
  const birthday = [fields.dobYear, fields.dobMonth, fields.dobDay].join('-')
  const isRight =
    person &&
    (!accountNo || person.accounts.some(({ number }) => number === accountNo)) &&
    name.toLowerCase() === person.name.toLowerCase() &&
    birthday === detailsOf(person).birthday &&
    mobile === detailsOf(person).mobile
  if (!isRight) {
    throw new Refusal('These details are not what we have on file. Please check them, or ask at your branch.')
  }
  return person
}

/** What the page is told on which the first proof is given. */
export function askForProof(customer: Customer): ResponseRecord {
  const { regenerateOTPTimeoutInSeconds, SMSOTPMessage } = proofs.SMS_OTP.params(customer)
  return { authMode: termsOf(customer).authMode, regenerateOTPTimeoutInSeconds, SMSOTPMessage }
}

/** What the form says beyond what is on file. */
export const detailsIn = ({ fields: { title, gender, email } }: OpenCall): Partial<Details> => ({
  title,
  gender,
  email,
})

export function beginRegistration(call: OpenCall, customer: Customer): void {
  beginJourney(call, REGISTRATION, customer)
  registrationOf(call.session!).details = detailsIn(call)
}

const proofsOf = (customer: Customer): readonly Step[] => PROOFS[termsOf(customer).authMode]

/** The journey of a request that brings a proof. */
export const continueProving = (call: OpenCall): Journey => continueJourney(call, [REGISTRATION, ENQUIRY])

/** What the app is told after a proof. Once there is nothing left to prove, the customer chooses how to bank. */
export function afterProof({ kind, customer, proved }: Journey): ResponseRecord[] {
  if (!proofsOf(customer).every(step => proved.has(step))) return [{}]
  return [kind === ENQUIRY ? { isEnquiry: true } : channelOffer(customer)]
}

/** For the steps after the proofs: all of them must have been given. */
export function continueRegistration(call: OpenCall, kind = REGISTRATION): Journey {
  const { customer } = continueJourney(call, kind)
  return continueJourney(call, kind, ...proofsOf(customer))
}

/** Takes the accounts for the app, which are all where none are named, and asks for the passwords. */
export function chooseAccounts(call: OpenCall): ResponseRecord[] {
  const { customer } = continueRegistration(call)
  const chosen = call.fields.accounts?.split(',')
  const leftOut = customer.accounts.filter((_, at) => chosen && !chosen.includes(String(at)))
  if (leftOut.length === customer.accounts.length) throw new Refusal('Please choose at least one account.')
  registrationOf(call.session!).leftOut = leftOut

  const needsBoth = Boolean(termsOf(customer).needsTransactionPassword)
  return [
    {
      rules: [STRENGTH],
      loginPasswordRules: [PASSWORD_RULES],
      ...(needsBoth && { transactionPasswordRules: [PASSWORD_RULES] }),
      setTxnPwd: String(needsBoth),
    },
  ]
}

/** Gives the customer the sign-in. Who asks again, because the reply was lost, has it already. */
export function completeRegistration(call: OpenCall): Customer {
  const journey = continueRegistration(call)
  const { customer } = journey
  const registration = registrationOf(call.session!)
  if (registration.isDone) return customer
  if (customer.userId) throw new Refusal('You have a user ID already. Please log in with it.')

  // The last request brings the proofs once more.
  const { authMode, needsTransactionPassword: isAsked } = termsOf(customer)
  const needed = proofsOf(customer)
  if (needed.includes('code')) proveCode(call, journey, call.fields.otp)
  const kind = authMode.endsWith('DC') ? 'DEBIT' : 'CREDIT'
  if (needed.includes('card')) proveCard(call, journey, kind, ...WHOLE_CARD[kind])

  const { loginPassword = '', transactionPassword = '' } = call.fields
  setPasswords(customer, { password: loginPassword, ...(isAsked && { transactionPassword }) })
  register(call.bank, customer, loginPassword)
  for (const account of registration.leftOut) account.isLeftOut = true
  Object.assign(detailsOf(customer), registration.details)
  registration.isDone = true
  return customer
}
