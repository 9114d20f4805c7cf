/*
 * Lists what the customer has lately paid to billers, and begins to pay one of them once more. The
 * list gives out the ID of a payment as txnId, and the repeat takes that ID back to find the
 * payment, its biller and its codes. Nothing but the ID is read from the form, so the codes are
 * those that were paid for before.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { PastPayments } from '../../../src/viewModels/mobileRecharge/billReplies'
import type { Call } from '../adapter'
import { billFor, checkUnpaid, networkPaymentOf, networkPaymentsOf } from '../billNetwork/bills'
import { networkBillerOf } from '../billNetwork/directory'
import { momentText } from '../dates'
import { shortMobileOf } from '../identity/people'
import { accountName } from '../ledger'
import { barredMoney } from '../money'
import type { Sent } from '../sparse'
import { codeLists, describeOffer, offerTo } from './order'

/**
 * This counts after payments without a billerId have been dropped. Of twelve that remain,
 * slice(-10) keeps the third to the twelfth, and the twelfth is then shown first.
 */
const SHOWN = 10

/** The latest first. What the component on the customer's phone has paid is repeated there. */
export const listPayments = ({ session: { customer } }: Call): Sent<PastPayments>[] => [
  {
    BBPS_REDO_LIST_ARRAY: networkPaymentsOf(customer)
      .filter(({ billerId }) => billerId)
      .slice(-SHOWN)
      .reverse()
      .map(payment => ({
        txnId: payment.requestId,
        billerId: payment.billerId,
        billerName: payment.biller,
        custParams: payment.codes.join('|'),
        amount: barredMoney(payment.amount),
        creationDate: momentText(customer, payment.at),
        debitAccount: accountName(payment.account),
      })),
  },
]

/** A biller that sends bills is paid the one that is open now, any other the same as before. */
export function beginRepeat({ bank, session: { customer }, fields }: Call): ResponseRecord[] {
  const payment = networkPaymentOf(customer, fields.txnId)
  const biller = networkBillerOf(payment.billerId)
  const bill = billFor(bank, biller, payment.codes)
  // The result isn't used, so a repeat can be stopped here only by an error, before an offer is
  // made.
  checkUnpaid(bill)
  // A bill with a number sets the amount, and without one the earlier amount is offered. The
  // labels are counted from 1: two of them become CUST_PARM1 and CUST_PARM2.
  return [
    {
      ...offerTo(customer, biller),
      ...describeOffer(biller, bill.number ? bill.amount : payment.amount),
      CUSTOMER_ID: shortMobileOf(customer),
      ...Object.fromEntries(biller.labels.map(({ name }, at) => [`CUST_PARM${at + 1}`, name])),
    },
    ...codeLists,
  ]
}
