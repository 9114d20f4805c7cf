import { RechargeForm } from '@/viewModels/mobileRecharge/RechargeForm'
import type { Feature } from '../Feature'

export default {
  uses: ['billNetwork'],
  subjects: { mobileRecharge: [RechargeForm] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
