import { OpenBills } from '@/viewModels/mobileRecharge/OpenBills'
import { RegisteredBillers } from '@/viewModels/mobileRecharge/RegisteredBillers'
import type { Feature } from '../Feature'

/** Another way to the customer's billers and their bills, for banks that have it. */
export default {
  uses: ['recharge'],
  subjects: { mobileRecharge: [RegisteredBillers, OpenBills] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
