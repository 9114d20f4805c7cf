// @vitest-environment node
import { expect, it } from 'vitest'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { boxesOf, cardsOf } from '../identity/cards'
import { devicesOf } from '../identity/devices'

const CODE = { otp: ONE_TIME_PASSWORD }

/** One phone, on which a customer has come to the activation. */
function phoneOf(bank: Bank, userId: string, machineFingerPrint: string) {
  const customer = bank.customer(userId)
  // The session is begun directly, without a password. Its key and the mbparam are then taken over
  // from one reply to the next, as the app would do.
  let { sessKey } = bank.sessions.begin(customer)
  let mbparam: string | undefined
  const ask = (adapter: AdapterName, fields: Fields = {}) => {
    const reply = bank.serve(adapter, { fields: { machineFingerPrint, mbparam, ...fields } }, sessKey)
    mbparam = reply.mbParam
    const record = reply.responsesList![0]!
    sessKey = record.sessKey ?? sessKey
    return record
  }
  const card = { ...boxesOf(cardsOf(customer)[0]!), name: customer.name.replace(' ', ''), pin: '4321' }
  return {
    ask,
    card,
    activate(deviceName: string) {
      ask('AppActivationInitService')
      ask('AppActivationCodeService', CODE)
      ask('AppActivationDebitCardService', card)
      // The card was shown a moment ago, and still the last request is refused unless it brings
      // the card again.
      expect(ask('AppActivationSubmitService', { isBound: 'TRUE', deviceName })).toHaveProperty(
        'errorMessage',
      )
      return ask('AppActivationSubmitService', { isBound: 'TRUE', deviceName, ...card })
    },
  }
}

const names = (bank: Bank, userId: string) =>
  devicesOf(bank.customer(userId)).map(({ deviceName }) => deviceName)

it('lets nobody skip a proof, nor see the phones of another', () => {
  const { ask, card } = phoneOf(new Bank(), 'phones', 'A')
  // Before a journey has begun, none of these may succeed. The fingerprint belongs to none of the
  // three sample phones, so this is a fourth.
  const steps: [AdapterName, Fields][] = [
    ['AppActivationCodeService', CODE],
    ['AppActivationDebitCardService', card],
    ['AppActivationSubmitService', { isBound: 'TRUE', deviceName: 'Mine' }],
    ['DeactivateDeviceService', { device: '{"deviceId":"DRB-Tablet"}' }],
    ['AppActivationGoOnService', {}],
  ]
  for (const [adapter, fields] of steps) expect(ask(adapter, fields), adapter).toHaveProperty('errorMessage')

  expect(ask('AppActivationInitService')).toMatchObject({ userActivatedDeviceCount: 3, maxDeviceCount: 3 })
  // The code is left out, as it would be accepted now. The others are still refused, because no
  // code has been given.
  for (const [adapter, fields] of steps.slice(1)) expect(ask(adapter, fields)).toHaveProperty('errorMessage')
  // The list of phones is held back behind a challenge. Answering it proves the code as well,
  // which is why going on leads straight to the card.
  expect(ask('AppActivationDevicesService')).toMatchObject({ action: 'SMS_OTP' })
  expect(ask('SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD })).toMatchObject({
    deviceDetails: [{ deviceName: 'Old_phone' }, {}, { isLoggedIn: false }],
  })
  expect(ask('AppActivationGoOnService')).toMatchObject({ flag: 'DEBIT' })
  expect(ask('AppActivationDebitCardService', card)).toHaveProperty('License')
  // With the licence in hand, the phones are shown without another challenge, and going on offers
  // the licence again and not the card.
  expect(ask('AppActivationDevicesService')).toHaveProperty('deviceDetails')
  expect(ask('AppActivationGoOnService')).toHaveProperty('License')
})

it('gives a phone one place, however often it is activated, and no fourth', () => {
  const bank = new Bank()
  const [first, second, third, fourth] = ['A', 'B', 'C', 'D'].map(print => phoneOf(bank, 'newphone', print))
  first!.activate('One')
  // The reply was lost, and the app asks again.
  first!.ask('AppActivationSubmitService', { isBound: 'TRUE', deviceName: 'One' })
  // The repeated request above carries no card: proofs are demanded again only while a journey is
  // open.
  second!.activate('Two')
  // The same fingerprint under a new name replaces the old name and keeps its place in the list.
  first!.activate('Uno')
  // An authenticator that is not bound is refused and uses up no place, so "Three" still fits in
  // afterwards.
  expect(third!.ask('AppActivationSubmitService', { isBound: 'FALSE' })).toHaveProperty('errorMessage')
  third!.activate('Three')
  // The fourth phone gets through the code and the card, and is turned away at the last request.
  expect(fourth!.activate('Four')).toMatchObject({ errorMessage: 'You already use 3 phones.' })
  expect(names(bank, 'newphone')).toEqual(['Uno', 'Two', 'Three'])
})
