import { StandingInstructions } from '@/viewModels/mobileRecharge/StandingInstructions'
import type { Feature } from '../Feature'

/** Standing instructions: bills that are paid or told of without being asked for. */
export default {
  uses: ['billNetwork'],
  subjects: { mobileRecharge: [StandingInstructions] },
  events: {
    BBPSStandingInstructionDetailsPage: { onDeleteClick: { changes: true, sentBy: 'onSubmitClick' } },
    BBPSNewStandingInstructionContinuePage: { onConfirmationYesClick: { sentBy: 'onSubmitClick' } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
