import { CardBlocking } from '@/viewModels/services/CardBlocking'
import type { Feature } from '../Feature'

export default {
  uses: ['cheques', 'services', 'register', 'cardLimits'],
  subjects: { services: [CardBlocking] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
