import type { CardRequest, RequestLists } from '../../../src/viewModels/services/newDebitCardReplies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { accountName } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { formFor } from './cards'

const form = formFor('new')

export const offerToActivate = form.listAccounts
export const offerNewCards = (call: Call): Sent<RequestLists>[] => [{ debitCardList: form.listCards(call) }]

/** Whoever knows the PIN has got both letters. */
export function askToActivate(call: Call) {
  const { bank, session, fields } = call
  const { account, card, cardName } = form.readCard(call)
  if (fields.pin !== card.pin) {
    throw new Refusal('This is not the PIN of this card. Please take it from the letter with the PIN.')
  }
  const details: Sent<CardRequest> = {
    accountNickName: account.nickname,
    accountNumber: account.number,
    debitCardNumber: cardName,
    requestMode: 'O',
  }
  const request = {
    kind: 'activateCard',
    auth: 'SMS OTP' as const,
    matter: {
      type: 'SR' as const,
      title: 'Activation of a debit card',
      rows: { Account: accountName(account), Card: cardName, Remarks: fields.remarks ?? '' },
    },
    carryOut() {
      form.checkAgain(card)
      card.state = 'active'
      const { reference } = fileRequest(bank, session.customer, `Activation of debit card ${cardName}`)
      return `You can use your card now. Your reference is ${reference}.`
    },
    answer: (words: string) => [{ ...details, activateDebitCardSuccessMessage: words }],
  }
  return askToAuthorise(call, request, details)
}
