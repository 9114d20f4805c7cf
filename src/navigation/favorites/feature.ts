import { Favorite } from '@/viewModels/favorite'
import type { Feature } from '../Feature'

export default {
  ofJourney: { favorite: Favorite },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
