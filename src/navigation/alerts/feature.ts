import { Alerts } from '@/viewModels/myProfile/alerts/Alerts'
import type { Feature } from '../Feature'

/** What the customer wants to be told of: the alerts, with their amounts, days and channels. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [Alerts] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
