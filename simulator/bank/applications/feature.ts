import type { Feature } from '../Feature'

export const applications = { adapters: {} } satisfies Feature
