import { AmountChecks } from '@/viewModels/mobileRecharge/AmountChecks'
import { QuickBills } from '@/viewModels/mobileRecharge/BbpsQuickPay'
import { Payments } from '@/viewModels/mobileRecharge/Payments'
import type { Feature } from '../Feature'

/** The way to the bill-payment network, and what everything builds on that pays over it. */
export default {
  uses: ['moveMoney', 'cardLimits'],
  subjects: { mobileRecharge: [AmountChecks, Payments, QuickBills] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
