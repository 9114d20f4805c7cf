import { mailOperations } from './operations'
import { Mails } from '@/viewModels/mails'
import type { Feature } from '../Feature'

export default {
  ofJourney: { mails: Mails },
  operations: mailOperations,
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
