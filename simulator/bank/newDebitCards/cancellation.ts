/*
 * Cancels a debit card and, if the customer wishes, orders another for the same account. The lists
 * come with the customer's address, and the preview repeats it only if a new card is wanted. Once
 * authorised, the old card is cancelled at once, while its replacement waits for a filed request
 * to be worked off.
 */
import type {
  Address,
  Cancellation,
  CancellationLists,
} from '../../../src/viewModels/serviceRequests/newDebitCardReplies'
import type { Call } from '../adapter'
import { readYes } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import type { Customer } from '../customers'
import { formFor } from '../debitCards/forms'
import { issueDebitCard } from '../identity/cards'
import { COUNTRIES, detailsOf } from '../identity/people'
import { accountName } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { offerReasons, readReason } from './reasons'

/**
 * The form sends a key, and the text beside it is what the customer and the approvers read. A key
 * that isn't here is refused.
 */
const REASONS = {
  LOST: 'It is lost or stolen',
  DAMAGED: 'It is damaged',
  UNUSED: 'I don’t need it any more',
}

/**
 * A blocked card is among these because a lost one may be blocked before it is cancelled. A
 * cancelled card isn't, so it can't be cancelled twice.
 */
const form = formFor('active', 'blocked', 'new')

/**
 * The postal code travels in the state, after a space, and the code of the country is turned into
 * its entry in COUNTRIES.
 */
function homeOf(customer: Customer): Sent<Address> {
  const { address, city, state, postalCode, country } = detailsOf(customer)
  return { address1: address, city, state: `${state} ${postalCode}`, country: COUNTRIES[country] }
}

export const offerToCancel = form.listAccounts

export const offerCards = (call: Call): Sent<CancellationLists>[] => [
  { debitCardList: form.listCards(call), reason: offerReasons(REASONS), ...homeOf(call.session.customer) },
]

export function askToCancel(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { account, card, cardName } = form.readCard(call)
  const isReplaced = readYes(fields.newCard, 'whether you want a new card')
  const reason = readReason(REASONS, call)
  const shared: Sent<Cancellation> = {
    accountNickname: account.nickname,
    reasonDescription: reason,
    ...(isReplaced ? homeOf(customer) : {}),
  }
  const request: Request = {
    kind: 'cancelCard',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'Cancellation of a debit card',
      rows: {
        Account: accountName(account),
        'Debit card': cardName,
        Reason: reason,
        'New card': isReplaced ? 'Yes' : 'No',
      },
    },
    carryOut() {
      // This has to come before the state is set: afterwards the card would be 'cancelled', which
      // the form doesn't accept, and the check would always fail.
      form.checkAgain(card)
      card.state = 'cancelled'
      const done = fileRequest(bank, customer, `Cancellation of debit card ${cardName}`)
      const words = `Your card ${cardName} is cancelled. Nobody can use it any more.`
      // One request is filed here, and its reference is told. With a new card two are filed, and
      // the customer is told the reference of the second.
      if (!isReplaced) return `${words} Your reference number is ${done.reference}.`
      // The name is copied from the old card. No fee is booked, and no number of years is passed
      // on, unlike for a card that is applied for.
      const { reference } = fileRequest(bank, customer, `New debit card for ${account.number}`, () => {
        issueDebitCard(customer, account, card.name)
      })
      return `${words} The new one will be sent tomorrow. Your reference number is ${reference}.`
    },
    answer: (message): Sent<Cancellation>[] => [
      { ...shared, accountNumber: account.number, cardNumber: cardName, message },
    ],
  }
  // The preview and the answer share most members but name the account and the card differently:
  // accountId and debitCardNumber here, accountNumber and cardNumber there.
  const preview = {
    ...shared,
    accountId: account.number,
    debitCardNumber: cardName,
    requestMode: 'O',
  }
  return askToAuthorise(call, request, preview)
}
