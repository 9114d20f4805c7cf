/*
 * Adds complaints to `services` and their list to `payee`. Both ways of submitting on the first
 * page are declared to change something.
 */
import { ComplaintList } from '@/viewModels/payee/ComplaintList'
import { Complaints } from '@/viewModels/serviceRequests/Complaints'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee', 'limits', 'requestStatus'],
  subjects: { services: [Complaints], payee: [ComplaintList] },
  events: {
    CrmRaiseComplaintInitPage: {
      onCrmOwnSubmitClick: { changes: true },
      onCrmSubmitClick: { changes: true },
    },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
