import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { now, today } from '../dates'
import { perBank, perCustomer } from '../state'

/** What a customer has asked the bank for, and can follow. */
export interface ServiceRequest {
  /** At most ten letters and digits. */
  reference: string
  at: Date
  /** Such as "Cheque book for 501004471926". */
  description: string
  status: 'Pending' | 'Completed' | 'Rejected'
  /** What the bank says to it, where that is more than its status. */
  answer?: string
  /** What an officer does the day after. Throws a `Refusal` when it can't be done any more. */
  carryOut?(): void
  /** The day that the customer wants it to be done on. */
  due?: Date
}

/** What a customer has asked for, the latest last. */
export const requestsOf = perCustomer<ServiceRequest[]>(() => [])

const references = perBank(() => ({ next: 240_117 }))

/** Keeps a request. Without something that an officer has to do, it is done already. */
export function fileRequest(
  bank: Bank,
  customer: Customer,
  description: string,
  carryOut?: () => void,
  due?: Date,
): ServiceRequest {
  const request: ServiceRequest = {
    reference: `DSR${references(bank).next++}`,
    at: new Date(),
    description,
    status: carryOut ? 'Pending' : 'Completed',
    carryOut,
    due,
  }
  requestsOf(customer).push(request)
  return request
}

/** Does it now, or leaves it to an officer for the next day. Answers the reference by which the customer finds it. */
export function fulfil(
  bank: Bank,
  customer: Customer,
  { description, byOfficer }: { description: string; byOfficer: boolean },
  deed: () => void,
): string {
  if (!byOfficer) deed()
  return fileRequest(bank, customer, description, byOfficer ? deed : undefined).reference
}

/** Officers do in the morning what was asked for the day before, unless it is for a later day. */
export function workOffRequests(bank: Bank): void {
  const due = bank.customers
    .flatMap(requestsOf)
    // What a company's approvers are waited for is no officer's business.
    .filter(
      ({ status, at, due, carryOut }) =>
        status === 'Pending' && carryOut && at < today() && !(due && due > now()),
    )
  for (const request of due) {
    try {
      request.carryOut?.()
      request.status = 'Completed'
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      request.status = 'Rejected'
    }
  }
}
