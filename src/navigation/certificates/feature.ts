/*
 * Adds the subjects for interest and balance certificates to `services`, with pages that are
 * loaded on demand.
 */
import { BalanceCertificates } from '@/viewModels/serviceRequests/BalanceCertificates'
import { InterestCertificates } from '@/viewModels/serviceRequests/InterestCertificates'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [InterestCertificates, BalanceCertificates] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
