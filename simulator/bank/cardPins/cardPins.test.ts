/*
 * Tests the two ways to a new PIN: changing it with the old one or through an officer, and making
 * one with the card and a code sent to the phone. Success is judged less by the replies than by
 * which PIN proves the card afterwards, in a session apart from the one under test. Requests left
 * to an officer are worked off by moving the clock to the next day.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { boxesOf, CARD_PIN, cardsOf } from '../identity/cards'
import { beginJourney, proveCard } from '../identity/journeys'
import { requestsOf, workOffRequests } from '../requests/requests'
import { cardPins } from './feature'

// Only Date is faked: `passNight` can move the day on while real timers keep running.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const NEW_PIN = '8060'

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const [household, harvest] = customer.accounts
  const card = cardsOf(customer)[0]!
  const { number, expiryMonth, expiryYear } = card
  const shown = `XXXX${number.slice(-4)}`
  // These defaults fill the forms of both ways at once, which differ in spelling: `oldpin`,
  // `newpin` and `confirmpin` belong to the change, `newPin`, `confirmPin` and `otp` to the way by
  // card and code. A test overrides just the field it is about.
  const ask = askAs(bank, customer, cardPins.adapters, {
    accountIndex: '0',
    debitCardIndex: '0',
    FORGOT_PIN: 'N',
    oldpin: CARD_PIN,
    newpin: NEW_PIN,
    confirmpin: NEW_PIN,

    accountNumber: household!.number,
    cardNumber: number,
    expiryMonth,
    expiryYear,
    otp: ONE_TIME_PASSWORD,
    newPin: NEW_PIN,
    confirmPin: NEW_PIN,
  })
  // Begins the journey that CardPinPreviewService continues. The way by card and code begins its
  // own with GreenPinCodeService.
  ask('CardPinAccountsService')

  /** As somebody who has lost the passwords would, elsewhere. */
  function proves(pin: string): boolean {
    // Each attempt has a new session and journey, so a PIN that fails here uses up no try of the
    // session that `ask` works in.
    const call = {
      bank,
      sessKey: '',
      session: bank.sessions.begin(customer),
      fields: { ...boxesOf(card), pin },
    }
    try {
      proveCard(call, beginJourney(call, 'recovery', customer), 'DEBIT', 'pin')
      return true
    } catch {
      return false
    }
  }
  // Gives the old PIN alone while nothing has changed and the new one alone afterwards. A list of
  // both or neither would show a change that was only half made.
  const workingPins = () => [CARD_PIN, NEW_PIN].filter(proves)
  const lastRequest = () => requestsOf(customer).at(-1)
  return { bank, card, harvest: harvest!, ask, workingPins, lastRequest, shown }
}

const authorised = { Mode: ONE_TIME_PASSWORD }

it('changes a PIN: the old one proves nothing any more', () => {
  const { ask, workingPins, lastRequest, shown } = signedIn()
  const [asking] = ask('CardPinPreviewService')
  expect(asking).toMatchObject({ requestMode: 'O', debitCardNumber: shown })
  // The preview has only asked for authorisation, so the old PIN must still work.
  expect(workingPins()).toEqual([CARD_PIN])
  ask('CardPinSubmitService', authorised)
  expect(workingPins()).toEqual([NEW_PIN])
  expect(lastRequest()).toMatchObject({ description: `New PIN for debit card ${shown}`, status: 'Completed' })
})

