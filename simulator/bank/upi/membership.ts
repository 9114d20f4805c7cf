/*
 * Tells the state of a customer's UPI membership and prepares the changes to it: registering,
 * blocking or unblocking, and leaving. Each preview checks the shared record from upiOf and passes
 * a request to askToAuthorise. The change itself waits in carryOut.
 */
import type { RegisteredMobile, UpiStatusRecord } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, type Call } from '../adapter'
import { readChoice } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { detailsOf } from '../identity/people'
import type { Sent } from '../sparse'
import { answerSuccess, upiOf, usableUpi } from './upi'

/** `IS_BLOCKED` is empty for a customer whose UPI can be used. */
export function tellStatus({ session: { customer } }: Call): Sent<UpiStatusRecord>[] {
  const { isRegistered, isBlocked } = upiOf(customer)
  return [{ ALREADY_REGISTERED: isRegistered ? 'Y' : 'N', IS_BLOCKED: isBlocked ? 'B' : '' }]
}

export const tellMobile = ({ session: { customer } }: Call): Sent<RegisteredMobile>[] => [
  { MobileNumber: detailsOf(customer).mobile },
]

/** A company's approvers have no part in registering and blocking: they decide on each address and payment. */
const askAboutMembership = (call: Call, request: Omit<Request, 'answer'>) =>
  askToAuthorise(call, { ...request, answer: answerSuccess })

export function askToRegister(call: Call) {
  const upi = upiOf(call.session.customer)
  if (upi.isRegistered) throw new Refusal('You have registered for UPI already.')
  return askAboutMembership(call, {
    kind: 'registerForUpi',
    auth: 'SMS OTP',
    isCodeLater: true,
    namesCode: true,
    confirmedBy: 'Transaction Password',
    matter: 'Registering for UPI',
    carryOut() {
      // This writes to the record fetched at the preview, which works because upiOf hands out one
      // lasting record per customer.
      upi.isRegistered = true
      return 'You are registered for UPI. Next, make your own UPI address.'
    },
  })
}

/** Asks to block UPI, or to unblock it. */
export function askToBlock(call: Call) {
  const upi = upiOf(call.session.customer)
  // Mode '1' blocks and '2' unblocks. A missing mode is refused here, before the state is looked
  // at.
  const isBlocked = readChoice(['1', '2'], call.fields.mode, 'whether to block or unblock UPI') === '1'
  // Blocking needs a registered UPI that is not blocked yet. Unblocking can't go through
  // usableUpi, which would refuse the very customers who need it.
  if (isBlocked) usableUpi(call.session.customer)
  else if (!upi.isBlocked) throw new Refusal('Your UPI is not blocked.')
  return askAboutMembership(call, {
    kind: 'blockUpi',
    auth: 'SMS OTP',
    matter: isBlocked ? 'Blocking UPI' : 'Unblocking UPI',
    carryOut() {
      // Sets the choice made at the preview instead of flipping the flag, so the result doesn't
      // depend on what happened in between.
      upi.isBlocked = isBlocked
      return isBlocked
        ? 'Your UPI is blocked. Nobody can pay or be paid by your UPI addresses.'
        : 'Your UPI is unblocked. You can use your UPI addresses again.'
    },
  })
}

/** Who leaves has no address any more. What others have saved of one leads nowhere. */
export function askToLeave(call: Call) {
  const { customer } = call.session
  usableUpi(customer)
  return askAboutMembership(call, {
    kind: 'leaveUpi',
    auth: 'Transaction Password',
    matter: { type: 'SR', title: 'Leaving UPI' },
    carryOut() {
      // Checked again, as the UPI may have been blocked or left since the preview. firstHolders is
      // left alone, so the old addresses stay reserved for this customer.
      Object.assign(usableUpi(customer), { isRegistered: false, addresses: [], payees: [] })
      return 'You have left UPI. Your UPI addresses no longer work.'
    },
  })
}
