import { RepeatedBills } from '@/viewModels/mobileRecharge/RepeatedBills'
import type { Feature } from '../Feature'

export default {
  uses: ['billNetwork', 'limits'],
  subjects: { mobileRecharge: [RepeatedBills] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
