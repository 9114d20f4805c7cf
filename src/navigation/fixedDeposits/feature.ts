/*
 * Puts fixed deposits and deposit instructions under `services`, the one feature it uses, and
 * offers its pages as lazy loaders.
 */
import { DepositInstructions } from '@/viewModels/serviceRequests/DepositInstructions'
import { FixedDeposits } from '@/viewModels/serviceRequests/FixedDeposits'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [FixedDeposits, DepositInstructions] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
