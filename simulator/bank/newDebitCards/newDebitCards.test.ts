/*
 * Asks the services for debit cards as a retail customer would, each test with a bank of its own.
 * The clock is faked, so that a test can move to the next day and have the filed requests worked
 * off. The tests cover what happens between an application and that day, wrong PINs, and forms
 * that are refused.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { boxesOf, CARD_PIN, cardsOf } from '../identity/cards'
import { paise } from '../money'
import { requestsOf, workOffRequests } from '../requests/requests'
import { newDebitCards } from './feature'

// Months count from 0, so 2 is March. Only Date is faked; timers run as usual.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) }))
afterEach(() => vi.useRealTimers())

/** The accounts and the card that has just come, as forms name them. */
const [HOUSEHOLD, HARVEST, NEW_CARD] = ['0', '1', '0']
const CODE = { Mode: '123456' }
const APPLICATION = { accountIndex: HOUSEHOLD, nameOnCard: 'Meera Pillai', cardTypeIndex: 'GOLD' }
const ACTIVATION = { accountIndex: HARVEST, debitCardIndex: NEW_CARD, pin: CARD_PIN }
/**
 * Without a new card a cancellation files one request, which the lists of statuses below rely on.
 */
const CANCELLATION = { accountIndex: HARVEST, debitCardIndex: NEW_CARD, reasonIndex: 'LOST', newCard: 'N' }

/**
 * The customer's earlier requests are removed, so the statuses are those of the test alone. The
 * last step begins the journey without which no card can be activated.
 */
function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  requestsOf(customer).length = 0
  const issued = cardsOf(customer).find(({ state }) => state === 'new')!
  // The clock has to move first, since requests are worked off by the date. The statuses come in
  // the order of filing.
  const nextDay = () => {
    vi.setSystemTime(dayjs().add(1, 'day').toDate())
    workOffRequests(bank)
    return requestsOf(customer).map(({ status }) => status)
  }
  const ask = askAs(bank, customer, newDebitCards.adapters)
  ask('ActivateCardInitService')
  return { customer, ask, nextDay, issued }
}

it('makes no card that can’t be paid for any more', () => {
  const { customer, ask, nextDay } = signedIn()
  const held = cardsOf(customer).length
  ask('NewCardPreviewService', APPLICATION)
  ask('NewCardSubmitService', CODE)
  // The fee is 250, so this is one paisa too little. The money was there at the preview, and only
  // the second check can refuse.
  customer.accounts[0]!.balance = paise('249.99')
  expect(nextDay()).toEqual(['Rejected'])
  expect([cardsOf(customer).length, customer.accounts[0]!.balance]).toEqual([held, paise('249.99')])
})

it('gives each new card a number and a PIN of its own', () => {
  const { customer, ask, nextDay } = signedIn()
  // Both requests wait, and a single next day works them off in this order.
  for (const accountIndex of [HOUSEHOLD, HARVEST]) {
    ask('NewCardPreviewService', { ...APPLICATION, accountIndex })
    ask('NewCardSubmitService', CODE)
  }
  nextDay()
  const cards = cardsOf(customer).filter(({ kind }) => kind === 'DEBIT')
  // The set drops duplicates, so its size equals the number of cards only if no two end in the
  // same four digits.
  expect(new Set(cards.map(({ number }) => number.slice(-4))).size).toBe(cards.length)
  expect(cards.slice(-2).map(({ pin }) => pin)).toEqual(['4322', '4323'])
  expect(cards.every(({ number }) => /^\d{16}$/.test(number))).toBe(true)
})

it('does nothing more for a card that was cancelled meanwhile', () => {
  const { customer, ask, nextDay, issued } = signedIn()
  // This request is filed first and still waits while the card is cancelled below.
  ask('PostedPinPreviewService', { accountIndex: HARVEST, ...boxesOf(issued), reasonIndex: 'LOST' })
  ask('PostedPinSubmitService', CODE)
  // A lost card is blocked first.
  issued.state = 'blocked'
  ask('CancelCardPreviewService', CANCELLATION)
  ask('CancelCardSubmitService', CODE)
  expect(issued.state).toBe('cancelled')
  // The PIN is rejected because the card is no longer active or new when its turn comes. The old
  // PIN therefore stays.
  expect(nextDay()).toEqual(['Rejected', 'Completed'])
  expect(issued.pin).toBe(CARD_PIN)
  expect(() => ask('ActivateCardPreviewService', ACTIVATION)).toThrow('no such card')
  expect(() => ask('ActivateCardInitService')).toThrow('no debit card')
  expect(cardsOf(customer).filter(({ state }) => state === 'new')).toEqual([])
})

// An empty PIN counts as a wrong one. After the third, the right PIN no longer helps, and the card
// stays new.
it('lets nobody guess the PIN of a card that is in the post', () => {
  const { ask, issued } = signedIn()
  for (const words of ['not right', 'not right', '3 times'])
    expect(() => ask('ActivateCardPreviewService', { ...ACTIVATION, pin: '' })).toThrow(words)
  expect(() => ask('ActivateCardPreviewService', ACTIVATION)).toThrow('start again')
  expect(issued.state).toBe('new')
})

// The last text is a part of the message that is expected. The name with 33 letters is one too
// long, and the last row gives no digits of a card, so none matches.
it.each<[keyof typeof newDebitCards.adapters, Fields, string]>([
  ['NewCardPreviewService', { ...APPLICATION, accountIndex: '9' }, 'account was not found'],
  ['NewCardPreviewService', { ...APPLICATION, cardTypeIndex: 'Gold' }, 'choose a card'],
  ['NewCardPreviewService', { ...APPLICATION, nameOnCard: 'M'.repeat(33) }, 'at most 32 letters'],
  ['ActivateCardPreviewService', { ...ACTIVATION, accountIndex: HOUSEHOLD }, 'no such card'],
  ['CancelCardPreviewService', { ...CANCELLATION, reasonIndex: 'OLD' }, 'choose a reason'],
  ['PostedPinPreviewService', { accountIndex: HOUSEHOLD, reasonIndex: 'LOST' }, 'no such card'],
])('%s refuses %o', (name, fields, reason) => {
  expect(() => signedIn().ask(name, fields)).toThrow(reason)
})
