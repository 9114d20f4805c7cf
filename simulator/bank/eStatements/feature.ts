import type { Feature } from '../Feature'

export const eStatements = { adapters: {} } satisfies Feature
