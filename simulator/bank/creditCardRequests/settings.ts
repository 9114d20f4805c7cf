/*
 * Lets a customer ask for a new PIN or another limit for a credit card. The offers list the cards
 * that are in use. Each ask function finds the card that the form means, builds a preview and a
 * request, and gives both to `askToAuthorise`. The request's `carryOut` makes the change, and
 * looks the card up again by its index, as its state may have changed since the preview.
 */
import type {
  LimitPreview,
  LimitResult,
  PinOffer,
  PinPreview,
  PinResult,
} from '../../../src/viewModels/serviceRequests/creditCardReplies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { maskedCard, owedOn, type CreditCard } from '../creditCards/cards'
import type { Customer } from '../customers'
import { sendPin } from '../identity/cards'
import { maskedName } from '../ledger'
import { amountText, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest, fulfil } from '../requests/requests'
import type { Sent } from '../sparse'
import { indexMeant, offerCards, usableCard, usableCards } from './usable'

export const offerPin = ({ session }: Call): Sent<PinOffer>[] => [
  {
    cardList: usableCards(session.customer).map(card => ({
      cardNumber: maskedCard(card),
      cardIndex: card.index,
    })),
  },
]

/** The PIN of a company's card is sent by an officer. */
export function askForPin(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { remarks = '' } = fields
  const card = usableCard(customer, indexMeant(customer, fields))
  const name = maskedName(card.account)
  const cardNumber = maskedCard(card)
  // Settles three things that have to agree: the mode in the preview, what `fulfil` is told, and
  // which message the customer gets.
  const byOfficer = customer.kind === 'corporate'
  const preview: PinPreview = { cardNumber, remarks, requestMode: byOfficer ? 'F' : 'O' }
  const request: Request = {
    kind: 'creditCardPin',
    auth: 'Transaction Password',
    matter: {
      type: 'SR',
      title: 'New PIN for a credit card',
      rows: { 'Credit card': name, ...(remarks && { Remarks: remarks }) },
    },
    carryOut() {
      const description = `New PIN for credit card ${name}`
      // The card is looked up inside the callback, not taken from the preview: one that was
      // blocked in between is refused there and gets no PIN.
      const reference = fulfil(bank, customer, { description, byOfficer }, () =>
        sendPin(customer, usableCard(customer, card.index).card),
      )
      return byOfficer
        ? `The bank will send you a new PIN on the next day. Your reference number is ${reference}.`
        : `Your new PIN comes by post. The old one no longer works. Your reference number is ${reference}.`
    },
    stands: () => true,
    answer: (message): PinResult[] => [{ message, cardNumber, remarks }],
  }
  return askToAuthorise(call, request, preview)
}

export const offerLimit = ({ session }: Call) => offerCards(usableCards(session.customer))

/** The card that can have this limit. */
function cardWithin(customer: Customer, index: string | undefined, limit: Paise): CreditCard {
  const card = usableCard(customer, index)
  const { highestLimit } = card
  // Zero needs its own test, as it is below any highest limit and would also pass the next check
  // on a card with nothing owed. With 60,000 agreed, 60,000 passes and 60,000.01 is refused.
  if (!limit || limit > highestLimit)
    throw new Refusal(`Please choose a limit of up to ${writtenMoney(highestLimit)}.`)
  // The limit may equal the debt: with 12,450.75 owed, 12,450.75 passes and 12,450.74 doesn't.
  if (limit < owedOn(card))
    throw new Refusal(`You owe ${writtenMoney(owedOn(card))} on this card. The limit can't be lower.`)
  return card
}

/** Less can be spent without any proof, more only with one. */
export function askForLimit(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { remarks = '' } = fields
  const limit = typedPaise(fields.newLimit ?? '')
  const card = cardWithin(customer, indexMeant(customer, fields), limit)
  const name = maskedName(card.account)
  const details = { cardNo: maskedCard(card), newLimit: amountText(limit), remarks }
  const preview: Sent<LimitPreview> = details
  const request: Request = {
    kind: 'creditCardLimit',
    auth: limit > card.limit ? 'Transaction Password' : '',
    matter: {
      type: 'SR',
      title: 'Limit of a credit card',
      rows: {
        'Credit card': name,
        'New limit': writtenMoney(limit),
        ...(remarks && { Note: remarks }),
      },
    },
    carryOut() {
      // The checks run again before the limit is set, as more may be owed by now. A refusal leaves
      // the old limit and files no request. `highestLimit` stays, so a lowered limit can be raised
      // again.
      cardWithin(customer, card.index, limit).limit = limit
      const description = `Limit of ${writtenMoney(limit)} for credit card ${name}`
      const { reference } = fileRequest(bank, customer, description)
      return `Your card ${name} now has a limit of ${writtenMoney(limit)}. Your reference number is ${reference}.`
    },
    answer: (words): Sent<LimitResult>[] => [{ ...details, creditcardChangeLimitResponse: words }],
  }
  return askToAuthorise(call, request, preview)
}
