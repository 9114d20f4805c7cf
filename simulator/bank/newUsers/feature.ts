import type { Feature } from '../Feature'

/** Those who come to the app with an account, a user ID, or an earlier request. */
export const newUsers = { adapters: {} } satisfies Feature
