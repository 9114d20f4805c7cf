/*
 * Shows a credit card in the app or takes it out again. Neither touches the card itself: both only
 * set whether it is linked, and file a request that gives the customer a reference number. The
 * check of the preview is repeated when the request is carried out, because a company's approval
 * can come much later and things may have changed by then.
 */
import type {
  DelinkPreview,
  DelinkResult,
  LinkOffer,
  LinkPreview,
  LinkResult,
} from '../../../src/viewModels/serviceRequests/creditCardReplies'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import type { Bank } from '../Bank'
import {
  allCreditCardsOf,
  creditCardOf,
  creditCardsOf,
  maskedCard,
  type CreditCard,
} from '../creditCards/cards'
import type { Customer } from '../customers'
import { COUNTRIES } from '../identity/people'
import { maskedName } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { transfersOf } from '../transfers/transfers'
import { indexMeant, offerCards } from './usable'

/**
 * The same for every customer: the form needs only the countries for the postal address.
 */
export const offerToLink = (): Sent<LinkOffer>[] => [
  { country: Object.values(COUNTRIES).map(content => ({ content })) },
]

function unlinkedCard(customer: Customer, number: string | undefined): CreditCard {
  // Searches all cards, the unlinked ones too, as creditCardsOf leaves out what the app doesn't
  // show.
  const card = allCreditCardsOf(customer).find(({ account }) => account.number === number)
  if (!card) throw new Refusal('You have no credit card with this number. Please check it.')
  if (card.isLinked) throw new Refusal('The app shows this credit card already.')
  return card
}

/** The app leaves a place for each line that an address can have, and puts the postal code before the town. */
function writtenAddress(address = ''): string {
  const lines = address.split(',').map(line => line.trim())
  // Takes the last three parts off `lines`, which then holds only the address lines before them.
  // "Meera Pillai, 14 Temple Road, , 678001, Palakkad, India" becomes "Meera Pillai, 14 Temple
  // Road, Palakkad, 678001, India".
  const [postalCode, town, country] = lines.splice(-3)
  // Unused lines are dropped before joining, so a form left blank ends as an empty text and is
  // refused.
  return readText([...lines, town, postalCode, country].filter(Boolean).join(', '), 'your address')
}

export function askToLink(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const card = unlinkedCard(customer, fields.cardNumber)
  const mailingAddress = writtenAddress(fields.address)
  const name = maskedName(card.account)
  const preview: Sent<LinkPreview> = { cardNo: maskedCard(card) }
  const request: Request = {
    kind: 'linkCreditCard',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'Linking of a credit card',
      rows: { 'Credit card': name, Address: mailingAddress },
    },
    carryOut() {
      // Looks the card up again: of two requests for the same card that wait together, the second
      // is refused instead of being filed twice.
      unlinkedCard(customer, card.account.number).isLinked = true
      const { reference } = fileRequest(bank, customer, `Linking of credit card ${name}`)
      return `The app now shows your credit card ${name}. We confirm it by post. Your reference number is ${reference}.`
    },
    answer: (words): Sent<LinkResult>[] => [
      { linkCreditCardSuccessResponse: words, cardNo: maskedCard(card), mailingAddress },
    ],
  }
  return askToAuthorise(call, request, preview)
}

export const offerToDelink = ({ session }: Call) => offerCards(creditCardsOf(session.customer))

/** A card without scheduled payments: nobody would find them once the app doesn't show it. */
function unpaidCard(bank: Bank, customer: Customer, index: string | undefined): CreditCard {
  const card = creditCardOf(customer, index)
  // Stopped payments remain in the list, so they have to be passed over here, or a card could
  // never be unlinked after one.
  if (transfersOf(bank).scheduled.some(({ to, isStopped }) => !isStopped && to.account === card.account))
    throw new Refusal('There are scheduled payments to this card. Please stop them first.')
  return card
}

/** Takes a card out of the app. That needs no proof: the card stays as it is, and can be linked again. */
export function askToDelink(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { remarks = '' } = fields
  const card = unpaidCard(bank, customer, indexMeant(customer, fields))
  const name = maskedName(card.account)
  const preview: Sent<DelinkPreview> = { cardNo: maskedCard(card), remarks }
  // The empty `auth` means that no password or code is asked for; a company's approvers still get
  // the rows to read.
  const request: Request = {
    kind: 'delinkCreditCard',
    auth: '',
    matter: {
      type: 'SR',
      title: 'Unlinking of a credit card',
      rows: { 'Credit card': name, ...(remarks && { Note: remarks }) },
    },
    carryOut() {
      // A payment may have been scheduled to the card since the preview, so this has to check
      // again before the card disappears.
      unpaidCard(bank, customer, card.index).isLinked = false
      const { reference } = fileRequest(bank, customer, `Unlinking of credit card ${name}`)
      return `The app no longer shows your credit card ${name}. Your reference number is ${reference}.`
    },
    answer: (words): Sent<DelinkResult>[] => [
      { deLinkCreditCardResposne: words, cardNo: maskedCard(card), remarks },
    ],
  }
  return askToAuthorise(call, request, preview)
}
