import { CardNetworks } from '@/viewModels/serviceRequests/CardNetworks'
import { DebitCardPin } from '@/viewModels/serviceRequests/DebitCardPin'
import { GreenPin } from '@/viewModels/serviceRequests/GreenPin'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee', 'myProfile'],
  subjects: { services: [CardNetworks, GreenPin, DebitCardPin] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
