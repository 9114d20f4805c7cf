import { CardLimitLists } from '@/viewModels/services/CardLimitLists'
import { CardLimits } from '@/viewModels/services/CardLimits'
import { CardSwitches } from '@/viewModels/services/CardSwitches'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [CardSwitches, CardLimits, CardLimitLists] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
