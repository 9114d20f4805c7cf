/*
 * Offers the usable credit cards of a customer and blocks one of them. The preview finds the card
 * and demands a reason; the block itself happens in carryOut, after the request is authorised.
 */
import type {
  BlockOffer,
  BlockPreview,
  BlockResult,
} from '../../../src/viewModels/serviceRequests/creditCardReplies'
import type { Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { maskedCard } from '../creditCards/cards'
import { maskedName } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { indexMeant, usableCard, usableCards } from './usable'

export const offerToBlock = ({ session }: Call): Sent<BlockOffer>[] => [
  {
    creditCardList: usableCards(session.customer).map(card => ({
      creditcardNumber: maskedCard(card),
      index: card.index,
    })),
  },
]

/** A card is blocked at once, in a company too: nobody has to approve it. */
export function askToBlock(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  // The card is settled here, and carryOut keeps to this one whatever the submitting call sends.
  const card = usableCard(customer, indexMeant(customer, fields))
  const remarks = readText(fields.remarks, 'the reason')
  const name = maskedName(card.account)
  const preview: BlockPreview = { creditCardNo: maskedCard(card), remarks }
  const request: Request = {
    kind: 'blockCreditCard',
    auth: 'SMS OTP',
    matter: `Blocking of credit card ${name}`,
    carryOut() {
      // Sets the state on the card itself, which other features read too: it then no longer serves
      // as proof of identity, and the card details show it as blocked.
      card.card.state = 'blocked'
      // The reason goes into the title of the filed request.
      const { reference } = fileRequest(bank, customer, `Blocking of credit card ${name}: ${remarks}`)
      return `Your card ${name} is blocked. Nobody can use it any more. Your reference number is ${reference}.`
    },
    answer: (words): BlockResult[] => [{ reportLostCardResponse: words, creditCardNo: maskedCard(card) }],
  }
  return askToAuthorise(call, request, preview)
}
