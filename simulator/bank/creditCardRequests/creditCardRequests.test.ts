/*
 * Checks the credit card requests through their services, and their effects on other parts of the
 * bank. The adapters of card details and past transfers are mixed in, so that a test can see a
 * change where customers would see it. Each test signs in to a bank of its own. The clock is faked
 * because a new PIN is sent only on a later day.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { allCreditCardsOf, cardDestination, creditCardsOf } from '../creditCards/cards'
import { creditCards } from '../creditCards/feature'
import { today } from '../dates'
import { boxesOf, CARD_PIN } from '../identity/cards'
import { beginJourney, proveCard } from '../identity/journeys'
import { pastTransfers } from '../pastTransfers/feature'
import { requestsOf, workOffRequests } from '../requests/requests'
import { transfersOf } from '../transfers/transfers'
import { creditCardRequests } from './feature'

// Only Date is faked; timers and promises run as usual.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const { adapters } = creditCardRequests
type Name = keyof typeof adapters

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const cards = allCreditCardsOf(customer)
  // Sent along with the calls unless a test gives other values: the first card, a transaction
  // password, and the rule and approver that a company has to name.
  const usual = { cardIndex: cards[0]!.index, Mode: 'Txn@1234', ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  return {
    bank,
    customer,
    cards,
    ask: askAs(bank, customer, { ...adapters, ...creditCards.adapters, ...pastTransfers.adapters }, usual),
  }
}

// The limits are tried one paisa beyond what is allowed: 60,000.01 is over the highest limit, and
// 12,450.74 is below the 12,450.75 owed. The address of commas has six parts, all blank, so
// nothing is left of it.
it.each<[Name, Fields, reason: string]>([
  ['CreditCardBlockPreviewService', { remarks: ' ' }, 'the reason'],
  ['CreditCardBlockPreviewService', { remarks: 'Lost', cardIndex: '3' }, 'no longer be done'],
  ['CreditCardLinkPreviewService', { cardNumber: '' }, 'no credit card with this number'],
  // Of another customer.
  ['CreditCardLinkPreviewService', { cardNumber: '4559002000077540' }, 'no credit card with this number'],
  ['CreditCardLinkPreviewService', { cardNumber: '4559001000423170' }, 'shows this credit card already'],
  ['CreditCardLinkPreviewService', { cardNumber: '4559221000423176', address: ', , , , , ' }, 'your address'],
  ['CreditCardDelinkPreviewService', { cardIndex: '3' }, 'was not found'],
  ['CreditCardPinPreviewService', { cardIndex: '' }, 'no longer be done'],
  ['CreditCardLimitPreviewService', { newLimit: '' }, 'up to INR 60,000.00'],
  ['CreditCardLimitPreviewService', { newLimit: '60000.01' }, 'up to INR 60,000.00'],
  ['CreditCardLimitPreviewService', { newLimit: '12450.74' }, 'You owe INR 12,450.75'],
])('%s refuses %o', (name, fields, reason) => {
  expect(() => signedIn().ask(name, fields)).toThrow(reason)
})

it('blocks a card at once: it proves nothing any more, and every list says so', () => {
  const { bank, customer, cards, ask } = signedIn()
  const proof = { bank, sessKey: '', session: bank.sessions.begin(customer), fields: boxesOf(cards[0]!.card) }
  const prove = () => proveCard(proof, beginJourney(proof, 'recovery', customer), 'CREDIT')
  // Must succeed before the block; otherwise the refusal afterwards could come from a wrong proof
  // and would show nothing.
  prove()
  ask('CreditCardBlockPreviewService', { remarks: 'Lost' })
  ask('CreditCardBlockSubmitService', { Mode: ONE_TIME_PASSWORD })
  expect(prove).toThrow('card is not right')
  expect(ask('CreditCardDetailsService')).toMatchObject([{ status: 'Blocked', availableCreditLimit: '0.00' }])
  const offer = JSON.stringify(ask('TransferSearchInitService'))
  expect(offer).toContain('Everyday, blocked - XXXX3170')
})

it('takes a proof for a higher limit, and none for a lower one', () => {
  const { ask, cards } = signedIn()
  // Previews and submits a new limit, then answers the proof that was asked for and the limit that
  // the card has now.
  const change = (newLimit: string, Mode?: string) => {
    const [{ auth } = {}] = ask('CreditCardLimitPreviewService', { newLimit })
    ask('CreditCardLimitSubmitService', { Mode })
    return [auth, cards[0]!.limit]
  }
  // Limits are kept in paise, so 20,000 rupees are 2000000n. No proof is asked for, and none is
  // sent.
  expect(change('20000')).toEqual(['', 2000000n])
  expect(() => change('60000', 'wrong')).toThrow('not right')
  expect(change('60000', 'Txn@1234')).toEqual(['Transaction Password', 6000000n])
})

it('unlinks no card to which payments are scheduled, and tells who has none left', () => {
  const { bank, customer, cards, ask } = signedIn()
  const transfers = transfersOf(bank)
  // One single payment to the first card, which is also the card that calls mean by default.
  const order = transfers.schedule(
    {
      payer: customer,
      from: customer.accounts[0]!,
      to: cardDestination(cards[0]!),
      amount: 100n,
      remarks: '',
    },
    { first: today(), frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule: 'NEXT' },
  )
  expect(() => ask('CreditCardDelinkPreviewService')).toThrow('stop them first')
  transfers.stop(order, false)
  // With the payment stopped, the first card can go too. Each card needs its own preview and
  // submission.
  for (const { index: cardIndex } of creditCardsOf(customer)) {
    ask('CreditCardDelinkPreviewService', { cardIndex })
    ask('CreditCardDelinkSubmitService')
  }
  expect(() => ask('CreditCardOverviewService', { cardIndex: '' })).toThrow('none of your credit cards')
})

it('sends the PIN of a company’s card on the day after its approval, unless the card is blocked by then', () => {
  // Runs the same course twice, each time with a new bank: once with a usable card, once with a
  // card blocked after the approval.
  const pins = [false, true].map(isLost => {
    const { bank, customer, cards, ask } = signedIn('company')
    expect(ask('CreditCardPinPreviewService')[0]).toMatchObject({ requestMode: 'F' })
    ask('CreditCardPinSubmitService')
    approveAll(bank)
    if (isLost) cards[0]!.card.state = 'blocked'
    // On the day of the approval this must not change the PIN yet, which the next line checks.
    workOffRequests(bank)
    expect(cards[0]!.card.pin).toBe(CARD_PIN)
    vi.setSystemTime(dayjs().add(1, 'day').toDate())
    workOffRequests(bank)
    // A sent PIN replaces the old one and completes the request. For the blocked card the old PIN
    // stays and the request ends as rejected.
    return [cards[0]!.card.pin === CARD_PIN, requestsOf(customer).at(-1)?.status]
  })
  expect(pins).toEqual([
    [false, 'Completed'],
    [true, 'Rejected'],
  ])
})
