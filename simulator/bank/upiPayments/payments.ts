/*
 * Prepares a UPI payment for the customer to authorise. The request is read and checked in full at
 * the preview, and the money moves when carryOut runs after authorisation. Since time may pass
 * between the two, the payee is looked up a second time.
 */
import type { Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { moneyText, typedPaise, writtenMoney } from '../money'
import {
  answerSuccess,
  checkUpiOrder,
  nameParty,
  ownAddress,
  payByUpi,
  upiMatterOf,
  type UpiOrder,
} from '../upi/upi'
import { otherParty } from '../upiAddresses/addresses'

/** Reads who pays whom, and refuses what could not be paid. */
function readPayment(call: Call): UpiOrder {
  const { customer } = call.session
  const { fromIndex, vpaId, toAddress, amount = '', remarks } = call.fields
  // The members are read from top to bottom, so with several wrong fields the refusal is about the
  // first of them. The check on the whole order comes after all of them.
  const order = {
    customer,
    from: ownAddress(customer, fromIndex, vpaId),
    to: otherParty(call, toAddress),
    amount: typedPaise(amount),
    remarks: readText(remarks, 'what the money is for'),
  }
  checkUpiOrder(call.bank, order)
  return order
}

const describe = ({ to, amount }: UpiOrder) => ({ ...nameParty(to), amount: moneyText(amount) })

export function askToPay(call: Call) {
  const { bank } = call
  const order = readPayment(call)
  const { to, amount } = order
  // The kind is the name under which the confirm and submit adapters of this feature are
  // registered, so they must change together.
  const request: Request = {
    kind: 'payByUpi',
    auth: 'SMS OTP',
    isCodeLater: true,
    namesCode: true,
    confirmedBy: 'Transaction Password',
    rules: ['DIRECTOR', 'IN_TURN'],
    matter: upiMatterOf(order),
    // The lookup runs on the call of the preview, so a payee chosen from the list and deleted
    // since then stops the payment with a refusal.
    carryOut() {
      // Whoever is to be paid may have left meanwhile, when a company's approvers have let it wait.
      const { reference } = payByUpi(bank, { ...order, to: otherParty(call, to.address) })
      return `You have paid ${writtenMoney(amount)} to ${to.name}. The reference number is ${reference}.`
    },
    answer: answerSuccess,
  }
  return askToAuthorise(call, request, describe(order))
}
