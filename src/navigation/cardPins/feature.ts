import { CardNetworks } from '@/viewModels/services/CardNetworks'
import { DebitCardPin } from '@/viewModels/services/DebitCardPin'
import { GreenPin } from '@/viewModels/services/GreenPin'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee', 'myProfile'],
  subjects: { services: [CardNetworks, GreenPin, DebitCardPin] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
