/*
 * Registers `MoveMoney` under `ofJourney` as the feature's own view model, with `payee` as the
 * feature it uses.
 */
import { MoveMoney } from '@/viewModels/moveMoney'
import type { Feature } from '../Feature'

export default {
  uses: ['payee'],
  ofJourney: { moveMoney: MoveMoney },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
