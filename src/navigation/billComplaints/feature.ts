import { BillComplaints } from '@/viewModels/mobileRecharge/BillComplaints'
import { PaymentStatus } from '@/viewModels/mobileRecharge/PaymentStatus'
import type { Feature } from '../Feature'

/** What became of payments over the network, and complaints about them. */
export default {
  uses: ['billNetwork'],
  subjects: { mobileRecharge: [PaymentStatus, BillComplaints] },
  events: {
    BBPSComplaintManagementTxnConfirmPage: { onSubmitClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
