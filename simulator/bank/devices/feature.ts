import type { Feature } from '../Feature'

/** The customer's activated phones. */
export const devices = { adapters: {} } satisfies Feature
