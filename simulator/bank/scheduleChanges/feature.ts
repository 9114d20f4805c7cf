import type { Feature } from '../Feature'

/** Changes to a scheduled transfer. */
export const scheduleChanges = {
  adapters: {},
} satisfies Feature
