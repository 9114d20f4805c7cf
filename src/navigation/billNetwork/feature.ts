import { AmountChecks } from '@/viewModels/mobileRecharge/AmountChecks'
import { Payments } from '@/viewModels/mobileRecharge/Payments'
import { PhoneBills } from '@/viewModels/mobileRecharge/PhoneBills'
import { QuickBills } from '@/viewModels/mobileRecharge/QuickBills'
import type { Feature } from '../Feature'

/** The way to the bill-payment network, and what everything builds on that pays over it. */
export default {
  uses: ['moveMoney'],
  subjects: { mobileRecharge: [AmountChecks, Payments, QuickBills, PhoneBills] },
  events: {
    BBPSQuickPayLandingPage: { onBBPSAuthClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
