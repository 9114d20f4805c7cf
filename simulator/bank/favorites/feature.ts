import type { Feature } from '../Feature'

export const favorites = { adapters: {} } satisfies Feature
