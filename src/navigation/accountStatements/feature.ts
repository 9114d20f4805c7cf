import { AccountStatement } from '@/viewModels/services/AccountStatement'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'services'],
  subjects: { services: [AccountStatement] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
