/*
 * Declares the `cheque` model under `ofJourney`, with pages loaded on demand.
 */
import { Cheque } from '@/viewModels/cheque'
import type { Feature } from '../Feature'

export default {
  ofJourney: { cheque: Cheque },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
