/*
 * Puts the subjects for breaking, renewing and closing deposits, and for amount texts, under
 * `services`; each page is imported only when its loader is called.
 */
import { AmountTexts } from '@/viewModels/serviceRequests/AmountTexts'
import { DepositBreak } from '@/viewModels/serviceRequests/DepositBreak'
import { DepositClosure } from '@/viewModels/serviceRequests/DepositClosure'
import { DepositRenewal } from '@/viewModels/serviceRequests/DepositRenewal'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [DepositBreak, DepositRenewal, DepositClosure, AmountTexts] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
