/*
 * Adds account statements to the shared services view model, and brings their pages.
 */
import { AccountStatement } from '@/viewModels/serviceRequests/AccountStatement'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'services'],
  subjects: { services: [AccountStatement] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
