import { AadhaarPayments } from '@/viewModels/services/AadhaarPayments'
import type { Feature } from '../Feature'

export default {
  uses: ['creditCardRequests', 'services'],
  subjects: { services: [AadhaarPayments] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
