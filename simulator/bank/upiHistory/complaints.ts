/*
 * Takes complaints about UPI payments, settles them later and reports on them. A complaint joins a
 * filed service request to the payment it is about and is kept in the customer's list, which
 * listing and answering read again. The outcome is worked out when the request is processed, not
 * when it is filed, so the reply to a new complaint carries just its number.
 */
import type { UpiComplaintAnswer, UpiComplaintList } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import type { Customer } from '../customers'
import { momentText, readSentPeriod } from '../dates'
import { book } from '../ledger'
import { writtenMoney } from '../money'
import { fileRequest, type ServiceRequest } from '../requests/requests'
import { remarksOn } from '../requests/status'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'
import { answerSuccess, usableUpi, type UpiPayment } from '../upi/upi'
import { readPayment } from './payments'

const LONGEST = 32

interface UpiComplaint {
  request: ServiceRequest
  payment: UpiPayment
  remarks: string
  /** What the officer has noted. */
  comments: string
}

/** The complaints of a customer, the latest last. */
export const upiComplaintsOf = perCustomer<UpiComplaint[]>(() => [])

/** An officer looks at the payment, and pays back what has left the account without arriving. */
function settle(customer: Customer, payment: UpiPayment): string {
  const { payer, payee, amount } = payment
  const money = writtenMoney(amount)
  if (payer.holder !== customer) {
    return `${payer.name} has sent you ${money}. If you don't know them, please tell your branch.`
  }
  // Success and a foreign payer both end here without a booking. What remains below has left this
  // customer's account without arriving.
  if (payment.status === 'Success') {
    return `${payee.name} has got your ${money}. Only they can send it back: please ask them.`
  }
  // Changing the status along with the booking makes the refund happen once: a second complaint
  // finds 'Returned', skips this block and gets the same words without more money.
  if (payment.status === 'Failed' && payer.account) {
    book(payer.account, amount, `UPI payment to ${payee.name} returned`)
    payment.status = 'Returned'
  }
  return `Your payment has not arrived. We have put ${money} back into your account.`
}

/** Who sends the same again has lost the reply, and gets the same number. */
export function dispute(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const payment = readPayment(call)
  const remarks = readText(fields.remarks, 'what is wrong')
  // 32 characters pass and 33 are refused.
  if (remarks.length > LONGEST) throw new Refusal(`Please describe it in ${LONGEST} characters or less.`)

  const complaints = upiComplaintsOf(customer)
  // Just a pending complaint counts as the same one. Once it is completed, a new complaint about
  // the payment gets a new request and number.
  let complaint = complaints.find(one => one.payment === payment && one.request.status === 'Pending')
  if (complaint && complaint.remarks !== remarks) {
    throw new Refusal(
      `We are looking into this payment already. Your complaint has the number ${complaint.request.reference}.`,
    )
  }
  if (!complaint) {
    // The callback uses both request and filed, which are assigned after this call returns, so
    // fileRequest must not run it at once. It runs when requests are worked off.
    const request = fileRequest(bank, customer, `Complaint: UPI payment ${payment.reference}`, () => {
      filed.comments = `Checked with the payment network under ${payment.id}`
      request.answer = settle(customer, payment)
    })
    const filed: UpiComplaint = { request, payment, remarks, comments: '' }
    complaints.push(filed)
    complaint = filed
  }
  return answerSuccess(`We have received your complaint. Its number is ${complaint.request.reference}.`)
}

/** The complaints of a period, the latest first. */
export function listUpiComplaints({ session: { customer }, fields }: Call): Sent<UpiComplaintList>[] {
  usableUpi(customer)
  const { includes } = readSentPeriod(fields)
  // The filter makes a new array, so reversing it below leaves the stored order, latest last, as
  // it is.
  const found = upiComplaintsOf(customer).filter(({ request }) => includes(request.at))
  return [
    {
      complaintList: found.reverse().map(({ request, payment }, at) => ({
        index: String(at),
        complaintId: request.reference,
        txnId: payment.id,
        dateTime: momentText(customer, request.at),
        status: request.status,
      })),
    },
  ]
}

export function answerComplaint({ session: { customer }, fields }: Call): Sent<UpiComplaintAnswer>[] {
  usableUpi(customer)
  // The search covers the customer's own complaints, so somebody else's number is refused like an
  // unknown one.
  const found = upiComplaintsOf(customer).find(({ request }) => request.reference === fields.complaintId)
  if (!found) throw new Refusal('You have made no complaint with this number.')
  const { request, comments } = found
  return [{ upiResponseToCustomer: remarksOn(customer, request), upiComplaintComments: comments }]
}
