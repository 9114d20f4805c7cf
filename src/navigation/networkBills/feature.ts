import type { Feature } from '../Feature'

export default {
  uses: ['billNetwork'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
