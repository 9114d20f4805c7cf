/*
 * Puts the deposit requests under `services` and offers its pages as lazy loaders.
 */
import { DepositRequests } from '@/viewModels/serviceRequests/DepositRequests'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [DepositRequests] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
