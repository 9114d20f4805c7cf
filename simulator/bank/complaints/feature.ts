import type { Feature } from '../Feature'

export const complaints = { adapters: {} } satisfies Feature
