/*
 * Checks card payments through the adapters, from preview to submission, against the sample cards
 * of a newly opened bank. The clock stands still, because the samples' entries and statement day
 * are counted back from today. Amounts in the expectations are in paise where they are bigints,
 * and in rupees where they are text from a reply. Besides paying at once, the tests cover
 * refusals, scheduled payments, their changes and a company's approvals.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { scheduleChanges } from '../scheduleChanges/feature'
import { transfersOf } from '../transfers/transfers'
import { creditCardsOf, lastBillOf, owedOn } from './cards'
import { creditCards } from './feature'

// 11 March 2026 at 10:00. The statement, 9 days ago, is then of 2 March, and due 20 days later, on
// the 22nd.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 11, 10) }))
// Without this the stopped clock would stay in place after the test.
afterEach(() => void vi.useRealTimers())

/** Who owes 12,450.75, and has to pay 10,359.25 of it by the 22nd. */
function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const card = creditCardsOf(customer)[0]!
  // What a request holds unless a test says otherwise, so that each test names only the fields
  // that differ.
  const payment = {
    cardIndex: card.index,
    fromIndex: '0',
    currency: 'INR',
    amount: '2500.50',
    Mode: 'Txn@1234',
  }
  // The adapters for scheduled changes are needed as well, as one test edits a card payment after
  // it was scheduled.
  const ask = askAs(bank, customer, { ...creditCards.adapters, ...scheduleChanges.adapters }, payment)
  return { bank, customer, card, ask, from: customer.accounts[0]! }
}
const ONCE = { date: '12', month: '3', year: '2026', frequencyType: 'O' }

it('pays a card once: from the account, on both statements, and off its bill', () => {
  const { card, ask, from } = signedIn()
  const before = from.balance
  ask('CreditCardPaymentPreviewService')
  // The second submission has to get by without paying again: the balances below have moved by one
  // payment only.
  for (const _ of ['asked', 'asked again after a lost reply']) ask('CreditCardPaymentSubmitService')
  // 12,450.75 less 2,500.50 leaves 9,950.25 owed. The bill of 10,359.25 falls by the same amount,
  // to 7,858.75.
  expect([before - from.balance, owedOn(card), lastBillOf(card).open]).toEqual([250050n, 995025n, 785875n])
  expect(from.entries.at(-1)).toMatchObject({ amount: -250050n, remarks: 'Credit card payment to Everyday' })
  const [details, history] = ask('CreditCardOverviewService')
  expect(details).toMatchObject({
    totalOutstandingAmount: '9950.25',
    dueDate: '22-03-2026',
    paymentCredit: '2500.50',
  })
  // The new payment comes first, as the history starts with the latest. The nine empty objects
  // match any entry, but they fix the length at ten.
  expect(history?.ccTxnDetailsList).toMatchObject([
    { originalAmt: '2500.50 INR', txnTypeDescCode: 'CR' },
    ...Array(9).fill({}),
  ])

  // Pays exactly the rest of the bill. The 2,091.50 still owed was spent after the statement, so
  // there is no due date.
  ask('CreditCardPaymentPreviewService', { amount: '7858.75' })
  ask('CreditCardPaymentSubmitService')
  expect(ask('CreditCardDetailsService')).toMatchObject([{ totalOutstandingAmount: '2091.50', dueDate: '' }])
})

it.each<[keyof typeof creditCards.adapters, Fields, string]>([
  ['CreditCardPaymentPreviewService', { cardIndex: '9' }, 'card was not found'],
  ['CreditCardPaymentPreviewService', { fromIndex: '9' }, 'account was not found'],
  ['CreditCardPaymentPreviewService', { amount: '' }, 'an amount'],
  ['CreditCardPaymentPreviewService', { amount: '60000' }, 'not enough money'],
  ['CreditCardSchedulePreviewService', {}, 'valid date'],
  ['CreditCardSchedulePreviewService', { ...ONCE, date: '10' }, 'in the past'],
  ['CreditCardSchedulePreviewService', { ...ONCE, frequencyType: 'N', installments: '2' }, 'how often'],
  ['CreditCardHistoryService', { cardIndex: '9' }, 'card was not found'],
  ['CreditCardPaymentPreviewService', { cardIndex: '', cardNumber: 'XXXX9999' }, 'choose the card'],
  ['CreditCardPaymentPreviewService', { cardNumber: 'XXXX9999' }, 'choose the card'],
  [
    'CreditCardHistoryService',
    { fromDay: '2', fromMonth: '3', fromYear: '2026', toDay: '1', toMonth: '3', toYear: '2026' },
    'end before',
  ],
])('%s refuses %o', (name, fields, reason) => {
  // The signing in is inside the function, so every case starts with a bank of its own.
  expect(() => signedIn().ask(name, fields)).toThrow(reason)
})

it('pays on each day what was confirmed, also when less is outstanding', () => {
  const { bank, card, ask, from } = signedIn()
  // The account has a history already, so only entries after this count are from the schedule.
  const before = from.entries.length
  ask('CreditCardSchedulePreviewService', {
    ...ONCE,
    frequencyType: 'N',
    noOfDays: '2',
    installments: '3',
    amount: '8000',
  })
  ask('CreditCardScheduleSubmitService')
  // The clock jumps past all three days, which start on the 12th and are two days apart. One call
  // of `payWhatIsDue` then has to catch up on all of them.
  vi.setSystemTime(dayjs().add(10, 'day').toDate())
  transfersOf(bank).payWhatIsDue()
  expect(from.entries.slice(before).map(({ amount }) => amount)).toEqual([-800000n, -800000n, -800000n])
  // Three times 8,000 is 24,000, which is 11,549.25 more than the 12,450.75 owed. The card is then
  // in credit, and what is owed is below zero.
  expect(owedOn(card)).toBe(-1154925n)
  expect(ask('CreditCardDetailsService')).toMatchObject([
    { totalOutstandingAmount: '-11549.25', dueDate: '' },
  ])
})

it('changes a scheduled payment to another card', () => {
  const { bank, customer, ask } = signedIn()
  const [everyday, farm] = creditCardsOf(customer).map(({ index }) => index)
  ask('CreditCardSchedulePreviewService', ONCE)
  ask('CreditCardScheduleSubmitService')
  // Kept from before the change: the last expectation holds only if the edit alters this same
  // order instead of replacing it.
  const order = transfersOf(bank).scheduled.at(-1)!
  const [offer] = ask('ScheduledTransferEditInitService', { referenceID: order.reference })
  expect(offer?.selectedDetails).toMatchObject({ selectedToType: 'C', selectedToAccountIndex: everyday })
  ask('SelfFundsEditPreviewService', {
    ...ONCE,
    ...{ referenceID: order.reference, toType: 'C', txnType: 'PMT', toIndex: farm, amount: '100' },
  })
  ask('ScheduledTransferEditSubmitService')
  expect(order).toMatchObject({ amount: 10000n, to: { type: 'CC', name: 'Farm' } })
})

it('pays a company’s card when its approvers have agreed', () => {
  const { bank, card, ask } = signedIn('company')
  ask('CreditCardPaymentPreviewService')
  const choice = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  expect(ask('CreditCardPaymentSubmitService', choice)).toMatchObject([
    { ebResponseMsg: expect.stringContaining('anita.rao') },
  ])
  // Still the full 12,450.75: submitting only passes the payment on to the approvers.
  expect(owedOn(card)).toBe(1245075n)
  approveAll(bank)
  expect(owedOn(card)).toBe(995025n)
})
