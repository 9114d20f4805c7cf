import { FundTransfer } from '@/viewModels/fundTransfer'
import type { Feature } from '../Feature'

export default {
  ofJourney: { fundTransfer: FundTransfer },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
