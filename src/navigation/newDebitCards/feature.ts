import { CancelledDebitCard } from '@/viewModels/services/CancelledDebitCard'
import { DebitCardCommonData } from '@/viewModels/services/DebitCardCommonData'
import { NewDebitCard } from '@/viewModels/services/NewDebitCard'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [NewDebitCard, DebitCardCommonData, CancelledDebitCard] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
