import { subject } from '../subjects'
import { fixedDepositModel } from './fDAccountModel'
import type { TaxCustomer } from './taxReplies'

const values = () => ({
  currentServiceMenuIndex: 0,
  /** The services page empties this form when it leads there. */
  fDAccountModel: fixedDepositModel(),
  /** For whom a tax-credit statement can be opened. Emptied there as well. */
  custIDList: [] as TaxCustomer[],
})

/** The list of services, and its groups, one of which is open at a time. */
export class Landing extends subject({ values }) {
  getLandingItemCount(position: number): void {
    this.currentServiceMenuIndex = position
  }
}
