import type { Feature } from '../Feature'

export const cardLimits = { adapters: {} } satisfies Feature
