import type { Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { typedPaise, writtenMoney } from '../money'
import { perSession } from '../state'
import {
  answerSuccess,
  bothParties,
  checkUpiOrder,
  ownAddress,
  partyOf,
  payByUpi,
  upiMatterOf,
  type UpiOrder,
} from '../upi/upi'
import { otherParty } from '../upiAddresses/addresses'

/** What a session has prepared since the form was opened. */
const preparedIn = perSession<{ order: UpiOrder; request: Request }[]>(() => [])

/** Who opens the form begins a new payment. */
export const beginPayment = ({ session }: Call) => void preparedIn(session).splice(0)

const isSame = (one: UpiOrder, other: UpiOrder) =>
  one.from === other.from &&
  one.to.address === other.to.address &&
  one.amount === other.amount &&
  one.remarks === other.remarks

/**
 * Reads who pays whom, and refuses what could not be paid. Who has lost the result, goes back and sends the same again
 * gets the request that was carried out: nothing is paid twice.
 */
function readPayment(call: Call): { order: UpiOrder; done?: Request } {
  const { bank, session, fields } = call
  const { customer } = session
  const order = {
    customer,
    from: ownAddress(customer, fields.fromIndex),
    to: otherParty(call, fields.toAddress),
    amount: typedPaise(fields.amount ?? ''),
    remarks: readText(fields.remarks, 'what the money is for'),
  }
  const done = preparedIn(session).find(
    ({ request, order: earlier }) => request.result && isSame(earlier, order),
  )
  if (!done) checkUpiOrder(bank, order)
  return { order, done: done?.request }
}

const partiesOf = ({ customer, from, to }: UpiOrder) => bothParties(partyOf(customer, from), to)

export const checkPayment = (call: Call) => [partiesOf(readPayment(call).order)]

export function askToPay(call: Call) {
  const { bank, session, fields } = call
  const { order, done } = readPayment(call)
  const { to, amount } = order
  const request: Request = done ?? {
    kind: 'payByUpi',
    auth: 'SMS OTP',
    isCodeLater: true,
    confirmedBy: 'Transaction Password',
    rules: ['DIRECTOR', 'IN_TURN'],
    matter: upiMatterOf(order),
    carryOut() {
      // Whoever is to be paid may have left meanwhile, when a company's approvers have let it wait.
      const { reference } = payByUpi(bank, { ...order, to: otherParty(call, fields.toAddress) })
      return `You have paid ${writtenMoney(amount)} to ${to.name}. The reference is ${reference}.`
    },
    answer: answerSuccess,
  }
  preparedIn(session).push({ order, request })
  return askToAuthorise(call, request, partiesOf(order))
}
