import { RepeatedBills } from '@/viewModels/mobileRecharge/RepeatedBills'
import type { Feature } from '../Feature'

/** Bills that the customer pays over the network in the app's own pages, once and again. */
export default {
  uses: ['billNetwork'],
  subjects: { mobileRecharge: [RepeatedBills] },
  events: {
    RedoTxnConfirm: { onRedoFetchAuth: { sentBy: 'onTxnPwdAuth' } },
    RedoTxnConfirmationAuth: { onSubmit: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
