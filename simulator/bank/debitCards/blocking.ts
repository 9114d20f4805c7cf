/*
 * Blocks a debit card in two steps: asking prepares a request that waits for an SMS code, and the
 * code carries it out. Both steps look the card up among the active cards of the named account, so
 * a card that belongs to another account, or that was blocked in between, is refused.
 */
import type { Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { masked, numberedAccount } from '../ledger'
import { fileRequest } from '../requests/requests'
import { debitCardOf } from './cards'

/** A lost card is blocked at once, in a company too: nobody has to approve it. */
export function askToBlock(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const account = numberedAccount(customer, fields.accountNumber)
  const card = debitCardOf(customer, account, fields.cardNumber)
  const name = masked(card.number)
  const request: Request = {
    kind: 'blockCard',
    auth: 'SMS OTP',
    matter: `Blocking of debit card ${name}`,
    carryOut() {
      // The masked number serves as the key here, because `debitCardOf` compares masked numbers.
      debitCardOf(customer, account, name).state = 'blocked'
      const { reference } = fileRequest(bank, customer, `Blocking of debit card ${name}`)
      return `Your card ${name} is blocked. Nobody can use it any more. Your reference number is ${reference}.`
    },
    answer: words => [{ msg_desc: words }],
  }
  return askToAuthorise(call, request)
}
