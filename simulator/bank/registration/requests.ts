import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { OpenCall } from '../adapter'
import type { Customer } from '../customers'
import type { Details } from '../identity/people'
import { perBank } from '../state'
import { detailsIn, identify } from './registrations'

/** Somebody wants to be registered by the branch. */
export interface BranchRequest {
  /** At most ten characters: the customer can ask after it. */
  requestId: string
  customer: Customer
  details: Partial<Details>
}

export const requestsOf = perBank<BranchRequest[]>(() => [])

/** Who asks again gets the same request. */
export function askBranch(call: OpenCall): ResponseRecord[] {
  const customer = identify(call)
  const requests = requestsOf(call.bank)
  let request = requests.find(one => one.customer === customer)
  if (!request) {
    request = { requestId: String(7000001 + requests.length), customer, details: {} }
    requests.push(request)
  }
  request.details = detailsIn(call)
  return [{ message: `Your request ${request.requestId} has reached your branch.` }]
}
