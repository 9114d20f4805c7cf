import type { Feature } from '../Feature'

/** New passwords for who knows the old ones. */
export const passwords = { adapters: {} } satisfies Feature
