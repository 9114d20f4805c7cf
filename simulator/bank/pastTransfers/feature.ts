import type { Feature } from '../Feature'

/** The search for transfers by their dates and accounts. */
export const pastTransfers = {
  adapters: {},
} satisfies Feature
