/*
 * Adds one subject to `services`; its pages stay loaders until somebody calls them.
 */
import { RequestStatus } from '@/viewModels/serviceRequests/RequestStatus'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [RequestStatus] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
