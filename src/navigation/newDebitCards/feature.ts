/*
 * Registers the debit card requests as a feature: three view models join the `services` subject.
 * The continue events for activating a card and for requesting a PIN are explicitly marked as
 * changing nothing.
 */
import { CancelledDebitCard } from '@/viewModels/serviceRequests/CancelledDebitCard'
import { DebitCardCommonData } from '@/viewModels/serviceRequests/DebitCardCommonData'
import { NewDebitCard } from '@/viewModels/serviceRequests/NewDebitCard'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [NewDebitCard, DebitCardCommonData, CancelledDebitCard] },
  events: {
    ActivateDebitCardPage: { onActivateDebitCardContinueClick: { changes: false } },
    RequestDebitCardPINPage: { onRequestDebitCardPinContinueClick: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
