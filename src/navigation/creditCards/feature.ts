import type { Feature } from '../Feature'

export default {
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
