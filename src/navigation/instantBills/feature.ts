import { InstantBills } from '@/viewModels/mobileRecharge/InstantBills'
import type { Feature } from '../Feature'

/** Bills that are paid at once, without registering the biller. */
export default {
  uses: ['recharge'],
  subjects: { mobileRecharge: [InstantBills] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
