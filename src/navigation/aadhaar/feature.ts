/*
 * Adds four subjects to the services view model, which other features extend too, and brings the
 * pages of this folder. The events listed here are all marked as changing nothing, unlike most of
 * those that the UPI feature marks.
 */
import { AadhaarPayments } from '@/viewModels/serviceRequests/AadhaarPayments'
import { AadhaarSeeding } from '@/viewModels/serviceRequests/AadhaarSeeding'
import { GstAccounts } from '@/viewModels/serviceRequests/GstAccounts'
import { KycStatus } from '@/viewModels/serviceRequests/KycStatus'
import type { Feature } from '../Feature'

export default {
  uses: ['creditCardRequests', 'services'],
  subjects: { services: [AadhaarSeeding, AadhaarPayments, KycStatus, GstAccounts] },
  events: {
    AEPSRequestPage: {
      onClickAEPSFlagCheckEvent: { changes: false },
      onClickAEPSEnableCheckFlag: { changes: false },
      onClickAEPSDisableCheckFlag: { changes: false },
    },
    AadhaarRegister: { onConfirmClick: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
