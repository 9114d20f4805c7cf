import type { Feature } from '../Feature'

/** Phones that are activated for an MPIN. */
export const activation = { adapters: {} } satisfies Feature
