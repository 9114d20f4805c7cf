import type { Feature } from '../Feature'
import { keepDeposits } from './deposits'

export const deposits = {
  adapters: {},
  // The sample deposits have earned their interest by the time that the bank opens.
  samples: keepDeposits,
  catchUp: keepDeposits,
} satisfies Feature
