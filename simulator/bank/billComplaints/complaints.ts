/*
 * Lets a customer complain about a payment over the bill network, and shows what has become of it.
 * A complaint ties a payment to a request filed with the bank, whose status and answer are read
 * from that request whenever they are shown. While the request is pending, the payment takes no
 * second complaint. The reason chosen at the start also decides the answer that the request gets
 * when it is worked off.
 */
import type { CodeList } from '../../../src/viewModels/mobileRecharge/billReplies'
import type { ComplaintList, ComplaintState } from '../../../src/viewModels/mobileRecharge/paymentReplies'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { networkPaymentOf, type NetworkPayment } from '../billNetwork/bills'
import { dateText } from '../dates'
import { writtenMoney } from '../money'
import { fileRequest, type ServiceRequest } from '../requests/requests'
import { remarksOn } from '../requests/status'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

/** Why customers complain about a payment, and what an officer finds out about it. */
const REASONS: Record<string, [reason: string, answer: (payment: NetworkPayment) => string]> = {
  R1: [
    'The biller says that I have not paid',
    ({ biller, amount, requestId }) =>
      `${biller} has found your payment of ${writtenMoney(amount)}. If they ask again, name them the reference ${requestId}.`,
  ],
  R2: [
    'I have paid the same bill twice',
    ({ biller }) => `${biller} will take what you have paid too much off your next bill.`,
  ],
  R3: [
    'I have paid for a wrong number',
    ({ biller, requestId }) =>
      `Only ${biller} can move the payment to your own number. Please name them the reference ${requestId}.`,
  ],
  R4: [
    'The amount is wrong',
    ({ biller, amount }) => `${biller} has got ${writtenMoney(amount)}, as it left your account.`,
  ],
}

const TYPE = 'Bill payment'
const OFFICE = 'Bill payments desk'
const LONGEST = 100

/**
 * The request is the very object that the bank works off, so its status must not be copied here:
 * the copy would stay pending.
 */
interface BillComplaint {
  request: ServiceRequest
  payment: NetworkPayment
  reason: string
  description: string
}

/** The latest last. */
export const billComplaintsOf = perCustomer<BillComplaint[]>(() => [])

const readPayment = ({ session, fields }: Call) => networkPaymentOf(session.customer, fields.referenceId)

/**
 * Compares the payment by identity, so networkPaymentOf has to give the same object each time.
 * Complaints that are answered don't count, which frees the payment for a new one.
 */
const openComplaint = ({ session }: Call, payment: NetworkPayment) =>
  billComplaintsOf(session.customer).find(one => one.payment === payment && one.request.status === 'Pending')

/**
 * Only builds the refusal. The callers throw it.
 */
const refuseSecond = ({ request }: BillComplaint) =>
  new Refusal(`We are looking into this payment already. Your complaint has the number ${request.reference}.`)

/** A payment about which somebody has complained can't be chosen until there is an answer. */
export function offerReasons(call: Call): Sent<CodeList>[] {
  const open = openComplaint(call, readPayment(call))
  if (open) throw refuseSecond(open)
  // Content is the key in REASONS, which raiseBillComplaint expects back as the reason. The
  // customer reads Value.
  return [{ cocdList: Object.entries(REASONS).map(([Content, [Value]]) => ({ Content, Value })) }]
}

/** Who sends the same again has lost the reply, and gets the same number. */
export function raiseBillComplaint(call: Call) {
  const { bank, session, fields } = call
  const payment = readPayment(call)
  // R9 has no entry, so both parts stay undefined and the complaint is refused before anything is
  // filed.
  const [reason, answer] = REASONS[fields.reason ?? ''] ?? []
  if (!reason || !answer) throw new Refusal('Please choose what is wrong.')
  const description = readText(fields.description, 'what has happened')
  // Exactly 100 characters still pass.
  if (description.length > LONGEST) throw new Refusal(`Please describe it in ${LONGEST} characters or less.`)

  // All fields are checked before this, so a faulty repeat is told what is wrong with it and not
  // that a complaint is open.
  let complaint = openComplaint(call, payment)
  // Same reason and same description count as a repeat and fall through to the old number. If
  // either differs, it is a second complaint.
  if (complaint && (complaint.reason !== reason || complaint.description !== description))
    throw refuseSecond(complaint)
  if (!complaint) {
    const title = `Complaint: ${payment.biller}, ${payment.requestId}`
    // The callback names the constant that this very statement sets, so fileRequest must not call
    // it before it has returned. It runs when the request is worked off, and until then there is
    // no answer.
    const request = fileRequest(bank, session.customer, title, () => (request.answer = answer(payment)))
    complaint = { request, payment, reason, description }
    billComplaintsOf(session.customer).push(complaint)
  }
  return [
    { successMessage: `We have received your complaint. Its number is ${complaint.request.reference}.` },
  ]
}

/** The latest first. */
export const listBillComplaints = ({ session: { customer } }: Call): Sent<ComplaintList>[] => [
  {
    bbpsComplaintList: billComplaintsOf(customer)
      .map(({ request, reason, description }) => ({
        complaintId: request.reference,
        complaintType: TYPE,
        disposition: reason,
        complaintDesc: description,
        complaintStatus: request.status,
        assigned: OFFICE,
        complaintDate: dateText(customer, request.at),
      }))
      .reverse(),
  },
]

/**
 * Searches only the customer's own complaints, so somebody else's number is refused like one that
 * doesn't exist.
 */
export function trackBillComplaint({ session: { customer }, fields }: Call): Sent<ComplaintState>[] {
  const found = billComplaintsOf(customer).find(({ request }) => request.reference === fields.complaintId)
  if (!found) throw new Refusal('You have made no complaint with this number.')
  const { request, reason } = found
  return [
    {
      COMPLAINT_STATUS: request.status,
      COMPLAINT_TYPE: TYPE,
      ASSIGNED_TO: OFFICE,
      REMARKS: remarksOn(customer, request),
      DISPOSITION: reason,
    },
  ]
}
