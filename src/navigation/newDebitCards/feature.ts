import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
