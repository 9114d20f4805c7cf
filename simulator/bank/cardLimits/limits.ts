/*
 * Shows and changes the daily limits of a debit card. Showing a limit proves the card by its
 * expiry date and PIN, which opens it for a change in the same session. The change is measured
 * against the offer that fits the card's number and is stored only when the authorised request is
 * carried out. Amounts are compared in paise and turned into text for replies.
 */
import type { CardLimit, HighestLimits } from '../../../src/viewModels/serviceRequests/cardReplies'
import { Refusal, type Call } from '../adapter'
import { readChoice } from '../answers'
import { askToAuthorise } from '../authorisation'
import { checkStill } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { masked } from '../ledger'
import { barredMoney, groupedText, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { proveCard, provenCard } from './proof'
import { LIMIT_TYPES, offerFor, offers, settingsOf } from './settings'

/** Where each limit holds, as the app says it too. */
const PLACES = { ATM: 'at ATMs', POS: 'in shops', ECM: 'online', CCL: 'for tap to pay' }

/**
 * Showing and changing both read the type here, so they refuse the same ones. For a card that
 * begins with 652100, 'POS' gives a standard of 50,000 and a highest of 200,000, and 'ECM' gives
 * the same.
 */
function limitOf(card: Card, { fields }: Call) {
  const type = readChoice(LIMIT_TYPES, fields.limitType, 'which limit to change')
  if (type === 'CCL' && !settingsOf(card).isContactless) throw new Refusal('This card can’t pay by a tap.')
  return { type, ...offerFor(card)[type] }
}

export const showLimit = (call: Call): Sent<CardLimit>[] => [
  { standardValue: barredMoney(limitOf(proveCard(call), call).standard) },
]

/**
 * Drops the paise only when they are zero: "50,000.00" becomes "50,000".
 */
const inRupees = (limit: Paise) => groupedText(limit).replace(/\.00$/, '')

export const listHighestLimits = (): Sent<HighestLimits>[] => [
  {
    debitCardMaxLimitsList: offers.map(({ bin, ATM, POS, CCL }) => ({
      bin,
      ATMLimit: inRupees(ATM.highest),
      POSLimit: inRupees(POS.highest),
      CCLLimit: inRupees(CCL.highest),
    })),
  },
]

export function askToLimit(call: Call) {
  const { bank, session, fields } = call
  const card = provenCard(call)
  const { type, highest } = limitOf(card, call)
  // For a highest limit of 50,000, '50000' is exactly 5,000,000 paise and passes, while '50000.01'
  // is one paisa more and doesn't. The test for a falsy value also refuses zero.
  const limit = typedPaise(fields.newLimit ?? '')
  if (!limit || limit > highest) {
    throw new Refusal(`Please choose a limit of up to ${writtenMoney(highest)}.`)
  }
  const cardName = masked(card.number)
  const written = writtenMoney(limit)
  const title = `Limit ${PLACES[type]}`
  return askToAuthorise(call, {
    kind: 'limitCard',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title,
      rows: { 'Debit card': cardName, 'New limit a day': written },
    },
    carryOut() {
      checkStill(card)
      // Only the limit of this type is replaced; those for other uses of the card stay.
      settingsOf(card).limits[type] = limit
      const description = `${title} of ${written} for debit card ${cardName}`
      const { reference } = fileRequest(bank, session.customer, description)
      return `Your card ${cardName} now has a limit of ${written} a day ${PLACES[type]}. Your reference number is ${reference}.`
    },
    answer: message => [{ message }],
  })
}
