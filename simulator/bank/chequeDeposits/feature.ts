import type { Feature } from '../Feature'

export const chequeDeposits = { adapters: {} } satisfies Feature
