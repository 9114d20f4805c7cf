/*
 * Registers a feature that adds `QuickPay` to the `moveMoney` subject and marks the IFSC
 * validation as an event that fails silently.
 */
import { QuickPay } from '@/viewModels/moveMoney/QuickPay'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'moveMoney'],
  subjects: { moveMoney: [QuickPay] },
  events: { IMPSIFSCLandingPage: { onValidateIFSC: { failsSilently: true } } },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
