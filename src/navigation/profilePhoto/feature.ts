import type { Feature } from '../Feature'

/** The customer's photo, chosen or taken with the phone. */
export default {
  uses: ['myProfile'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
