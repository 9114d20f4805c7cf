import { QuietHours } from '@/viewModels/myProfile/QuietHours'
import type { Feature } from '../Feature'

/** When the customer is not to be disturbed by alerts. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [QuietHours] },
  events: {
    DNDSettingsPage: { onDNDConfirmClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
