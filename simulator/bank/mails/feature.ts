import type { Feature } from '../Feature'

export const mails = { adapters: {} } satisfies Feature
