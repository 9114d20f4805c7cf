import type { Feature } from '../Feature'

/** Registering for a sign-in, online or at the branch. */
export const registration = { adapters: {} } satisfies Feature
