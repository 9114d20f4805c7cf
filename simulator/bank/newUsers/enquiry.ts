/*
 * Tells somebody who isn't signed in how an earlier request for registration stands. The first
 * step finds the request and asks for a proof, and the second continues the same journey once the
 * proof is given.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type OpenCall } from '../adapter'
import { beginJourney } from '../identity/journeys'
import { askForProof, continueRegistration, ENQUIRY } from '../registration/registrations'
import { requestsOf } from '../registration/requests'

export function findRequest(call: OpenCall): ResponseRecord[] {
  const { requestId, customerId, accountNo } = call.fields
  // All three numbers have to fit one request, though any account of its customer will do. The
  // refusal doesn't tell which number was wrong.
  const request = requestsOf(call.bank).find(
    ({ requestId: id, customer }) =>
      id === requestId &&
      customer.id === customerId &&
      customer.accounts.some(({ number }) => number === accountNo),
  )
  if (!request) throw new Refusal('We have no such request. Please check the three numbers.')
  beginJourney(call, ENQUIRY, request.customer)
  return [askForProof(request.customer)]
}

/** The customer may have registered in another way meanwhile. */
export function tellStatus(call: OpenCall): ResponseRecord[] {
  const { customer } = continueRegistration(call, ENQUIRY)
  // The journey keeps the customer, not the request, so the request is looked up again. One
  // exists, because the journey began with the customer of a request.
  const { requestId } = requestsOf(call.bank).find(request => request.customer === customer)!
  const { userId } = customer
  // The user ID decides this, not the request itself, so a registration by another way counts as
  // done.
  if (!userId) return [{ message: `Your request ${requestId} is being looked at by your branch.` }]
  return [
    { isDone: true, MessageDescription: `Your request ${requestId} is done. Your user ID is ${userId}.` },
  ]
}
