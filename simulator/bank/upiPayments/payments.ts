import type { SuccessRecord } from '../../../src/viewModels/payee/replies'
import type { CheckedParties } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { typedPaise, writtenMoney } from '../money'
import type { Sent } from '../sparse'
import { perSession } from '../state'
import { checkUpiOrder, ownAddress, partyAt, payByUpi, upiMatterOf, type UpiOrder } from '../upi/upi'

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
function readPayment({ bank, session, fields }: Call): { order: UpiOrder; done?: Request } {
  const { customer } = session
  const order = {
    customer,
    from: ownAddress(customer, fields.fromIndex),
    to: partyAt(bank, fields.toAddress),
    amount: typedPaise(fields.amount ?? ''),
    remarks: readText(fields.remarks, 'what the money is for'),
  }
  const done = preparedIn(session).find(
    ({ request, order: earlier }) => request.result && isSame(earlier, order),
  )
  if (!done) checkUpiOrder(bank, order)
  return { order, done: done?.request }
}

const partiesOf = ({ customer, from, to }: UpiOrder): Sent<CheckedParties> => ({
  payerVPA: from.id,
  payerName: customer.name,
  payeeVPA: to.address,
  payeeName: to.name,
})

export const checkPayment = (call: Call) => [partiesOf(readPayment(call).order)]

export function askToPay(call: Call) {
  const { bank, session } = call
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
      // A company's approvers take their time: the address may have no holder by now, or another one.
      const current = partyAt(bank, to.address)
      if (current.holder !== to.holder) throw new Refusal('This UPI address now belongs to somebody else.')
      const { reference } = payByUpi(bank, { ...order, to: current })
      return `You have paid ${writtenMoney(amount)} to ${to.name}. The reference is ${reference}.`
    },
    answer: (SuccessMsg): Sent<SuccessRecord>[] => [{ SuccessMsg }],
  }
  preparedIn(session).push({ order, request })
  return askToAuthorise(call, request, partiesOf(order))
}
