import { DepositInstructions } from '@/viewModels/services/DepositInstructions'
import { FixedDeposits } from '@/viewModels/services/FixedDeposits'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [FixedDeposits, DepositInstructions] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
