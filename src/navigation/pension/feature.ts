/*
 * Registers the pension pages as a feature: `PensionScheme` joins the `services` subject, and both
 * confirmation events of the form are marked as changing nothing.
 */
import { PensionScheme } from '@/viewModels/serviceRequests/PensionScheme'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee'],
  subjects: { services: [PensionScheme] },
  events: {
    AtalPensionYojanaPage: {
      onAtalPensionConfirmationClick1: { changes: false },
      onAtalPensionConfirmationClick: { changes: false },
    },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
