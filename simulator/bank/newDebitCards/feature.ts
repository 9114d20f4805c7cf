/*
 * Joins the four things a customer can ask for about debit cards to the names of their services: a
 * new card, its activation, a PIN by post and a cancellation. Each goes from an Init service
 * through a list or details to a preview, and then to a submit. The preview makes the request, and
 * the submit finds it by its kind.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { boxesOf, CARD_PIN, cardsOf } from '../identity/cards'
import { askToActivate, offerNewCards, offerToActivate } from './activation'
import { askForNewCard, describeCardType, offerNewCard } from './application'
import { askToCancel, offerCards, offerToCancel } from './cancellation'
import { askForPin, listPinReasons, offerNewPin } from './pinByPost'

/**
 * The word given to authorises has to equal the kind of the request that the preview makes. With
 * satisfies, the names of the services stay exact in the type, and the tests use them as keys.
 */
export const newDebitCards = {
  adapters: {
    NewCardInitService: offerNewCard,
    NewCardDetailsService: describeCardType,
    NewCardPreviewService: askForNewCard,
    NewCardSubmitService: authorises('newCard'),

    ActivateCardInitService: offerToActivate,
    ActivateCardListService: offerNewCards,
    ActivateCardPreviewService: askToActivate,
    ActivateCardSubmitService: authorises('activateCard'),

    PostedPinInitService: offerNewPin,
    PostedPinReasonsService: listPinReasons,
    PostedPinPreviewService: askForPin,
    PostedPinSubmitService: authorises('pinByPost'),

    CancelCardInitService: offerToCancel,
    CancelCardListService: offerCards,
    CancelCardPreviewService: askToCancel,
    CancelCardSubmitService: authorises('cancelCard'),
  },

  optionalMembers: [
    ...['reason', 'reasonsList', 'reasonForReissue', 'remarks'],
    ...['cardNumber', 'nameOnCard'],
  ],

  // The order matters for the activation: its Init service begins the journey that its preview
  // continues. The accounts are named by position, and the new card is on the second. Only
  // previews are asked for, which leave the state of a card as it was.
  stubs({ customer, ask }) {
    const [first, second] = [0, 1]
    ask('NewCardDetailsService', { cardTypeIndex: 'GOLD' })
    ask('NewCardPreviewService', { accountIndex: first, nameOnCard: customer.name, cardTypeIndex: 'GOLD' })
    const [card] = cardsOf(customer)
    const pinRequest = { accountIndex: first, ...boxesOf(card!), reasonIndex: 'KNOWN', remarks: 'Urgent' }
    ask('PostedPinPreviewService', pinRequest)

    const choice = { accountIndex: second, debitCardIndex: 0 }
    ask('ActivateCardInitService')
    ask('ActivateCardListService', choice)
    ask('ActivateCardPreviewService', { ...choice, pin: CARD_PIN })
    ask('CancelCardListService', choice)
    ask('CancelCardPreviewService', { ...choice, reasonIndex: 'DAMAGED', newCard: 'Y' })
  },
} satisfies Feature
