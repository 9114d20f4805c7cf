/*
 * Ties the adapters to two separate ways of getting a new PIN. One proves the phone by a code and
 * the card by its number and date, and sets the PIN in its last step. The other starts from a list
 * of accounts and ends in an authorised request. The stubs walk through both in the order their
 * journeys demand.
 */
import { ONE_TIME_PASSWORD } from '../../activations'
import { authorises } from '../authorisation'
import { debitCardsOf } from '../debitCards/cards'
import type { Feature } from '../Feature'
import { askToChange, offerAccounts, offerCards } from './change'
import { sendCode, takeCard, takePin } from './greenPin'

export const cardPins = {
  adapters: {
    GreenPinCodeService: sendCode,
    GreenPinCardService: takeCard,
    GreenPinSubmitService: takePin,

    CardPinAccountsService: offerAccounts,
    CardPinCardsService: offerCards,
    CardPinPreviewService: askToChange,
    CardPinSubmitService: authorises('changePin'),
  },

  stubs({ customer, ask }) {
    const account = customer.accounts[0]!
    const [card] = debitCardsOf(customer, account)
    const { number, expiryMonth, expiryYear, pin } = card!
    ask('GreenPinCodeService', { accountNumber: account.number })
    ask('GreenPinCardService', { cardNumber: number, expiryMonth, expiryYear, otp: ONE_TIME_PASSWORD })
    // Sets the PIN that the card already has, so `pin` is still right as the old PIN below.
    ask('GreenPinSubmitService', { newPin: pin, confirmPin: pin })

    const chosen = { accountIndex: 0, debitCardIndex: 0 }
    // Begins the journey that both previews need.
    ask('CardPinAccountsService')
    ask('CardPinCardsService', chosen)
    const pins = { oldpin: pin, newpin: '8060', confirmpin: '8060' }
    ask('CardPinPreviewService', { ...chosen, ...pins, FORGOT_PIN: 'Y' })
    ask('CardPinPreviewService', { ...chosen, ...pins, FORGOT_PIN: 'N' })
  },
} satisfies Feature
