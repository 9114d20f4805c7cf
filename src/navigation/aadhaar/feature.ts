import { AadhaarPayments } from '@/viewModels/services/AadhaarPayments'
import { AadhaarSeeding } from '@/viewModels/services/AadhaarSeeding'
import { GstAccounts } from '@/viewModels/services/GstAccounts'
import { KycStatus } from '@/viewModels/services/KycStatus'
import type { Feature } from '../Feature'

export default {
  uses: ['creditCardRequests', 'services'],
  subjects: { services: [AadhaarSeeding, AadhaarPayments, KycStatus, GstAccounts] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
