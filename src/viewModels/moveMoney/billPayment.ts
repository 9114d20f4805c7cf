/*
 * Joins the steps of a bill payment into one object, so that choosing the biller, filling in the
 * form and confirming work on the same fields.
 */
import { compose } from '../subjects'
import { AdhocBillers } from './billPayment/AdhocBillers'
import { BillConfirmation } from './billPayment/BillConfirmation'
import { BillForm } from './billPayment/BillForm'
import { ChosenBiller, nobodyBilled } from './billPayment/ChosenBiller'
import { noPendingBills, PendingBills } from './billPayment/PendingBills'
import { noConsumerCodes } from './entries'
import { UnderWay } from './transfers/UnderWay'

/** Bills: those that the customer pays to a biller, and those that billers present. */
export class BillPayment extends compose(
  UnderWay,
  ChosenBiller,
  PendingBills,
  AdhocBillers,
  BillForm,
  BillConfirmation,
) {
  /**
   * Writes the blank values over the present ones; the object itself stays.
   */
  clearBillPaymentData(): void {
    Object.assign(this, nobodyBilled(), noConsumerCodes(), noPendingBills())
  }
}
