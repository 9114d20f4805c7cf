/*
 * Keeps the customer's own accounts as they stand in the first record of a reply. A reply without
 * them leaves an empty list, so none of an earlier reply stay.
 */
import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { detailsRecord } from './replies'

const values = () => ({ selfHoldingAccounts: [] as OwnAccount[] })

/** The customer as their own payee. */
export class OwnAccounts extends subject({ values }) {
  parseSelfHoldingAccounts(records?: ResponseRecord[]): void {
    this.selfHoldingAccounts = firstOf(records, detailsRecord).fromAccountsList ?? []
  }
}
