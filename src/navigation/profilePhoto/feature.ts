import { NewPhoto } from '@/viewModels/myProfile/NewPhoto'
import type { Feature } from '../Feature'

/** The customer's photo, chosen or taken with the phone. */
export default {
  uses: ['myProfile'],
  subjects: { myProfile: [NewPhoto] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
