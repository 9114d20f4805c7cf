/*
 * Runs the debit card calls against a fresh bank for each case, with the clock held at 31 March
 * 2026. `signedIn` begins a cash journey and returns `draw`, which goes from preview through
 * confirmation to the code. The cases then change cards, limits or the balance directly and watch
 * what the next call refuses.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { settingsOf } from '../cardLimits/settings'
import { CARD_PIN } from '../identity/cards'
import { masked } from '../ledger'
import { paise } from '../money'
import { debitCardsOf } from './cards'
import { debitCards } from './feature'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 31, 10) }))
afterEach(() => void vi.useRealTimers())

const CODE = { Mode: '123456' }

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const account = customer.accounts[0]!
  const [card] = debitCardsOf(customer, account)
  const usual = { accountNumber: account.number, amount: '10000', cardPin: CARD_PIN }
  const ask = askAs(bank, customer, debitCards.adapters, usual)
  // Begins the journey without which a preview of a withdrawal is refused.
  ask('CardlessCashAccountsService')
  const draw = (fields?: Fields) => {
    ask('CardlessCashPreviewService', fields)
    ask('CardlessCashConfirmService')
    return ask('CardlessCashSubmitService', CODE)
  }
  return { ask, draw, customer, account, card: card! }
}

it('blocks a card only for its own account, and then gives out no cash for it', () => {
  const { ask, draw, customer, account, card } = signedIn()
  const cardNumber = masked(card.number)
  const other = customer.accounts[1]!.number
  expect(() => ask('BlockCardPreviewService', { cardNumber, accountNumber: other })).toThrow(
    'of this account',
  )
  // This preview succeeds while the card is still active, and it is never carried out.
  ask('CardlessCashPreviewService')
  ask('BlockCardPreviewService', { cardNumber })
  ask('BlockCardSubmitService', CODE)
  expect(card.state).toBe('blocked')
  expect(() => ask('BlockCardPreviewService', { cardNumber })).toThrow('of this account')
  expect(() => ask('DebitCardAccountsService', { rqst: 'ADC' })).toThrow('no debit card')
  // A blocked card brings no limit, so the highest limit is 0 and nothing can be drawn.
  expect(() => draw()).toThrow('INR 0.00 more today')
  expect(account.entries.some(({ remarks }) => remarks.startsWith('Cash without'))).toBe(false)
})

it('draws cash up to the limit of the card, in a company without its approvers', () => {
  const { ask, draw, account, card } = signedIn('company')
  // One withdrawal may be 10,000 at most, so the limit is raised to 20,000 to leave room for two.
  settingsOf(card).limits.ATM = paise('20000')
  const before = account.balance
  for (const _time of [1, 2]) draw()
  expect(() => draw({ amount: '1000' })).toThrow('INR 0.00 more today')
  expect(before - account.balance).toBe(2_000_000n)
  // On the next day the earlier withdrawals no longer count against the limit.
  vi.setSystemTime(dayjs().add(1, 'day').toDate())
  draw({ amount: '1000' })
  settingsOf(card).on.delete('atmDomFlag')
  expect(() => draw({ amount: '1000' })).toThrow('INR 0.00 more today')
  settingsOf(card).on.add('atmDomFlag')
  // 999.99, one paisa less than the amount asked for.
  account.balance = 99_999n
  expect(() => ask('CardlessCashCheckService', { amount: '1000' })).toThrow('not enough money')
})

// Among these are amounts below 1,000, above 10,000, and between full hundreds.
it.each(['', '0', '900', '1050', '10100', '-1000', '1000.50', '1e3'])('refuses to draw "%s"', amount => {
  expect(() => signedIn().ask('CardlessCashCheckService', { amount })).toThrow('full hundred')
})

it('lets nobody guess a PIN', () => {
  const { draw } = signedIn()
  // The third wrong PIN ends the journey, so the fourth try, and then even the right PIN, is told
  // to start again.
  for (const words of ['not right', 'not right', '3 times', 'start again'])
    expect(() => draw({ cardPin: '0000' })).toThrow(words)
  expect(() => draw()).toThrow('start again')
})
