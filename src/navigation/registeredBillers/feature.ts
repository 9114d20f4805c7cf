import { OpenBills } from '@/viewModels/mobileRecharge/OpenBills'
import { RegisteredBillers } from '@/viewModels/mobileRecharge/RegisteredBillers'
import type { Feature } from '../Feature'

export default {
  uses: ['recharge'],
  subjects: { mobileRecharge: [RegisteredBillers, OpenBills] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
