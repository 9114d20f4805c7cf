/*
 * Lets a customer see, pay or reject the requests for money that others have sent them. One
 * function decides why a request can't be answered, and listing, reading and carrying out all go
 * through it. Paying and rejecting are first put up for authorisation, and the request is marked
 * as answered when that is carried out. The checks are therefore run both at the preview and at
 * the end.
 */
import dayjs from 'dayjs'
import type { CollectRequestEntry } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, type Call } from '../adapter'
import { listed } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { accountName } from '../ledger'
import { moneyText, writtenMoney } from '../money'
import type { Sent } from '../sparse'
import {
  answerSuccess,
  checkUpiOrder,
  collectRequestsOf,
  payByUpi,
  reachableParty,
  upiMatterOf,
  upiOf,
  usableUpi,
  type Address,
  type CollectRequest,
  type UpiOrder,
} from '../upi/upi'

/** All that was ever asked of a customer. */
const requestsTo = (bank: Bank, customer: Customer) =>
  collectRequestsOf(bank).filter(({ payer }) => payer.holder === customer)

/** The customer's address that was asked, as long as they have it. By now it may belong to another account. */
const askedAddress = (customer: Customer, { payer }: CollectRequest): Address | undefined =>
  upiOf(customer).addresses.find(({ id }) => id === payer.address)

/** Why the customer can't answer any more. */
function obstacleTo(bank: Bank, customer: Customer, request: CollectRequest): string | undefined {
  // The order decides which reason is given: a request that was paid and has since expired is
  // reported as paid.
  const { answer, expires, payee } = request
  if (answer) return `You have already ${answer} this request.`
  // Compared by whole days, so the last day still counts: a request that expires on 14 March can
  // be answered until that day ends, and is refused on the 15th.
  if (dayjs().isAfter(expires, 'day'))
    return `This request has expired on ${dateText(customer, expires)}. Nothing was paid.`
  if (!askedAddress(customer, request))
    return 'This request was for a UPI address that you no longer have. Nothing was paid.'
  if (!reachableParty(bank, payee.address))
    return "Whoever has sent this request can't be paid by UPI now. Nothing was paid."
  return undefined
}

/** The requests that can still be answered, the latest first. */
const openRequests = (bank: Bank, customer: Customer) =>
  requestsTo(bank, customer)
    .filter(request => !obstacleTo(bank, customer, request))
    .reverse()

/** What the bank repeats of a request that is answered. */
const describe = ({ reference, payee, amount }: CollectRequest) => ({
  refId: reference,
  payeeVPA: payee.address,
  amount: moneyText(amount),
})

export function listRequests({ bank, session }: Call): [{ reqList: Sent<CollectRequestEntry>[] }] {
  const { customer } = session
  usableUpi(customer)
  // The position becomes reqIndex, which readRequest looks up in the same latest-first list. It
  // can shift when a request is added or closed, while the reference stays.
  const entries = openRequests(bank, customer).map((request, at) => ({
    ...describe(request),
    reqIndex: String(at),
    txnId: request.id,
    payerVPA: request.payer.address,
    payerAccountNo: accountName(askedAddress(customer, request)!.account),
    requesterName: request.payee.name,
    expiryDate: dateText(customer, request.expires),
    remarks: request.remarks,
  }))
  return [{ reqList: entries }]
}

function refuseClosed(bank: Bank, customer: Customer, request: CollectRequest): void {
  const obstacle = obstacleTo(bank, customer, request)
  if (obstacle) throw new Refusal(obstacle)
}

/** By its reference, also to say why it can't be answered any more. */
function readRequest({ bank, session: { customer }, fields: { reqIndex, refId } }: Call): CollectRequest {
  usableUpi(customer)
  // With a reference the search covers closed requests too, so that refuseClosed can name the
  // reason. With just a position it covers the open ones, as they were listed.
  const requests = (refId ? requestsTo : openRequests)(bank, customer)
  const request = listed(requests, reqIndex, refId, one => [one.reference])
  if (!request) throw new Refusal('Please choose a request from your list.')
  refuseClosed(bank, customer, request)
  return request
}

/** Whether a request that was tapped still stands. */
export const checkRequest = (call: Call) => [{ refId: readRequest(call).reference }]

function orderOf(bank: Bank, customer: Customer, request: CollectRequest): UpiOrder {
  usableUpi(customer)
  const { payee, amount, remarks } = request
  // Neither lookup may be empty here, so callers must have passed refuseClosed first. Both are
  // made anew on each call, which gives the account that the address belongs to now.
  const [from, to] = [askedAddress(customer, request)!, reachableParty(bank, payee.address)!]
  return { customer, from, to, amount, remarks }
}

const answering = (request: CollectRequest) =>
  ({
    auth: 'Transaction Password',
    // The app gets the details of the request again with the final reply, added to each record of
    // it.
    answer: words => answerSuccess(words).map(record => ({ ...record, ...describe(request) })),
  }) satisfies Partial<Request>

/** A request is looked at again when it is paid: approvers take their time, and the customer may have another phone. */
export function askToPay(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const request = readRequest(call)
  const order = orderOf(bank, customer, request)
  // An order that can't be paid is refused here, before the customer is asked for a password.
  checkUpiOrder(bank, order)
  return askToAuthorise(
    call,
    {
      ...answering(request),
      kind: 'payUpiRequest',
      matter: upiMatterOf(order),
      carryOut() {
        // The same request may have been put up for authorisation twice. When the second is
        // carried out, it finds the answer of the first and is refused.
        refuseClosed(bank, customer, request)
        payByUpi(bank, orderOf(bank, customer, request), request)
        // Set after the payment, so that a payment that is refused leaves the request open.
        request.answer = 'paid'
        return `${writtenMoney(request.amount)} was paid to ${request.payee.name}.`
      },
    },
    describe(request),
  )
}

export function askToReject(call: Call) {
  const { bank, session } = call
  const request = readRequest(call)
  return askToAuthorise(
    call,
    {
      ...answering(request),
      kind: 'rejectUpiRequest',
      matter: `Rejection of the UPI request of ${request.payee.name}`,
      carryOut() {
        // A request paid in the meantime can't be turned into a rejected one.
        refuseClosed(bank, session.customer, request)
        request.answer = 'rejected'
        return `You have rejected the request of ${request.payee.name}. Nothing was paid.`
      },
    },
    describe(request),
  )
}
