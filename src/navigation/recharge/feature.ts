import { MobileNumber } from '@/viewModels/mobileRecharge/MobileNumber'
import { Operators } from '@/viewModels/mobileRecharge/Operators'
import { RechargeForm } from '@/viewModels/mobileRecharge/RechargeForm'
import { Recharges } from '@/viewModels/mobileRecharge/Recharges'
import { Plans } from '@/viewModels/mobileRecharge/Plans'
import type { Feature } from '../Feature'

/** The recharge of phones and of satellite television. */
export default {
  uses: ['billNetwork'],
  subjects: { mobileRecharge: [Operators, RechargeForm, MobileNumber, Plans, Recharges] },
  events: { MobileRechargeInitiate: { fetchOperator: { failsSilently: true } } },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
