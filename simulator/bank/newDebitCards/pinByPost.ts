/*
 * Orders a new PIN for a debit card that is active or new. The customer names the card by its
 * digits in boxes instead of choosing it from a list. Once authorised, a request is filed, and the
 * PIN is sent only when that is worked off; until then the old one stays.
 */
import type {
  CardRequestDetails,
  RequestLists,
} from '../../../src/viewModels/serviceRequests/newDebitCardReplies'
import type { Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { formFor } from '../debitCards/forms'
import { boxesOf, sendPin } from '../identity/cards'
import { accountName } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { offerReasons, readReason } from './reasons'

/**
 * LOST means the letter here, but the card among the reasons for a cancellation, so the two lists
 * can't be merged.
 */
const REASONS = {
  FORGOTTEN: 'I have forgotten it',
  KNOWN: 'Somebody else may know it',
  LOST: 'The letter with it has not come',
}

/**
 * A new card is accepted too, since its letter may be missing before it was ever activated. A
 * blocked one is refused.
 */
const form = formFor('active', 'new')

export const offerNewPin = form.listAccounts
export const listPinReasons = (): Sent<RequestLists>[] => [{ reasonsList: offerReasons(REASONS) }]

export function askForPin(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  // Every box has to hold exactly the digits of the card. A box that is left out is undefined and
  // matches nothing.
  const { account, card, cardName } = form.readCard(call, one =>
    Object.entries(boxesOf(one)).every(([box, digits]) => fields[box] === digits),
  )
  const reason = readReason(REASONS, call)
  const details: Sent<CardRequestDetails> = {
    accountNickname: account.nickname,
    accountNumber: account.number,
    debitCardNumber: cardName,
    reasonForReissue: reason,
    remarks: fields.remarks,
    requestMode: 'F',
  }
  const request: Request = {
    kind: 'pinByPost',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'New PIN by post',
      rows: { Account: accountName(account), 'Debit card': cardName, Reason: reason },
    },
    carryOut() {
      const { reference } = fileRequest(bank, customer, `New PIN by post for debit card ${cardName}`, () => {
        // This check belongs in the work that waits, because the card may be cancelled after the
        // request was filed. An error here rejects the request before a PIN is sent.
        form.checkAgain(card)
        sendPin(customer, card)
      })
      return `Your new PIN will be sent tomorrow. Until then the old one works. Your reference number is ${reference}.`
    },
    stands: () => true,
    answer: message => [{ ...details, message }],
  }
  return askToAuthorise(call, request, details)
}
