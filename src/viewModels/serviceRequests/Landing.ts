import { isRecord } from '@/utils/connection/records'
import { subject } from '../subjects'
import { fixedDepositModel } from './fDAccountModel'
import type { TaxCustomer } from './taxReplies'

const values = () => ({
  currentServiceMenuIndex: 0,
  /** The form of a new fixed deposit. The services page empties it when it leads there. */
  fDAccountModel: fixedDepositModel(),
  /** For whom a tax-credit statement can be opened. The services page empties the list when it leads there. */
  custIDList: [] as TaxCustomer[],
})

/** The list of services, and its groups, one of which is open at a time. */
export class Landing extends subject({ values }) {
  /** Where requests begin: a form that the customer was to come back to doesn't keep what it has any longer. */
  beginRequests(): void {
    for (const form of Object.values(this).filter(isRecord)) {
      for (const flag of ['isBack', 'isBackClick']) if (flag in form) form[flag] = false
    }
  }

  getLandingItemCount(position: number): void {
    this.currentServiceMenuIndex = position
  }
}
