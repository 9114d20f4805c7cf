/*
 * Registers `Payee` under `ofJourney`, together with the operations that ask before a deletion.
 */
import { Payee } from '@/viewModels/payee'
import type { Feature } from '../Feature'
import { deleteDialogs } from './deleteDialogs'

export default {
  uses: ['moveMoney'],
  ofJourney: { payee: Payee },
  operations: deleteDialogs,
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
