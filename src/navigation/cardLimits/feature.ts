/*
 * Adds the subjects for switching cards and for their limits to `services`. Going on from either
 * page listed under `events` is declared to change nothing.
 */
import { CardLimitLists } from '@/viewModels/serviceRequests/CardLimitLists'
import { CardLimits } from '@/viewModels/serviceRequests/CardLimits'
import { CardSwitches } from '@/viewModels/serviceRequests/CardSwitches'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [CardSwitches, CardLimits, CardLimitLists] },
  events: {
    ChangeDebitLimitPage: { onContinueClick: { changes: false } },
    EnableDisableDCPage: { onContinueClick: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
