import type { Feature } from '../Feature'

export const cardPins = { adapters: {} } satisfies Feature
