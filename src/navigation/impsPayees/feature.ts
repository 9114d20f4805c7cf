/*
 * Registers a feature that puts `ImpsTransfers` among the subjects of `moveMoney`, names `payee`
 * and `moveMoney` as the features it uses, and imports its pages on demand.
 */
import { ImpsTransfers } from '@/viewModels/moveMoney/ImpsTransfers'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'moveMoney'],
  subjects: { moveMoney: [ImpsTransfers] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
