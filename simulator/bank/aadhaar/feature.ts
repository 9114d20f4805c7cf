import type { Feature } from '../Feature'

export const aadhaar = { adapters: {} } satisfies Feature
