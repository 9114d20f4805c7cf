import type { Feature } from '../Feature'

export const creditCardRequests = { adapters: {} } satisfies Feature
