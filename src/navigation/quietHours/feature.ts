import type { Feature } from '../Feature'

/** When the customer is not to be disturbed by alerts. */
export default {
  uses: ['myProfile'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
