import { Addresses } from '@/viewModels/myProfile/Addresses'
import type { Feature } from '../Feature'

/** Where the customer lives, works and gets letters. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [Addresses] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
