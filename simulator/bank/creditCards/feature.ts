import type { Feature } from '../Feature'

export const creditCards = { adapters: {} } satisfies Feature
