import type { Feature } from '../Feature'

/** What a tester sets on the phone: the bank, the build, the server. Only in developer mode. */
export default {
  uses: ['myProfile'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
