import type { SuccessRecord } from '../../../src/viewModels/payee/replies'
import type { CheckedParties } from '../../../src/viewModels/payee/upi/replies'
import type { Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { typedPaise, writtenMoney } from '../money'
import type { Sent } from '../sparse'
import { perSession } from '../state'
import { checkUpiOrder, ownAddress, partyAt, payByUpi, upiMatterOf, type UpiOrder } from '../upi/upi'

/** Reads who pays whom, and refuses what could not be paid. */
function readOrder({ bank, session: { customer }, fields }: Call): UpiOrder {
  const order = {
    customer,
    from: ownAddress(customer, fields.fromIndex),
    to: partyAt(bank, fields.toAddress),
    amount: typedPaise(fields.amount ?? ''),
    remarks: readText(fields.remarks, 'what the money is for'),
  }
  checkUpiOrder(bank, order)
  return order
}

const partiesOf = ({ customer, from, to }: UpiOrder): Sent<CheckedParties> => ({
  payerVPA: from.id,
  payerName: customer.name,
  payeeVPA: to.address,
  payeeName: to.name,
})

export const checkPayment = (call: Call) => [partiesOf(readOrder(call))]

/** The last payment that a session has prepared. */
const lastOf = perSession(() => ({}) as { payment?: { order: UpiOrder; request: Request } })

/** Who opens the form begins a new payment. */
export const beginPayment = ({ session }: Call) => void delete lastOf(session).payment

const isSame = (one: UpiOrder, other: UpiOrder) =>
  one.from === other.from &&
  one.to.address === other.to.address &&
  one.amount === other.amount &&
  one.remarks === other.remarks

/** Who has lost the result, goes back and sends the same payment again gets that result: nothing is paid twice. */
export function askToPay(call: Call) {
  const last = lastOf(call.session)
  const { bank, fields } = call
  const order = readOrder(call)
  const { to, amount } = order
  if (!last.payment?.request.result || !isSame(last.payment.order, order)) {
    last.payment = {
      order,
      request: {
        kind: 'payByUpi',
        auth: 'SMS OTP',
        isCodeLater: true,
        confirmedBy: 'Transaction Password',
        rules: ['DIRECTOR', 'IN_TURN'],
        matter: upiMatterOf(order),
        carryOut() {
          // Whoever is to be paid may have left meanwhile, when a company's approvers have let it wait.
          const { reference } = payByUpi(bank, { ...order, to: partyAt(bank, fields.toAddress) })
          return `You have paid ${writtenMoney(amount)} to ${to.name}. The reference is ${reference}.`
        },
        answer: (SuccessMsg): Sent<SuccessRecord>[] => [{ SuccessMsg }],
      },
    }
  }
  return askToAuthorise(call, last.payment.request, partiesOf(order))
}
