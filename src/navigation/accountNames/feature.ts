import type { Feature } from '../Feature'

/** The names that customers give their accounts, and which account comes first. */
export default {
  uses: ['myProfile'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
