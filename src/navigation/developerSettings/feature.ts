import { DeveloperSettings } from '@/viewModels/myProfile/DeveloperSettings'
import type { Feature } from '../Feature'

/** What a tester sets on the phone: the bank, the build, the server. Only a developer's build has it. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [DeveloperSettings] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
