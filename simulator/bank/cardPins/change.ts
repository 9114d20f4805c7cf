/** A PIN that is changed by whoever knows it, or by an officer. */
import type { PinChangeDetails, PinChangeOffer } from '../../../src/viewModels/serviceRequests/cardPinReplies'
import { Refusal, type Call } from '../adapter'
import { readYes } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { formFor } from '../debitCards/forms'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { accountName } from '../ledger'
import { fulfil } from '../requests/requests'
import type { Sent } from '../sparse'
import { readNewPin, setPin } from './pins'

/**
 * Names the journey as well as the request. The submit adapter in feature.ts passes the same word
 * to `authorises`, so the two must change together.
 */
const KIND = 'changePin'
const form = formFor('active')

/**
 * The journey begins only after the accounts could be listed. `askToChange` continues it and can't
 * begin one itself.
 */
export function offerAccounts(call: Call): Sent<PinChangeOffer>[] {
  const accounts = form.listAccounts(call)
  beginJourney(call, KIND, call.session.customer)
  return accounts
}

export const offerCards = (call: Call): Sent<PinChangeOffer>[] => [{ debitCardsList: form.listCards(call) }]

/**
 * The form and the new PIN are checked before the current PIN. A new PIN that is too short or
 * typed differently the second time therefore uses up none of the tries for the current one.
 */
export function askToChange(call: Call) {
  const journey = continueJourney(call, KIND)
  const { bank, session, fields } = call
  const { customer } = session
  const { account, card, cardName } = form.readCard(call)
  const byOfficer = readYes(fields.FORGOT_PIN, 'whether you know the current PIN')
  const pin = readNewPin(fields.newpin, fields.confirmpin)
  if (pin === '0000') throw new Refusal('Please choose a PIN other than 0000.')
  // Kept from the time of the preview, so that carrying out can tell whether the PIN has changed
  // since.
  const { pin: current } = card
  if (!byOfficer && fields.oldpin !== current) refuseAnswer(call, journey, 'current PIN')

  const details: Sent<PinChangeDetails> = {
    accountNickname: account.nickname,
    accountNumber: account.number,
    debitCardNumber: cardName,
    requestMode: byOfficer ? 'F' : 'O',
  }
  const request: Request = {
    kind: KIND,
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'New PIN for a debit card',
      rows: { Account: accountName(account), 'Debit card': cardName },
    },
    // The PIN may have been replaced by the way with card and code before the authorisation
    // arrives; the old PIN then proves nothing. An officer's request never rested on it and skips
    // the comparison. The setting itself is handed over as a function, because with an officer it
    // runs on a later day, and `setPin` checks the card at that moment.
    carryOut() {
      if (!byOfficer && card.pin !== current) throw new Refusal('The PIN of this card has changed meanwhile.')
      const description = `New PIN for debit card ${cardName}`
      const reference = fulfil(bank, customer, { description, byOfficer }, () => setPin(card, pin))
      return byOfficer
        ? `The bank will set the new PIN on the next day. Your reference number is ${reference}.`
        : `Your card ${cardName} has its new PIN. Your reference number is ${reference}.`
    },
    answer: words => [{ ...details, changeDebitCardPinSuccessMessage: words }],
  }
  return askToAuthorise(call, request, details)
}
