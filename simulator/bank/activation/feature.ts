/*
 * Ties the requests for activating a phone and for changing an MPIN to their steps, and provides
 * customers to try them with. The activation is open to callers who have not signed in, and its
 * steps build on each other: a beginning, the code, a card, and the binding.
 */
import { CLIENT_IDS, ONE_TIME_PASSWORD } from '../../activations'
import type { Feature } from '../Feature'
import { boxesOf, CARD_PIN, cardsOf, CVV } from '../identity/cards'
import { devicesOf } from '../identity/devices'
import { askForMpin, changeMpin } from './changeMpin'
import { customers } from './customers'
import { begin, beginForgotten, bind, goOn, showDevices, takeCode, takesCard } from './steps'

/** Phones that are activated for an MPIN. */
export const activation = {
  adapters: {
    AppActivationInitService: { open: begin },
    AppActivationForgotMpinService: { open: beginForgotten },
    AppActivationCodeService: { open: takeCode },
    AppActivationDebitCardService: takesCard('DEBIT'),
    AppActivationCreditCardService: takesCard('CREDIT'),
    AppActivationDevicesService: { open: showDevices },
    AppActivationGoOnService: { open: goOn },
    AppActivationSubmitService: { open: bind },

    ChangeMpinInitService: askForMpin,
    ChangeMpinSubmitService: changeMpin,
  },
  // A customer who gives up a phone here may know it by its name alone.
  optionalMembers: ['deviceId', 'maxMpinHistory', 'custId'],
  customers,

  samples(bank) {
    const phones = devicesOf(bank.customer('phones'))
    // Three phones are as many as the bank allows, so this customer has to give one up before
    // activating another.
    for (const deviceName of ['Old_phone', 'Work_phone', 'Tablet']) {
      phones.push({ deviceName, clientId: `DRB-${deviceName}` })
    }
  },

  stubs({ customer, ask }) {
    ask('AppActivationInitService')
    ask('AppActivationForgotMpinService', { userId: customer.userId, clientId: CLIENT_IDS.retail })
    ask('AppActivationCodeService', { otp: ONE_TIME_PASSWORD })
    ask('AppActivationDevicesService')
    ask('AppActivationGoOnService')
    // The last request has to repeat the proofs. For a forgotten MPIN these are the code and the
    // credit card, so the fields of that card are kept, with the OTP among them.
    let proofs = {}
    for (const card of cardsOf(customer).filter(({ state }) => state === 'active')) {
      const fields = { ...card, ...boxesOf(card), pin: CARD_PIN, cvv: CVV, otp: ONE_TIME_PASSWORD }
      ask(card.kind === 'DEBIT' ? 'AppActivationDebitCardService' : 'AppActivationCreditCardService', fields)
      if (card.kind === 'CREDIT') proofs = fields
    }
    ask('AppActivationGoOnService')
    ask('AppActivationSubmitService', { ...proofs, isBound: 'TRUE', deviceName: 'My_phone' })
  },
} satisfies Feature
