/*
 * Looks into credit cards and pays them, at once, on a date or in a series, and compares what is
 * owed in the simulated bank before and after. Some tests change the bank's replies or its
 * workflow, which has to happen before signing in so that the app doesn't see the usual ones.
 * Scheduled payments are made by moving the clock ahead and calling payWhatIsDue by hand.
 */
import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import workflow from '../public/navigation/creditCards/templates/CreditCardWorkflow.json'
import { creditCardsOf, owedOn } from '../simulator/bank/creditCards/cards'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { DAY, ifTold, useApp } from './app'
import { page, push } from './phone'
import {
  authorise,
  chooseInMenu,
  chooseTab,
  field,
  fillIn,
  PASSWORD,
  readList,
  readPage,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
// Gives the real clock back also when a test fails, or ends, while the date is still moved.
afterEach(() => void vi.useRealTimers())

/**
 * What is owed on the card at a position, as a bigint in paise: 0 is Everyday, where INR 12,450.75
 * is 1245075n, and 1 is Farm. Each call asks the bank anew.
 */
const owed = (at = 0) => owedOn(creditCardsOf(app.customer())[at]!)

it('finds what was bought with a card, and pays it once', async () => {
  await app.signIn()
  await chooseInMenu('Credit cards')
  await sees('12,450.75')
  await sees('look for earlier transactions')
  await tap('Search')
  await fillIn({ From: '05-03-2025', To: '04-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  // Without a first day the search is open at its start, and the heading names only the end.
  await fillIn({ From: '', To: '08-03-2025' })
  await submit()
  await seesHeading('Search results until 08-03-2025')
  await tap('Search')
  await fillIn({ From: '05-03-2025', To: '08-03-2025' })
  await submit()
  await seesHeading('Search results 05-03-2025 – 08-03-2025')
  expect(await readList()).toEqual(['Rail tickets'])
  expect(await readPage()).not.toContain('earlier')

  // The next card can't be loaded, so the page has to stay with Everyday; a second tap on Next
  // then gets to Farm.
  app.bank.failNext('CreditCardOverviewService', 'dropped')
  await tap('Next')
  await takeMessage()
  expect(await readPage()).toContain('Everyday')
  await chooseTab('Details')
  expect(await readRows()).toMatchObject({ 'Total outstanding': 'INR 12,450.75' })
  await tap('Next')
  await sees('Farm')
  await tap('More details')
  expect(await readRows()).toMatchObject({ 'Credit limit': 'INR 1,50,000.00' })

  await tap('Pay the card')
  expect(await field('Amount').inputValue()).toBe('21,875.00')
  await fillIn({ Amount: '' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Amount: '9100', From: 'Shop - 502001183340', 'Note (optional)': 'Pumps' })
  await submit()
  expect(await takeMessage()).toContain('not enough money')
  // The refused amount leaves the rest of the form alone, so the note is still there after the
  // account is changed and after coming back from the summary.
  await fillIn({ Amount: '1875', From: 'Household - 501004471926' })
  await submit()
  await readRows()
  await tap('Back')
  expect(await field('Note (optional)').inputValue()).toBe('Pumps')
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Farm - XXXX3178', Amount: 'INR 1,875.00', Note: 'Pumps' })
  // The payment is confirmed twice because the first reply is lost. Only one may count: 21,875.00
  // less 1,875.00 is 20,000.00, or 2000000n, and the account shows a single booking.
  app.bank.failNext('CreditCardPaymentSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await tap('Confirm')
  expect(await readResult()).toContain('Your credit card is paid')
  await tap('OK')
  await sees('20,000.00')
  expect([owed(0), owed(1)]).toEqual([1245075n, 2000000n])
  expect(app.books('Household').booked).toEqual(['-1875.00 Credit card payment to Farm: Pumps'])

  await chooseInMenu('Credit cards')
  await sees('Farm')
  // Leaving the page refreshes the accounts; if that fails, the customer stays with the card.
  app.bank.failNext('RefreshAccountDetailsService', 'httpError')
  await tap('Back')
  await takeMessage()
  await sees('Farm')
})

it('schedules a payment from a push message, and changes and stops it among the transfers', async () => {
  // At another bank the way back is a request.
  const [payment] = workflow.pageNavigation.flatMap(({ CreditCardLandingPage: events = [] }) =>
    events.filter(({ eventName }) => eventName === 'onCCPaymentClick'),
  )
  // Turns each event named onBackClick into a copy of the payment event that keeps this name. The
  // undefined errorPage is left out of the JSON. A replaced object isn't passed to the replacer
  // again, only its members are, so this doesn't go on forever.
  const body = JSON.stringify(workflow, (_, value) =>
    value?.eventName === 'onBackClick'
      ? { ...payment, eventName: 'onBackClick', errorPage: undefined }
      : value,
  )
  await app.takePhone()
  await page.route('**/CreditCardWorkflow.json', route => route.fulfill({ body }))
  await app.signIn('retail', '?phone=android')
  const before = owed()
  await chooseInMenu('Credit cards')
  await tap('Next')
  await sees('Farm')
  await tap('Pay the card')
  await fillIn({ Amount: '9' })
  await submit()
  await readRows()
  // The way back is a request now and fails here, so the push message arrives while a payment is
  // half done. Its card and amount have to take the place of the 9 typed for Farm.
  app.bank.failNext('CreditCardPaymentInitService', 'httpError')
  await tap('Back')
  await takeMessage()
  await push('arrives', {
    type: 1,
    userId: 'retail',
    message: 'Your card is due',
    eventName: 'payCreditCardNotification',
    cardDetails: { creditCardNumber: 'XXXX3170', ccAmount: '1200.00' },
  })
  await chooseInMenu('Notifications')
  await tapRow('Your card is due')
  await seesHeading('Pay the card')
  await sees('XXXX3170')
  expect(await field('Amount').inputValue()).toBe('1,200.00')
  // Payments every few days need the days in between, so the form is refused until they are given.
  await fillIn({ When: 'On a date', 'How often': 'Every few days' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  const schedule = { 'Days in between': '7', Date: DAY, 'Number of payments': '3' }
  await fillIn({ ...schedule, 'On a holiday': 'Pay the day after' })
  await submit()
  expect(await readRows()).toMatchObject({ Date: DAY, 'Days in between': '7', 'Number of payments': '3' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('is scheduled')

  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Everyday')
  await tap('Edit')
  await fillIn({ Amount: '700' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Everyday - XXXX3170', Amount: 'INR 700.00' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain(ifTold('is changed'))

  const transfers = transfersOf(app.bank)
  // Only Date is moved, so the timers that the test waits with go on running. The clock stands on
  // the Thursday of next week, when one payment of the series has fallen due.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(1, 'week').day(4).toDate() })
  transfers.payWhatIsDue()
  // 70000n is INR 700.00, the changed amount and not the 1,200.00 first scheduled.
  expect(before - owed()).toBe(70000n)
  vi.useRealTimers()
  await tap('OK')
  await tapRow('Next:')
  await tapRow('Everyday')
  await tap('Stop the whole transfer')
  await tap('Yes')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('is stopped')
  // Counted from the real date, as the clock was given back above. Three payments seven days apart
  // would all be due within two months, so an unchanged difference shows that the series is
  // stopped.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(2, 'month').toDate() })
  transfers.payWhatIsDue()
  expect(before - owed()).toBe(70000n)
})

it('pays the one of two cards that are masked alike, also while its transactions can’t be had', async () => {
  app.editReplies(records => {
    // Only the reply that carries transactions is spoilt; the others pass as they are, so the card
    // can still be paid.
    if (records[1]?.ccTxnDetailsList) records[1] = { errorMessage: 'Try again later.' }
  })
  await app.signIn('twins')
  const [first, second] = creditCardsOf(app.customer('twins')).map(card => owedOn(card))
  await chooseInMenu('Credit cards')
  expect(await takeMessage()).toContain('Try again later')
  await sees('could not be loaded')
  await tap('Next')
  await takeMessage()
  await sees('Farm')
  await tap('Pay the card')
  await fillIn({ Amount: '75' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Farm - XXXX0160' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Your credit card is paid')
  const owedNow = creditCardsOf(app.customer('twins')).map(card => owedOn(card))
  // Told apart by position, since the masked numbers are the same: the first card is unchanged and
  // the second owes 75.00 less.
  expect(owedNow).toEqual([first, second! - 7500n])
})

it('pays the card that the bank shows to a customer who was given no list of cards', async () => {
  app.editReplies(records => {
    // The list is taken out of every record of every reply, so the app has only the card on the
    // page to go by.
    for (const record of records) delete record.ccList
  })
  await app.signIn()
  const before = owed()
  await chooseInMenu('Credit cards')
  await chooseTab('Details')
  await tap('Pay the card')
  await fillIn({ Amount: '75' })
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Your credit card is paid')
  expect(before - owed()).toBe(7500n)
})

it('pays a card on a date at a bank that has no rules for holidays, and puts the proof beside the payment', async () => {
  app.editReplies(records => {
    const [first] = records
    delete first?.holidayList
    if (!first?.auth) return
    records.push({ authentication: first.auth })
    // Moves the proof into a record of its own: [{ auth: 'x' }] becomes [{ auth: '', errorMessage:
    // '' }, { authentication: 'x' }]. Replies without a proof were left alone above.
    Object.assign(first, { auth: '', errorMessage: '' })
  })
  await app.signIn()
  await chooseInMenu('Credit cards')
  await tap('Pay the card')
  await fillIn({ Amount: '75', When: 'On a date', 'How often': 'Once', Date: DAY })
  await submit()
  expect(await readRows()).toMatchObject({ Date: DAY })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('is scheduled')
  const before = owed()
  // A month ahead the single payment is due, and as it is made once, 7500n is all that may be
  // gone.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(1, 'month').toDate() })
  transfersOf(app.bank).payWhatIsDue()
  expect(before - owed()).toBe(7500n)
})

it('tells who has no credit card so', async () => {
  await app.signIn('saver')
  await chooseInMenu('Credit cards')
  expect(await takeMessage()).toContain('You have no credit card')
  await sees('Devika Nair')
})
