import { EventTests } from '@/viewModels/dashboard/EventTests'
import type { Feature } from '../Feature'

/** Pages on which developers try how replies reach what has asked for them. */
export default {
  uses: ['dashboard'],
  subjects: { dashboard: [EventTests] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
