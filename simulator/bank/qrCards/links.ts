/*
 * Holds the steps by which a customer links a debit card for QR payments or removes such a link.
 * Offering the accounts begins a journey, and askToLink continues it, checks the card's details
 * and hands a request to askToAuthorise. The link itself is made or removed in the request's
 * carryOut, which runs after authorisation and works on the card or link that was found at the
 * preview.
 */
import type { UpiAccounts } from '../../../src/viewModels/payee/qrCardReplies'
import type { CardLists } from '../../../src/viewModels/serviceRequests/CardBlocking'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Account, Customer } from '../customers'
import { accountsWithCards, checkStill, debitCardOf, debitCardsOf, listDebitCards } from '../debitCards/cards'
import type { Card } from '../identity/cards'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { accountOf, masked, ownAccounts } from '../ledger'
import type { Sent } from '../sparse'
import { answerSuccess } from '../upi/upi'
import { delinkCard, describeLinked, linkCard, linkedCardIn, linkedCardsOf } from './cards'

const KIND = 'linkQrCard'

/**
 * Compares card objects, not numbers. It goes by linkedCardsOf, so a link whose card can't pay at
 * the moment does not count.
 */
const isLinked = (customer: Customer, card: Card) => linkedCardsOf(customer).some(one => one.card === card)

const chosenAccount = ({ session, fields }: Call): Account =>
  accountOf(session.customer, 'OPR', fields.accountIndex)

export function offerAccounts(call: Call): Sent<UpiAccounts>[] {
  const { customer } = call.session
  const accounts = accountsWithCards(customer)
  // A fresh journey starts whenever the accounts are offered, which is also the way back in after
  // too many wrong answers.
  beginJourney(call, KIND, customer)
  return [{ AccountList: ownAccounts(customer, accounts) }]
}

/** The cards of the chosen account that can still be linked. */
export function offerCards(call: Call): Sent<CardLists>[] {
  const { customer } = call.session
  const account = chosenAccount(call)
  const cards = debitCardsOf(customer, account).filter(card => !isLinked(customer, card))
  return [{ debitCardList: listDebitCards(customer, account, cards) }]
}

/** Each payment has its own approvers, so a company's link needs none. */
export function askToLink(call: Call) {
  const journey = continueJourney(call, KIND)
  const { session, fields } = call
  const { customer } = session
  const account = chosenAccount(call)
  const card = debitCardOf(customer, account, fields.cardNumber)
  // Kept as a closure because it runs twice, at the preview and in carryOut, on the same card
  // object.
  const check = () => {
    checkStill(card)
    if (isLinked(customer, card)) throw new Refusal('This card is linked already.')
  }
  check()
  const { expiryMonth, expiryYear, cardPin } = fields
  // One refusal covers all three values, so the customer isn't told which was wrong. It counts
  // against the journey: after three wrong tries the customer has to start again.
  if (card.expiryMonth !== expiryMonth || card.expiryYear !== expiryYear || card.pin !== cardPin) {
    refuseAnswer(call, journey, 'date or PIN of the card')
  }
  return askToAuthorise(call, {
    kind: KIND,
    auth: 'SMS OTP',
    matter: `Linking of card ${masked(card.number)} for QR payments`,
    carryOut() {
      // Time may pass before the request is authorised. Without this second check, a card blocked
      // in between or linked by another request would be linked all the same.
      check()
      linkCard(customer, account, card)
      return `Your card ${masked(card.number)} is linked. You can now pay merchants by their QR codes.`
    },
    answer: answerSuccess,
  })
}

export function askToUnlink(call: Call) {
  const { customer } = call.session
  // The link is looked up once, here. carryOut removes this very object, so it doesn't matter if
  // its index shifts before the customer confirms.
  const linked = linkedCardIn(call)
  const cardNumber = masked(linked.card.number)
  const request: Request = {
    kind: 'unlinkQrCard',
    auth: 'SMS OTP',
    matter: `Unlinking of card ${cardNumber} for QR payments`,
    carryOut() {
      delinkCard(customer, linked)
      return `Your card ${cardNumber} is no longer linked. You can go on using it everywhere else.`
    },
    answer: answerSuccess,
  }
  return askToAuthorise(call, request, describeLinked(linked))
}
