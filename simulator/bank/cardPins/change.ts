/** A PIN that is changed by whoever knows it, or by an officer. */
import type { PinChangeDetails, PinChangeOffer } from '../../../src/viewModels/services/cardPinReplies'
import { Refusal, type Call } from '../adapter'
import { readYes } from '../answers'
import { askToAuthorise } from '../authorisation'
import { debitCardOf, debitCardsOf, listUsableAccounts } from '../debitCards/cards'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { accountName, masked, numberedAccount } from '../ledger'
import { fulfil } from '../requests/requests'
import type { Sent } from '../sparse'
import { readNewPin, setPin } from './pins'

const KIND = 'changePin'

export function offerAccounts(call: Call): Sent<PinChangeOffer>[] {
  const { customer } = call.session
  const accountsList = listUsableAccounts(customer).map(({ accountNumber, accountNumberMasked }) => ({
    accountIndex: accountNumber,
    accountNumber: accountNumberMasked,
  }))
  beginJourney(call, KIND, customer)
  return [{ accountsList }]
}

export function offerCards({ session: { customer }, fields }: Call): Sent<PinChangeOffer>[] {
  const cards = debitCardsOf(customer, numberedAccount(customer, fields.accountIndex))
  const debitCardsList = cards.map(({ number }) => ({
    debitCardIndex: masked(number),
    debitCardNumber: masked(number),
  }))
  return [{ debitCardsList }]
}

export function askToChange(call: Call) {
  const journey = continueJourney(call, KIND)
  const { bank, session, fields } = call
  const { customer } = session
  const account = numberedAccount(customer, fields.accountIndex)
  const card = debitCardOf(customer, account, fields.debitCardIndex)
  const byOfficer = readYes(fields.FORGOT_PIN, 'whether you know the current PIN')
  const pin = readNewPin(fields.newpin, fields.confirmpin)
  if (pin === '0000') throw new Refusal('Please choose another PIN than 0000.')
  const { pin: current } = card
  if (!byOfficer && fields.oldpin !== current) refuseAnswer(call, journey, 'current PIN')

  const name = masked(card.number)
  const details: Sent<PinChangeDetails> = {
    accountNickname: account.nickname,
    accountNumber: masked(account.number),
    debitCardNumber: name,
    requestMode: byOfficer ? 'F' : 'O',
  }
  const request = {
    kind: KIND,
    auth: 'SMS OTP' as const,
    matter: {
      type: 'SR' as const,
      title: 'New PIN for a debit card',
      rows: { Account: accountName(account), Card: name },
    },
    carryOut() {
      if (!byOfficer && card.pin !== current) throw new Refusal('The PIN of this card has changed meanwhile.')
      const description = `New PIN for debit card ${name}`
      const reference = fulfil(bank, customer, { description, byOfficer }, () => setPin(card, pin))
      return byOfficer
        ? `An officer of the bank will set the new PIN on the next day. Your reference is ${reference}.`
        : `Your card has its new PIN. Your reference is ${reference}.`
    },
    answer: (words: string) => [{ ...details, changeDebitCardPinSuccessMessage: words }],
  }
  return askToAuthorise(call, request, details)
}
