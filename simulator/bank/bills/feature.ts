import type { Feature } from '../Feature'

/** Bills that are paid, presented and rejected. */
export const bills = {
  adapters: {},
} satisfies Feature
