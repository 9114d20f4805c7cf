/*
 * Registers the adapters for searching network payments and complaining about them, and plays
 * through them once with sample calls.
 */
import { networkPaymentsOf } from '../billNetwork/bills'
import type { Feature } from '../Feature'
import {
  billComplaintsOf,
  listBillComplaints,
  offerReasons,
  raiseBillComplaint,
  trackBillComplaint,
} from './complaints'
import { offerPeriods, searchPayments } from './payments'

/** What became of payments over the bill-payment network, and complaints about them. */
export const billComplaints = {
  adapters: {
    BillPaymentPeriodsService: offerPeriods,
    BillPaymentSearchService: searchPayments,
    BillComplaintReasonsService: offerReasons,
    BillComplaintSubmitService: raiseBillComplaint,
    BillComplaintListService: listBillComplaints,
    BillComplaintStatusService: trackBillComplaint,
  },
  optionalMembers: ['txnStatus', 'debitAccount'],
  stubs({ customer, ask }) {
    // The customer must have at least one network payment, or reading its requestId throws.
    const { requestId: referenceId } = networkPaymentsOf(customer).at(-1)!
    ask('BillPaymentSearchService', { searchBy: 'TXN_PERIOD', period: 'D90' })
    // Has to come before the complaint is submitted: afterwards the payment has an open one, and
    // asking for reasons is refused.
    ask('BillComplaintReasonsService', { referenceId })
    ask('BillComplaintSubmitService', { referenceId, reason: 'R1', description: 'They have called me' })
    ask('BillComplaintListService')
    // The number exists only once the complaint above has been filed.
    ask('BillComplaintStatusService', { complaintId: billComplaintsOf(customer)[0]!.request.reference })
  },
} satisfies Feature
