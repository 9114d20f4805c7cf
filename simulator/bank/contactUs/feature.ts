import type { Feature } from '../Feature'

export const contactUs = { adapters: {} } satisfies Feature
