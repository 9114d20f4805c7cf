import { MpinRules } from '@/viewModels/appActivation/MpinRules'
import { Sensor } from '@/viewModels/appActivation/Sensor'
import type { Feature } from '../Feature'

export default {
  uses: ['myProfile', 'register'],
  subjects: { appActivation: [MpinRules, Sensor] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
