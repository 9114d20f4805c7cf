import { UserIds } from '@/viewModels/myProfile/UserIds'
import type { Feature } from '../Feature'

/** The user IDs with which a customer signs in to each channel, and those that the phone remembers. */
export default {
  uses: ['accountNames'],
  subjects: { myProfile: [UserIds] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
