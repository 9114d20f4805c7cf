/*
 * Registers a feature that extends two view models at once: `QrCardLinks` joins `payee` and
 * `ScannedBills` joins `scanQRCode`. The confirmation check on the link page is marked as no
 * change.
 */
import { QrCardLinks } from '@/viewModels/payee/QrCardLinks'
import { ScannedBills } from '@/viewModels/scanQRCode/ScannedBills'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'debitCards', 'bills'],
  subjects: { payee: [QrCardLinks], scanQRCode: [ScannedBills] },
  events: {
    QRLinkCardPage: { onConfirmationCheck: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
