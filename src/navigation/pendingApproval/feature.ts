/*
 * Registers the approval pages as a feature that uses `activities`, with `PendingApproval`
 * supplied under `ofRun`. Approving and rejecting raise events of the same three names, so the
 * marks for changes are repeated under both pages.
 */
import { PendingApproval } from '@/viewModels/pendingApproval'
import type { Feature } from '../Feature'

export default {
  uses: ['activities'],
  ofRun: { pendingApproval: PendingApproval },
  events: {
    PendingApprovalSwipeApprovePage: {
      onNoPwdConfirmClick: { changes: true },
      onBillerNoPwdConfirmClick: { changes: true },
      onSRNoPwdConfirmClick: { changes: true },
    },
    PendingApprovalSwipeRejectPage: {
      onNoPwdConfirmClick: { changes: true },
      onBillerNoPwdConfirmClick: { changes: true },
      onSRNoPwdConfirmClick: { changes: true },
    },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
