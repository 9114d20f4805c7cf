import type { Feature } from '../Feature'

export default {
  uses: ['cheques', 'services', 'register'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
