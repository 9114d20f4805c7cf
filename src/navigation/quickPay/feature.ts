import { QuickPay } from '@/viewModels/moveMoney/QuickPay'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'moveMoney'],
  subjects: { moveMoney: [QuickPay] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
