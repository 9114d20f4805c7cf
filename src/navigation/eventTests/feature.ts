import { EventTests } from '@/viewModels/dashboard/EventTests'
import type { Feature } from '../Feature'

export default {
  uses: ['dashboard'],
  subjects: { dashboard: [EventTests] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
