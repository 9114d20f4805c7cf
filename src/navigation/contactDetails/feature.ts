import { ContactDetails } from '@/viewModels/myProfile/ContactDetails'
import type { Feature } from '../Feature'

/** The phone numbers and e-mail addresses of the customer. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [ContactDetails] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
