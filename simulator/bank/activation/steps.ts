import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Adapter, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import type { Card } from '../identity/cards'
import {
  deviceCounts,
  deviceOwner,
  findDevice,
  hasLicence,
  HOW_TO_ACTIVATE,
  listDevices,
  offerLicence,
  openDevices,
  takeDevice,
} from '../identity/devices'
import {
  beginJourney,
  continueJourney,
  endJourney,
  journeyIn,
  proveCard,
  proveCode,
  WHOLE_CARD,
  type Journey,
} from '../identity/journeys'
import { findUser } from '../identity/people'
import { challenge } from '../signIn/stepUp'

/** A phone that is activated for the first time, one whose MPIN is forgotten, and one whose fingerprint signs in. */
const CARDS = { newPhone: 'DEBIT', forgotMpin: 'CREDIT', fingerprint: undefined } as const
type Kind = keyof typeof CARDS
const KINDS = Object.keys(CARDS)

/** Mobile numbers end like their owner's customer id. */
function askForCode(call: OpenCall, kind: Kind, customer: Customer): ResponseRecord[] {
  beginJourney(call, kind, customer)
  return [
    {
      SMSOTP: `Enter the OTP that we sent to XXXXXX${customer.id.slice(-4)}.`,
      regenerateOTPTimeoutInSeconds: 30,
      isActivatedUser: kind === 'newPhone' && findDevice(call.fields, customer) !== undefined,
      ...deviceCounts(call, customer),
    },
  ]
}

/** For the customer of the session, which a registration or the sign-in has begun. */
export function begin(call: OpenCall): ResponseRecord[] {
  const { isSignedIn, user } = call.bank.sessions.continue(call)
  return askForCode(call, isSignedIn ? 'fingerprint' : 'newPhone', user)
}

/** Before any sign-in: the phone has to be one of the customer's. */
export function beginForgotten(call: OpenCall): ResponseRecord[] {
  const customer = findUser(call.bank, call.fields.userId)
  if (!customer || !findDevice(call.fields, customer)) {
    throw new Refusal(`This phone is not activated for this user any more. ${HOW_TO_ACTIVATE}`)
  }
  return askForCode(call, 'forgotMpin', customer)
}

const askForCard = ({ kind }: Journey): ResponseRecord[] => [{ flag: CARDS[kind as Kind] }]

export function takeCode(call: OpenCall): ResponseRecord[] {
  const journey = continueJourney(call, KINDS)
  proveCode(call, journey, call.fields.otp)
  if (journey.kind !== 'fingerprint') return askForCard(journey)
  // A company's phone is often in other hands.
  const asksForMpin = journey.customer.kind === 'corporate'
  return [{ ...offerLicence(call, journey.customer), asksForMpin }]
}

export const takesCard = (kind: Card['kind']): Adapter => ({
  open(call) {
    const journey = continueJourney(call, KINDS, 'code')
    proveCard(call, journey, kind, ...WHOLE_CARD[kind])
    return [offerLicence(call, journey.customer)]
  },
})

/**
 * The customer uses as many phones as the bank allows, and wants to give up one of them for this one. Only who has the
 * code from the SMS sees which there are.
 */
export function showDevices(call: OpenCall): ResponseRecord[] {
  if (hasLicence(call)) return [listDevices(call, deviceOwner(call))]
  const { customer, proved } = continueJourney(call, KINDS)
  const show = () => {
    proved.add('code')
    openDevices(call, customer)
    return [listDevices(call, customer)]
  }
  return proved.has('code') ? show() : challenge(call.session!, 'SMS_OTP', show)
}

/** One phone is given up: the activation goes on where it had stopped. */
export const goOn = (call: OpenCall): ResponseRecord[] =>
  hasLicence(call)
    ? [offerLicence(call, deviceOwner(call))]
    : askForCard(continueJourney(call, KINDS, 'code'))

/** The last request brings the proofs once more. For a phone in another's place, the code was asked for by itself. */
function refuseUnproved(call: OpenCall): void {
  const journey = journeyIn(call)
  if (!journey || !KINDS.includes(journey.kind)) return
  if (journey.kind !== 'newPhone') proveCode(call, journey, call.fields.otp)
  const card = CARDS[journey.kind as Kind]
  if (card) proveCard(call, journey, card, ...WHOLE_CARD[card])
}

/** The phone tells whether its authenticator has bound itself. */
export function bind(call: OpenCall): ResponseRecord[] {
  const { isBound, deviceName = '' } = call.fields
  const { userId } = deviceOwner(call)
  refuseUnproved(call)
  if (isBound !== 'TRUE') throw new Refusal('This phone could not be activated. Please try again.')
  takeDevice(call, deviceName)
  endJourney(call)
  return [
    {
      message: call.session!.isSignedIn
        ? 'You can now log in with your fingerprint on this phone.'
        : `This phone is activated. You can now log in as ${userId}, with your MPIN.`,
    },
  ]
}
