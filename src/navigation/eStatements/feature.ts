/*
 * Supplies the `eStatements` view model of its journey and lazily imported pages.
 */
import { EStatements } from '@/viewModels/eStatements'
import type { Feature } from '../Feature'

export default {
  ofJourney: { eStatements: EStatements },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
