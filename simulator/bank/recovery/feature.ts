import type { Feature } from '../Feature'

/** New passwords for who has forgotten the old ones, and phones that are bound. */
export const recovery = { adapters: {} } satisfies Feature
