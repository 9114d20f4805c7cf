import { Activities } from '@/viewModels/myProfile/Activities'
import type { Feature } from '../Feature'

/** What the customer has done in the app, and when. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [Activities] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
