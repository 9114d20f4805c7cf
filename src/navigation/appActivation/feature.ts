import { FingerSwitch } from '@/viewModels/appActivation/FingerSwitch'
import { MpinRules } from '@/viewModels/appActivation/MpinRules'
import type { Feature } from '../Feature'

export default {
  uses: ['myProfile', 'register'],
  subjects: { appActivation: [MpinRules, FingerSwitch] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
