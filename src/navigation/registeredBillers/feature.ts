import type { Feature } from '../Feature'

export default {
  uses: ['recharge'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
