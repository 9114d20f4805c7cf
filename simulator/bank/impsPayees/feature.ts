import type { Feature } from '../Feature'
import { listMmidBanks } from './mmidBanks'

/** The payees who are paid by IMPS. */
export const impsPayees = {
  adapters: {
    MMIDBankListService: listMmidBanks,
  },
} satisfies Feature
