import { CreditCardLinks } from '@/viewModels/services/CreditCardLinks'
import { CreditCardNames } from '@/viewModels/services/CreditCardNames'
import { CreditCardSettings } from '@/viewModels/services/CreditCardSettings'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [CreditCardNames, CreditCardLinks, CreditCardSettings] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
