import type { Feature } from '../Feature'

export const newDebitCards = { adapters: {} } satisfies Feature
