import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'moveMoney'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
