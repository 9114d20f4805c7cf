/*
 * Ties the payment history and the complaints to the service names they answer to, and supplies
 * sample payments and example calls. The calls run in sequence on the same customer, so later ones
 * can use what earlier ones have stored.
 */
import type { Feature } from '../Feature'
import { paymentsWith } from '../upi/upi'
import { answerComplaint, dispute, listUpiComplaints, upiComplaintsOf } from './complaints'
import { listPayments, tellState } from './payments'
import { samplePayments } from './samples'

/** What was paid by UPI, and complaints about it. */
export const upiHistory = {
  adapters: {
    UPIHistoryService: listPayments,
    UPIPaymentStateService: tellState,
    UPIDisputeService: dispute,
    UPIComplaintsService: listUpiComplaints,
    UPIComplaintAnswerService: answerComplaint,
  },
  optionalMembers: ['otherParty'],
  samples: samplePayments,
  stubs({ bank, signIn, ask }) {
    signIn('everything')
    const nisha = bank.customer('everything')
    const txnId = paymentsWith(bank, nisha).at(-1)!.id
    ask('UPIHistoryService')
    ask('UPIPaymentStateService', { txnId })
    ask('UPIDisputeService', { txnId, remarks: 'I was charged twice' })
    ask('UPIComplaintsService')
    // The dispute above must come first: it files the complaint whose reference is read here.
    ask('UPIComplaintAnswerService', { complaintId: upiComplaintsOf(nisha)[0]!.request.reference })
  },
} satisfies Feature
