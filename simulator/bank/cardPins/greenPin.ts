/** A new PIN for whoever has the card and the phone at hand. */
import type { GreenPinResult } from '../../../src/viewModels/serviceRequests/cardPinReplies'
import { Refusal, type Call } from '../adapter'
import type { Account } from '../customers'
import { debitCardsOf } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { beginJourney, continueJourney, proveCode, refuseAnswer } from '../identity/journeys'
import { masked, numberedAccount } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { perSession } from '../state'
import { readNewPin, setPin } from './pins'

const KIND = 'greenPin'

/** What the journey is about: the account, then its card, and in the end the reference of what was done. */
const subjectOf = perSession<{ account?: Account; card?: Card; reference?: string }>(() => ({}))

export function sendCode(call: Call) {
  const { session, fields } = call
  const account = numberedAccount(session.customer, fields.accountNumber)
  if (!debitCardsOf(session.customer, account).length)
    throw new Refusal('This account has no card that can be used.')
  beginJourney(call, KIND, session.customer)
  Object.assign(subjectOf(session), { account, card: undefined, reference: undefined })
  return [{}]
}

/** The card must be one of the account. Who has typed one digit wrongly isn't told which. */
export function takeCard(call: Call) {
  const journey = continueJourney(call, KIND)
  const { session, fields } = call
  const subject = subjectOf(session)
  const card = debitCardsOf(session.customer, subject.account!).find(
    ({ number, expiryMonth, expiryYear }) =>
      number === fields.cardNumber && expiryMonth === fields.expiryMonth && expiryYear === fields.expiryYear,
  )
  if (!card) refuseAnswer(call, journey, 'number or date of the card')
  proveCode(call, journey, fields.otp)
  journey.proved.add('card')
  subject.card = card
  return [{}]
}

/** Who asks again, because the reply was lost, finds one request. */
export function takePin(call: Call): Sent<GreenPinResult>[] {
  continueJourney(call, KIND, 'code', 'card')
  const { bank, session, fields } = call
  const subject = subjectOf(session)
  const card = subject.card!
  const name = masked(card.number)
  setPin(card, readNewPin(fields.newPin, fields.confirmPin))
  subject.reference ??= fileRequest(bank, session.customer, `New PIN for debit card ${name}`).reference
  return [
    { successMessage: `Your card ${name} has its new PIN. Your reference number is ${subject.reference}.` },
  ]
}
