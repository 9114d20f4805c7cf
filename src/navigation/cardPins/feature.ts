/*
 * Adds the subjects for card networks and PINs to `services`, using two more features besides.
 * Going on from the pages where details are entered is declared to change nothing.
 */
import { CardNetworks } from '@/viewModels/serviceRequests/CardNetworks'
import { DebitCardPin } from '@/viewModels/serviceRequests/DebitCardPin'
import { GreenPin } from '@/viewModels/serviceRequests/GreenPin'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee', 'myProfile'],
  subjects: { services: [CardNetworks, GreenPin, DebitCardPin] },
  events: {
    ChangeDebitCardPinPage: { onChangeDebitCardContinueClick: { changes: false } },
    GeneratePinEnterDetailsPage: { onGeneratePinDetailsContinue: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
