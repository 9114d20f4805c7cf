/*
 * Answers the pages on which customers follow what they have asked the bank for. Listing and
 * searching differ in their condition alone and share one function that filters, sorts and words
 * the rows. Tracking looks for one request by its reference and adds a remark. All of them read
 * the list of the session's customer, so nobody finds the requests of others.
 */
import type { TrackedRequest } from '../../../src/viewModels/serviceRequests/RequestStatus'
import type {
  RequestList,
  SearchOffer,
} from '../../../src/viewModels/serviceRequests/serviceRequestStatusModel'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import { dateText, readMonthFirstPeriod } from '../dates'
import type { Sent } from '../sparse'
import { requestsOf, type ServiceRequest } from './requests'

/** The latest first. */
const listed = (customer: Customer, isWanted: (request: ServiceRequest) => boolean): [Sent<RequestList>] => [
  {
    requestList: requestsOf(customer)
      .filter(isWanted)
      .sort((one, other) => +other.at - +one.at)
      .map(({ at, status, reference, description }) => ({
        requestDate: dateText(customer, at),
        requestStatus: status,
        referenceId: reference,
        requestDescription: description,
      })),
  },
]

/**
 * The sort works on the array that filter has made, so the customer's own list keeps the latest
 * last.
 */
export const listPending = ({ session }: Call) =>
  listed(session.customer, ({ status }) => status === 'Pending')

/**
 * Codes that the app sends, with the words for them. The words must equal the statuses of
 * ServiceRequest, because search compares them.
 */
const STATUSES: Record<string, string> = { All: 'All', P: 'Pending', C: 'Completed', R: 'Rejected' }

export const offerSearch = (): Sent<SearchOffer>[] => [
  {
    status: Object.entries(STATUSES).map(([value, content]) => ({ content, value })),
    defaultDateRangeForSearch: 30,
  },
]

/**
 * Forgives spaces around the number and small letters: " dsr240096 " finds DSR240096. A missing
 * number becomes empty and matches nothing.
 */
const isNamed = ({ reference }: ServiceRequest, id = '') => reference === id.trim().toUpperCase()

export function search({ session, fields }: Call) {
  const { requestType, referenceID } = fields
  // No status means all of them, while an unknown one finds no entry and is refused.
  const status = STATUSES[requestType || 'All']
  if (!status) throw new Refusal('Please choose a status of the list.')
  // Read even when there is a reference, so a period that is not valid is refused in either case.
  const { includes } = readMonthFirstPeriod(fields)
  // With a reference the app may send the period that it fills in by itself: that excludes nothing.
  const isMeant = (request: ServiceRequest) =>
    referenceID ? isNamed(request, referenceID) : includes(request.at)
  // For a completed request the array is All and Completed: it passes for the choices All and C,
  // but not for P or R.
  return listed(session.customer, request => ['All', request.status].includes(status) && isMeant(request))
}

const REMARKS = {
  Pending: 'An officer will see to it within a working day.',
  Completed: 'Nothing more has to be done.',
  Rejected: 'Please ask at your branch for the reason.',
}

/** The officer's answer, or what is to be expected. */
export function remarksOn(customer: Customer, { answer, status, due }: ServiceRequest): string {
  // A day that the customer has chosen goes before any answer, but only while the request is
  // pending.
  if (status === 'Pending' && due) return `An officer will see to it on ${dateText(customer, due)}.`
  return answer ?? REMARKS[status]
}

/**
 * Unlike a search, which may come back empty, this refuses when nothing is found.
 */
export function track({ session, fields }: Call): Sent<TrackedRequest>[] {
  const { customer } = session
  const request = requestsOf(customer).find(one => isNamed(one, fields.trackStatusNumber))
  if (!request) throw new Refusal('You have made no request with this reference number.')
  const { reference, description, status } = request
  return [
    { SUCCESS_MESSAGE: `${reference} - ${description}: ${status}`, REMARKS: remarksOn(customer, request) },
  ]
}
