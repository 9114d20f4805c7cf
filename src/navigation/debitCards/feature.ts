/*
 * Puts card blocking and cardless cash under `services`, marks one event of the cash withdrawal
 * page as changing nothing, and offers its pages as lazy loaders.
 */
import { CardBlocking } from '@/viewModels/serviceRequests/CardBlocking'
import { CardlessCash } from '@/viewModels/serviceRequests/CardlessCash'
import type { Feature } from '../Feature'

export default {
  uses: ['cheques', 'services', 'register', 'cardLimits'],
  subjects: { services: [CardBlocking, CardlessCash] },
  events: {
    CustomCardlessCashWithdrawDetailsPage: { onCardlessFetchAuth: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
