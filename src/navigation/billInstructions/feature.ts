import { StandingInstructions } from '@/viewModels/mobileRecharge/StandingInstructions'
import type { Feature } from '../Feature'

export default {
  uses: ['billNetwork'],
  subjects: { mobileRecharge: [StandingInstructions] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
