/*
 * Brings the step-up pages and a view model that lives for one journey.
 */
import { StepupAuthenticate } from '@/viewModels/StepupAuthenticate'
import type { Feature } from '../Feature'

export default {
  ofJourney: { StepupAuthenticate },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