it('leaves a forgotten PIN to an officer, who sets none for a card that was blocked', () => {
  const { bank, card, ask, workingPins, lastRequest } = signedIn()
  const forget = () => {
    // The empty old PIN is accepted because 'Y' leaves out the comparison with the current one.
    expect(ask('CardPinPreviewService', { FORGOT_PIN: 'Y', oldpin: '' })).toMatchObject([
      { requestMode: 'F' },
    ])
    ask('CardPinSubmitService', authorised)
    expect(lastRequest()).toMatchObject({ status: 'Pending' })
  }
  const passNight = () => {
    vi.setSystemTime(dayjs().add(1, 'day').toDate())
    workOffRequests(bank)
  }
  forget()
  // Submitting has filed the request but not run it, so the PIN changes only when the night's work
  // is done.
  expect(workingPins()).toEqual([CARD_PIN])
  passNight()
  expect([workingPins(), lastRequest()?.status]).toEqual([[NEW_PIN], 'Completed'])
  forget()
  // The card is blocked after the request was filed. `setPin` checks the card when the request is
  // worked off, and so it ends as rejected.
  card.state = 'blocked'
  passNight()
  expect(lastRequest()?.status).toBe('Rejected')
})

it('makes a new PIN for who has the card and the phone, and files it once', () => {
  const { ask, workingPins, lastRequest } = signedIn()
  // The refusals follow the steps: at first there is no journey at all, and after the code is sent
  // neither the code nor the card has been proved.
  expect(() => ask('GreenPinSubmitService')).toThrow('no longer open')
  ask('GreenPinCodeService')
  expect(() => ask('GreenPinSubmitService')).toThrow('prove who you are')
  ask('GreenPinCardService')
  // The two PINs are compared before anything is set or filed, so the journey stays open for the
  // right pair below.
  expect(() => ask('GreenPinSubmitService', { confirmPin: '8061' })).toThrow('not the same')
  expect(workingPins()).toEqual([CARD_PIN])
  ask('GreenPinSubmitService')
  expect(workingPins()).toEqual([NEW_PIN])
  const filed = lastRequest()
  ask('GreenPinSubmitService')
  // `toBe` asks for the very same request. The second submit sets the same PIN again but reuses
  // the reference it kept, and files nothing new.
  expect(lastRequest()).toBe(filed)
})

type Name = keyof typeof cardPins.adapters
// Each row spoils one answer in a form that is otherwise right. The row with 0000 changes both
// fields, as a mismatch would be refused first.
it.each<[Name, Fields, reason: string]>([
  ['CardPinPreviewService', { oldpin: '1111' }, 'current PIN is not right'],
  ['CardPinPreviewService', { oldpin: '' }, 'current PIN is not right'],
  ['CardPinPreviewService', { newpin: '806' }, '4 digits'],
  ['CardPinPreviewService', { newpin: '0000', confirmpin: '0000' }, 'than 0000'],
  ['CardPinPreviewService', { confirmpin: '8061' }, 'not the same'],
  ['CardPinPreviewService', { debitCardIndex: '1' }, 'no such card'],
  ['GreenPinCardService', { otp: '111111' }, 'OTP is not right'],
  ['GreenPinCardService', { expiryYear: '2032' }, 'card is not right'],
  ['GreenPinCardService', { cardNumber: '6521011000423175' }, 'card is not right'],
])('refuses in %s %o', (adapter, fields, reason) => {
  const { ask, workingPins } = signedIn()
  if (adapter === 'GreenPinCardService') ask('GreenPinCodeService')
  expect(() => ask(adapter, fields)).toThrow(reason)
  // After a refusal neither way may be finished: no card has been proved for the one, and no
  // request waits to be authorised for the other.
  expect(() => ask('GreenPinSubmitService')).toThrow()
  expect(() => ask('CardPinSubmitService', authorised)).toThrow('no longer open')
  expect(workingPins()).toEqual([CARD_PIN])
})

it('lets nobody guess a PIN, and makes none for an account without a card', () => {
  const { ask, harvest } = signedIn()
  const guess = () => ask('CardPinPreviewService', { oldpin: '1111' })
  expect(guess).toThrow('try again')
  expect(guess).toThrow('try again')
  expect(guess).toThrow('3 times')
  // The third wrong PIN has closed the journey, so the right one no longer helps until the
  // accounts are listed again.
  expect(() => ask('CardPinPreviewService')).toThrow('start again')
  expect(() => ask('GreenPinCodeService', { accountNumber: harvest.number })).toThrow('no card')
})
