import { QrCardLinks } from '@/viewModels/payee/QrCardLinks'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'debitCards', 'UPI'],
  subjects: { payee: [QrCardLinks] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
