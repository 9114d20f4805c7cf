import type { Feature } from '../Feature'

/** Payments to somebody who is no payee. */
export const quickPay = {
  adapters: {},
} satisfies Feature
