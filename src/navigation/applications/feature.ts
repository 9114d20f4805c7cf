import type { Feature } from '../Feature'

export default {
  uses: ['services', 'depositChanges'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
