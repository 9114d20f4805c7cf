/*
 * Connects the app's requests for network bills to the functions that answer them. A first payment
 * and a repeated one share the same checks and the same kind of request. They differ in how they
 * end: the first is authorised, while a repeat is previewed with its code still to come and then
 * confirmed.
 */
import dayjs from 'dayjs'
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import { networkPaymentsOf } from '../billNetwork/bills'
import { asksToPay, beginPayment, offerAccounts } from './order'
import { beginRepeat, listPayments } from './repeats'

/** Bills that the customer pays over the network in the app's own pages, once and again. */
export const networkBills = {
  adapters: {
    NetworkPaymentInitService: beginPayment,
    NetworkPaymentAccountsService: offerAccounts,
    NetworkPaymentPreviewService: asksToPay(false),
    NetworkPaymentSubmitService: authorises('networkBill'),

    PastBillPaymentsService: listPayments,
    RepeatBillInitService: beginRepeat,
    RepeatBillPreviewService: asksToPay(true),
    RepeatBillConfirmService: confirms('networkBill'),
  },
  accessCodes: ['BILLS'],
  optionalMembers: ['BILLER_NAME', 'AMT_IN_WORDS', 'CP_BANK_NAME', 'CUSTOMER_ID'],

  stubs({ customer, ask }) {
    const bill = { billerNumber: 'SDT01', field1: '20348817755', amount: '500' }
    // Today's date means no schedule, so both previews are for payments made at once.
    const payment = { ...bill, fromIndex: 0, toIndex: 'SDT01', txnDate: dayjs().format('D/M/YYYY') }
    ask('NetworkPaymentInitService', bill)
    ask('NetworkPaymentAccountsService', bill)
    ask('NetworkPaymentPreviewService', payment)
    // Needs a customer who has paid a network bill before.
    ask('RepeatBillInitService', { txnId: networkPaymentsOf(customer)[0]!.requestId })
    ask('RepeatBillPreviewService', payment)
  },
} satisfies Feature
