/*
 * Names the class behind `services` for a journey, with pages loaded on demand.
 */
import { ServiceRequests } from '@/viewModels/serviceRequests'
import type { Feature } from '../Feature'

export default {
  uses: ['payee'],
  ofJourney: { services: ServiceRequests },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
