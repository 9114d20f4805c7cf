import type { Feature } from '../Feature'

/** Scheduled transfers: their list, their details, and their end. */
export const schedules = {
  adapters: {},
} satisfies Feature
