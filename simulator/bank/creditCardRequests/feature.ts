/*
 * Connects blocking, linking, unlinking, PIN and limit of credit cards to the services of the app.
 * Each of the five has the same three steps: an offer to fill the form, a preview that checks it
 * and creates a request, and a submission that authorises it. The name given to authorises has to
 * be the kind that the preview sets in its request.
 */
import { authorises } from '../authorisation'
import { allCreditCardsOf } from '../creditCards/cards'
import type { Feature } from '../Feature'
import { askToBlock, offerToBlock } from './blocking'
import { askToDelink, askToLink, offerToDelink, offerToLink } from './links'
import { askForLimit, askForPin, offerLimit, offerPin } from './settings'

export const creditCardRequests = {
  adapters: {
    CreditCardBlockInitService: offerToBlock,
    CreditCardBlockPreviewService: askToBlock,
    CreditCardBlockSubmitService: authorises('blockCreditCard'),

    CreditCardLinkInitService: offerToLink,
    CreditCardLinkPreviewService: askToLink,
    CreditCardLinkSubmitService: authorises('linkCreditCard'),

    CreditCardDelinkInitService: offerToDelink,
    CreditCardDelinkPreviewService: askToDelink,
    CreditCardDelinkSubmitService: authorises('delinkCreditCard'),

    CreditCardPinInitService: offerPin,
    CreditCardPinPreviewService: askForPin,
    CreditCardPinSubmitService: authorises('creditCardPin'),

    CreditCardLimitInitService: offerLimit,
    CreditCardLimitPreviewService: askForLimit,
    CreditCardLimitSubmitService: authorises('creditCardLimit'),
  },

  optionalMembers: ['cardNo', 'remarks', 'newLimit'],

  stubs({ customer, ask }) {
    // Relies on the order of the cards. The third must not be linked yet, or the preview of
    // linking refuses it.
    const [everyday, farm, travel] = allCreditCardsOf(customer)
    const chosen = { cardIndex: everyday!.index }
    // Only previews are asked for, so nothing is carried out and the card to be blocked last is
    // still usable in the calls before.
    ask('CreditCardLimitPreviewService', { ...chosen, newLimit: '40000' })
    ask('CreditCardPinPreviewService', chosen)
    ask('CreditCardLinkPreviewService', {
      cardNumber: travel!.account.number,
      address: 'Meera Pillai, 14 Temple Road, , 678001, Palakkad, India',
    })
    ask('CreditCardDelinkPreviewService', { cardIndex: farm!.index })
    ask('CreditCardBlockPreviewService', { ...chosen, remarks: 'Lost' })
  },
} satisfies Feature
