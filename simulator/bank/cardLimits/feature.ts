/*
 * Ties the card-limit adapters to their handlers. Each kind of change takes a preview and then a
 * submit, and the name given to `authorises` must equal the `kind` in the request that the preview
 * made. The samples and stubs use the same settings and adapters as a real session.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { cardsOf, type Card } from '../identity/cards'
import { masked } from '../ledger'
import { askToSwitch, showSwitches } from './channels'
import { askToLimit, listHighestLimits, showLimit } from './limits'
import { settingsOf, switchNames } from './settings'

export const cardLimits = {
  adapters: {
    CardSwitchesService: showSwitches,
    CardSwitchesPreviewService: askToSwitch,
    CardSwitchesSubmitService: authorises('switchCard'),

    CardLimitService: showLimit,
    HighestCardLimitsService: listHighestLimits,
    CardLimitPreviewService: askToLimit,
    CardLimitSubmitService: authorises('limitCard'),
  },

  /** Whose card is a plain one. */
  samples(bank) {
    const [card] = cardsOf(bank.customer('everything'))
    Object.assign(settingsOf(card!), { isForHomeOnly: true, isContactless: false })
  },

  stubs({ customer, ask }) {
    const [{ accountNumber, number, expiryMonth, expiryYear, pin }] = cardsOf(customer) as [Card]
    const card = { accountNumber, cardNumber: masked(number), expiryMonth, expiryYear, cardPin: pin }
    // This proves the card for the session; without it the previews below would be refused.
    ask('CardSwitchesService', card)
    // All eight switches on differs from the two of a new card, so there is a change to preview.
    ask('CardSwitchesPreviewService', {
      ...card,
      ...Object.fromEntries(switchNames.map(name => [name, true])),
    })
    ask('CardLimitService', { ...card, limitType: 'ATM' })
    // Both offers allow at least 50,000 at ATMs, so either kind of card takes this amount.
    ask('CardLimitPreviewService', { ...card, limitType: 'ATM', newLimit: '40000' })
  },
} satisfies Feature
