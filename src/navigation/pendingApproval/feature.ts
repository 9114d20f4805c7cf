import { Activities } from '@/viewModels/myProfile/Activities'
import { PendingApproval } from '@/viewModels/pendingApproval'
import type { Feature } from '../Feature'

export default {
  ofRun: { pendingApproval: PendingApproval },
  subjects: { myProfile: [Activities] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
