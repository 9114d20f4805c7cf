import { Referral } from '@/viewModels/myProfile/Referral'
import type { Feature } from '../Feature'

/** Sharing the app, and naming a friend to the bank. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [Referral] },
  events: {
    ReferFriendToRmPage: { onReferSuccessClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
