/*
 * Tests the scan of a merchant's code and the choice among linked cards that follows it. A started
 * context is built anew for each test, and global page events are collected in `events` instead of
 * being run. The scanner is replaced by a stub of `cordova.exec` that keeps its two callbacks, so
 * a test decides when and with what the scan ends.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { forgetCustomer } from '@/controllers/forgetCustomer'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import { startedContext } from '@tests/fixtures/context'
import { CODES } from '../../../simulator/codes'

const card = { cardIndex: '4', cardNumber: 'XXXX2680' }

let context: ViewModelContext
let events: string[]
beforeEach(async () => {
  context = await startedContext(['merchantPay'])
  events = []
  context.page.setGlobalEvent = event => void events.push(event)
})

describe('the scanner', () => {
  let answer: (code: object) => void
  let fail: (reason: unknown) => void
  const message = vi.fn<(message: string) => void>()
  beforeEach(() => {
    vi.stubGlobal('cordova', {
      exec: (done: typeof answer, failed: typeof fail) => void ([answer, fail] = [done, failed]),
    })
    // `mockReset` returns the mock itself, so this both installs it and clears the calls counted
    // by the case before.
    context.root.showQRError = message.mockReset()
    // The scan remembers the page on which it began, so the page must be set before
    // `payToMerchant` runs.
    context.services.PageRoute.go('/landing')
    context.root.payToMerchant()
  })
  afterEach(() => void vi.unstubAllGlobals())

  // Each row gives the scanner's answer, the events it must raise and the number of error
  // messages. A closed scanner gives neither, even if it hands over a valid code.
  it.each([
    ['a merchant’s code', { text: CODES.openAmount }, ['onclickPayToMerchant'], 0],
    ['a code that is cut short', { text: CODES.cutShort }, [], 1],
    ['another kind of code', { text: CODES.bill }, [], 1],
    ['nothing', {}, [], 1],
    ['that it was closed', { text: CODES.openAmount, cancelled: true }, [], 0],
  ])('answers %s', (_case, code, raised, messages) => {
    answer(code)
    expect(events).toEqual(raised)
    expect(message).toHaveBeenCalledTimes(messages)
  })

  it('is not heard any more on another page, nor when it fails', () => {
    fail('broken')
    // Leaving the page makes the late answer below void, although its code is a good one: the page
    // no longer equals the one on which the scan began.
    context.services.PageRoute.go('/login')
    answer({ text: CODES.openAmount })
    expect([events, message.mock.calls]).toEqual([[], []])
  })

  it('leaves nothing of a code to the next customer', () => {
    const { root } = context
    answer({ text: CODES.openAmount })
    // These two checks show that the scan did fill the root; without them the last one would also
    // pass if nothing had ever been stored.
    expect(root.scannedQR).toMatchObject({ TAG59: 'Green Valley Dairy' })
    expect(root.rcvQRStringQR).toBe(CODES.openAmount)
    forgetCustomer(context.root, context.services)
    expect(JSON.stringify([root.scannedQR, root.rcvQRStringQR, root.myProfile.mechantQRCode])).not.toContain(
      'Dairy',
    )
  })

  it('has the page drawn anew once, if the customer is still there', () => {
    const { current } = context.services.PageRoute
    const resume = () => document.dispatchEvent(new Event('resume'))
    const { visit } = current
    // The listener is registered with `once`, so of these two events the first draws the page anew
    // and the second finds no listener: `visit` grows by 1.
    resume()
    resume()
    expect(current.visit).toBe(visit + 1)
    context.root.payToMerchant()
    // Going to another page accounts for the second step of `visit`. The resume after it must add
    // none, since the customer has left the page of the scan.
    context.services.PageRoute.go('/pay')
    resume()
    expect(current.visit).toBe(visit + 2)
  })
})

// Each row gives the reply, the card numbers held afterwards and the events raised. The list is
// replaced when cards come with neither an error nor approvers. An empty list raises the event,
// with or without an error, while a reply that has no list at all raises nothing.
it.each([
  ['cards', { cardsList: [card] }, ['XXXX2680'], []],
  ['no card', { cardsList: [] }, ['Old'], ['onQRSelectedBillPayClickNav']],
  ['no card and an error', { cardsList: [], errorMessage: 'None' }, ['Old'], ['onQRSelectedBillPayClickNav']],
  ['cards and an error', { cardsList: [card], errorMessage: 'Closed' }, ['Old'], []],
  ['approvers', { cardsList: [card], ruleAuthority: [{}] }, ['Old'], []],
  ['another reply', {}, ['Old'], []],
])('chooses among the linked cards after %s', (_case, record, numbers, raised) => {
  const { payee } = context.root
  // The card `Old` is a marker: finding it afterwards means that the reply left the list alone.
  payee.rcvCardsList = [
    { ...card, cardNumber: 'Old', cardType: '', accountNo: '', mobileNumber: '', userId: '' },
  ]
  payee.loadQRCardsListPay({ responsesList: [record] })
  expect(payee.rcvCardsList.map(({ cardNumber }) => cardNumber)).toEqual(numbers)
  expect(events).toEqual(raised)
})

it('tells cards by their accounts that are masked alike', () => {
  const { payee } = context.root
  const cards = [card, { cardIndex: '5', cardNumber: 'XXXX2680' }, { cardIndex: '6', cardNumber: 'XXXX1111' }]
  // The accounts become 500, 501 and 502 by position. Two cards share the mask `XXXX2680`, so
  // their labels carry the account; `XXXX1111` is unique and stays without its 502.
  payee.loadQRCardsListPay({
    responsesList: [{ cardsList: cards.map((one, at) => ({ ...one, accountNo: `50${at}` })) }],
  })
  // The selection is held as a `cardIndex`, not as a card number: `5` is the second card, hence
  // account 501.
  payee.selectedQRCardNumber = '5'
  expect(payee.payingCard).toBe('XXXX2680 (501)')
  expect(payee.payingCards.map(({ label }) => label)).toEqual([
    'XXXX2680 (500)',
    'XXXX2680 (501)',
    'XXXX1111',
  ])
})
