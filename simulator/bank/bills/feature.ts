/*
 * Ties the names of the bill services to the functions that answer them. A preview adapter checks
 * a payment and holds it, and the submit adapter carries it out only if its kind is the one that
 * is held. Bills that providers present have their own services, and catchUp pays those that auto
 * pay covers. The stubs send sample requests to many of these services, none of them a submission.
 */
import dayjs from 'dayjs'
import { authorises } from '../authorisation'
import { billersOf } from '../billers/billers'
import type { Feature } from '../Feature'
import { amountText, RUPEES } from '../money'
import {
  askForCodes,
  billPreviews,
  listAdhocBillers,
  toAdhocBiller,
  toBiller,
  toScannedBiller,
  type BillKind,
} from './payments'
import { presentedTo } from './presented'
import { payPresentedBills } from './presentedPayments'
import * as presented from './presentedRequests'

/**
 * Narrows the kind to BillKind, so that a misspelt one does not compile. The words must equal
 * those that billPreviews builds, such as 'biller bill once' from 'biller' and 'once'.
 */
const submits = (kind: BillKind) => authorises(kind)

/** Bills that are paid, presented and rejected. */
export const bills = {
  adapters: {
    BillPaymentInitService: toBiller,
    AdhocBillerListService: listAdhocBillers,
    AdhocBillerInitService: askForCodes,
    AdhocBillerContinueService: toAdhocBiller,
    ScannedBillInitService: toScannedBiller,

    BillPaymentPreviewService: billPreviews('biller', 'now'),
    ScheduledBillPaymentPreviewService: billPreviews('biller', 'once'),
    RecurringBillPaymentPreviewService: billPreviews('biller', 'repeating'),
    AdhocBillPaymentPreviewService: billPreviews('adhoc', 'now'),
    AdhocScheduledBillPaymentPreviewService: billPreviews('adhoc', 'once'),

    BillPaymentSubmitService: submits('biller bill now'),
    ScheduledBillPaymentSubmitService: submits('biller bill once'),
    RecurringBillPaymentSubmitService: submits('biller bill repeating'),
    AdhocBillPaymentSubmitService: submits('adhoc bill now'),
    AdhocScheduledBillPaymentSubmitService: submits('adhoc bill once'),

    PendingBillService: presented.showPendingBill,
    PendingBillPaymentInitService: presented.toBillFromList,
    ViewedBillPaymentInitService: presented.toBillFromDetails,
    PendingBillPaymentPreviewService: presented.askToPayBill,
    PendingBillPaymentSubmitService: authorises('pay presented bill'),
    PendingBillRejectionInitService: presented.askToRejectBill,
    PendingBillRejectionSubmitService: authorises('reject presented bill'),
  },
  catchUp: payPresentedBills,
  optionalMembers: [
    'ServerDate',
    'frequency',
    'nDays',
    'instalments',
    'holidays',
    'remarks',
    'consumerCode',
    'billDate',
  ],

  // Needs a customer with at least one biller and one open bill, as the first of each is taken
  // without a check.
  stubs({ customer, ask }) {
    // Wednesday of next week, with weeks that start on Sunday. That is 4 days ahead on a Saturday
    // and 10 on a Sunday, so it is never in the past.
    const day = dayjs().add(1, 'week').day(3)
    const toBiller = { billerConsumerCode: billersOf(customer)[0]!.consumerCode }
    // The count is one less than the number of codes, so a single code gives 0.
    const toAnyBiller = { billerName: 'Sahya Dish TV', consumerCodes: ['20348817755'], consumerCodeCount: 0 }
    const now = { fromIndex: 0, amount: '500', currency: RUPEES }
    // dayjs counts months from 0, the request from 1.
    const once = { ...now, date: day.date(), month: day.month() + 1, year: day.year() }
    const repeating = { ...once, frequencyType: 'M', installments: 6 }
    // Within this method, bills means the customer's presented bills and hides the exported
    // feature, just as toBiller above hides the imported adapter.
    const bills = presentedTo(customer)
    const bill = bills.open[0]!
    const toBill = { toIndex: bill.index }
    ask('PendingBillService', toBill)
    ask('PendingBillPaymentInitService', toBill)
    ask('ViewedBillPaymentInitService', toBill)
    // A presented bill is refused unless the amount is exactly its own, so this must come after
    // the spread of now and replace its 500.
    ask('PendingBillPaymentPreviewService', { ...now, ...toBill, amount: amountText(bill.amount) })
    // Presents one more bill, due in 3 days, so that the rejection concerns another bill than the
    // payment above.
    ask('PendingBillRejectionInitService', { toIndex: bills.present(bill.biller, '640', 3).index })
    ask('BillPaymentPreviewService', { ...now, ...toBiller })
    ask('ScheduledBillPaymentPreviewService', { ...once, ...toBiller })
    ask('RecurringBillPaymentPreviewService', { ...repeating, ...toBiller })
    ask('AdhocBillerInitService', toAnyBiller)
    ask('ScannedBillInitService', { billerName: 'Sahya Dish TV' })
    ask('AdhocBillerContinueService', toAnyBiller)
    ask('AdhocBillPaymentPreviewService', { ...now, ...toAnyBiller })
    ask('AdhocScheduledBillPaymentPreviewService', { ...once, ...toAnyBiller })
  },
} satisfies Feature
