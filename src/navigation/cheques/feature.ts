/*
 * Declares the `cm` model under `ofJourney` and builds on three other features.
 */
import { ChequesManagement } from '@/viewModels/chequesManagement'
import type { Feature } from '../Feature'

export default {
  uses: ['dashboard', 'myProfile', 'chequeDeposit'],
  ofJourney: { cm: ChequesManagement },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
