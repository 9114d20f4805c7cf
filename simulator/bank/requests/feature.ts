/*
 * Ties searching, listing and tracking of service requests to their adapters, and hands over the
 * samples and the morning's work on what is pending.
 */
import type { Feature } from '../Feature'
import { workOffRequests } from './requests'
import { sampleRequests } from './samples'
import { listPending, offerSearch, search, track } from './status'

export const requests = {
  adapters: {
    PendingRequestsService: listPending,
    RequestSearchInitService: offerSearch,
    RequestSearchService: search,
    RequestTrackingService: track,
  },
  accessCodes: ['SERVICES'],
  samples: sampleRequests,
  catchUp: workOffRequests,
  // The number belongs to the pending sample.
  stubs({ ask }) {
    ask('RequestTrackingService', { trackStatusNumber: 'DSR240115' })
  },
} satisfies Feature
