/*
 * Declares the `appVersion` model under `ofJourney`, with pages loaded on demand.
 */
import { AppVersion } from '@/viewModels/appVersion'
import type { Feature } from '../Feature'

export default {
  ofJourney: { appVersion: AppVersion },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
