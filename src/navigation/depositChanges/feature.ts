import { AmountTexts } from '@/viewModels/services/AmountTexts'
import { DepositBreak } from '@/viewModels/services/DepositBreak'
import { DepositClosure } from '@/viewModels/services/DepositClosure'
import { DepositRenewal } from '@/viewModels/services/DepositRenewal'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [DepositBreak, DepositRenewal, DepositClosure, AmountTexts] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
