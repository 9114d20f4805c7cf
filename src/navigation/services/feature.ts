import { Services } from '@/viewModels/services'
import type { Feature } from '../Feature'

export default {
  uses: ['payee'],
  ofJourney: { services: Services },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
