/*
 * Adds two subjects to `services` from one feature, which uses `payee` as well; its pages load on
 * demand.
 */
import { TaxCredit } from '@/viewModels/serviceRequests/TaxCredit'
import { TaxDeclaration } from '@/viewModels/serviceRequests/TaxDeclaration'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'services'],
  subjects: { services: [TaxDeclaration, TaxCredit] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
