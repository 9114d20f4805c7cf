import { CreditCardLinks } from '@/viewModels/services/CreditCardLinks'
import { CreditCardSettings } from '@/viewModels/services/CreditCardSettings'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [CreditCardLinks, CreditCardSettings] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
