import { AccountNames } from '@/viewModels/myProfile/AccountNames'
import type { Feature } from '../Feature'

/** The names that customers give their accounts, and which account comes first. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [AccountNames] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
