/*
 * Registers a feature that adds `TransactionLimit` to the `services` subject and marks the
 * submission of a new limit, on the page that takes the OTP, as an event that changes something.
 */
import { TransactionLimit } from '@/viewModels/serviceRequests/TransactionLimit'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [TransactionLimit] },
  events: {
    EnterOTPForSetLimitPage: { onSetLimitSubmitClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
