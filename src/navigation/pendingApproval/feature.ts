import { PendingApproval } from '@/viewModels/pendingApproval'
import type { Feature } from '../Feature'

export default {
  uses: ['activities'],
  ofRun: { pendingApproval: PendingApproval },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
