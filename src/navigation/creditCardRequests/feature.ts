import { CreditCardLinks } from '@/viewModels/services/CreditCardLinks'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [CreditCardLinks] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
