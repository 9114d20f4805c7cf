import { PositivePay } from '@/viewModels/chequesManagement/PositivePay'
import { AadhaarPayments } from '@/viewModels/services/AadhaarPayments'
import type { Feature } from '../Feature'

export default {
  uses: ['cheques', 'services'],
  subjects: { cm: [PositivePay], services: [AadhaarPayments] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
