/*
 * Adds the names, links and settings of credit cards to `services`. On the confirmation and
 * success pages `onCreditCardsChange` is declared to fail silently, while confirming on
 * `LinkCreditCard` itself is declared to change nothing.
 */
import { CreditCardLinks } from '@/viewModels/serviceRequests/CreditCardLinks'
import { CreditCardNames } from '@/viewModels/serviceRequests/CreditCardNames'
import { CreditCardSettings } from '@/viewModels/serviceRequests/CreditCardSettings'
import type { Feature } from '../Feature'

export default {
  uses: ['services'],
  subjects: { services: [CreditCardNames, CreditCardLinks, CreditCardSettings] },
  events: {
    DelinkCreditCardConfirm: { onCreditCardsChange: { failsSilently: true } },
    DelinkCreditCardSuccess: { onCreditCardsChange: { failsSilently: true } },
    LinkCreditCard: { onConfirmClick: { changes: false } },
    LinkCreditCardConfirm: { onCreditCardsChange: { failsSilently: true } },
    LinkCreditCardSuccess: { onCreditCardsChange: { failsSilently: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
