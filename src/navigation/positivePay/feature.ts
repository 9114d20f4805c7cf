import { PositivePay } from '@/viewModels/chequesManagement/PositivePay'
import type { Feature } from '../Feature'

/** Cheques of which the customer tells the bank before anybody brings them. */
export default {
  uses: ['cheques', 'aadhaar', 'services'],
  subjects: { cm: [PositivePay] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
