import { compose } from '../subjects'
import { BillForm, noBill } from './billPayment/BillForm'
import { noPendingBills, PendingBills } from './billPayment/PendingBills'

/** Bills: those that the customer pays to a biller, and those that billers present. */
export class BillPayment extends compose(BillForm, PendingBills) {
  clearBillPaymentData(): void {
    Object.assign(this, noBill(), noPendingBills())
  }
}
