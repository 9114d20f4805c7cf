import type { Feature } from '../Feature'

/** The payees who are paid by IMPS. */
export const impsPayees = {
  adapters: {},
} satisfies Feature
