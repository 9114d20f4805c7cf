/*
 * Adds one subject to `services`, with pages that are imported only when asked for.
 */
import { RecurringDeposits } from '@/viewModels/serviceRequests/RecurringDeposits'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [RecurringDeposits] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
