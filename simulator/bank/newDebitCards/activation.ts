/*
 * Makes a new debit card active once its PIN is given and the request is authorised. Listing the
 * accounts begins a journey, which the preview has to continue. The preview changes nothing on the
 * card; that waits for carryOut.
 */
import type {
  CardRequestDetails,
  RequestLists,
} from '../../../src/viewModels/serviceRequests/newDebitCardReplies'
import type { Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { formFor } from '../debitCards/forms'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { accountName } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'

/**
 * The journey and the request share this name, and the submit service in feature.ts is given the
 * same word, so they have to change together.
 */
const KIND = 'activateCard'
const form = formFor('new')

export function offerToActivate(call: Call) {
  // This comes first because it refuses a customer without a new card, and then no journey begins.
  const accounts = form.listAccounts(call)
  beginJourney(call, KIND, call.session.customer)
  return accounts
}

export const offerNewCards = (call: Call): Sent<RequestLists>[] => [{ debitCardList: form.listCards(call) }]

/** Whoever knows the PIN has got both letters. */
export function askToActivate(call: Call) {
  const journey = continueJourney(call, KIND)
  const { bank, session, fields } = call
  const { account, card, cardName } = form.readCard(call)
  // The card is read before the PIN is compared, so a wrong choice of card isn't counted as a
  // wrong PIN. The third wrong PIN ends the journey, and then even the right one is refused until
  // the customer starts again.
  if (fields.pin !== card.pin) refuseAnswer(call, journey, 'PIN')
  const details: Sent<CardRequestDetails> = {
    accountNickName: account.nickname,
    accountNumber: account.number,
    debitCardNumber: cardName,
    requestMode: 'O',
  }
  const request: Request = {
    kind: KIND,
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'Activation of a debit card',
      rows: { Account: accountName(account), 'Debit card': cardName, Remarks: fields.remarks ?? '' },
    },
    // The card is checked once more because its state may have changed since the preview. It
    // becomes active at once: the request is filed without any work to do later.
    carryOut() {
      form.checkAgain(card)
      card.state = 'active'
      const { reference } = fileRequest(bank, session.customer, `Activation of debit card ${cardName}`)
      return `You can use your card ${cardName} now. Your reference number is ${reference}.`
    },
    answer: words => [{ ...details, activateDebitCardSuccessMessage: words }],
  }
  return askToAuthorise(call, request, details)
}
