/*
 * Registers the notification pages, which bring no view model and use `dashboard`.
 */
import type { Feature } from '../Feature'

export default {
  uses: ['dashboard'],
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
