import type { Feature } from '../Feature'

export const positivePay = { adapters: {} } satisfies Feature
