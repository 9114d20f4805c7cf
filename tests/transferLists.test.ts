/*
 * Looks up completed, incomplete and scheduled transfers through the pages, and stops scheduled
 * ones while checking the simulated bank's own books. Failures are set with failNext just before
 * the step they should hit, and editReplies alters what the bank answers. The stopping tests then
 * move the clock forward and let the bank pay what is due, since the screens alone cannot prove
 * that no money went out.
 */
import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { read } from '../src/utils/connection/blanks'
import { ifTold, useApp } from './app'
import {
  authorise,
  button,
  chooseInMenu,
  field,
  fillIn,
  main,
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
// Some tests replace Date; left in place, the false clock would reach the next test.
afterEach(() => void vi.useRealTimers())

const day = (ahead: number) => dayjs().add(ahead, 'day').format('DD-MM-YYYY')

async function openScheduled(userId?: string): Promise<void> {
  await app.signIn(userId)
  await chooseInMenu('Send money')
  await tapRow('Next:')
  await seesHeading('Scheduled transfers')
}

it('finds past transfers by their days and accounts, and comes back to the list as it was', async () => {
  await app.signIn()
  await chooseInMenu('Send money')
  await tapRow('Joseph')
  await seesHeading('Completed transfers')
  expect(await readList()).toEqual(['Seed Merchant', 'Amma', 'Joseph'])
  await tapRow('Joseph')
  expect(await readRows()).toMatchObject({
    'From account': 'Household - 501004471926',
    ...ifTold({ Status: 'Completed' }),
  })

  await tap('Search')
  await fillIn({ 'From Date': day(-20), 'To Date': day(-40) })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  expect(await field('From Date').inputValue()).toBe(day(-20))
  await tap('Back')
  await seesHeading('Completed transfers')
  expect(await readList()).toHaveLength(3)

  await tap('Search')
  // The refused search was left with Back, so the form opens without the day that was entered
  // before.
  expect(await field('To Date').inputValue()).toBe('')
  await fillIn({ 'Paid to': 'Amma - 30771204558' })
  await tap('Clear')
  // Clear has dropped Amma, or Joseph would be missing from the result. The empty To Date counts
  // as today, so the period runs from day(-40) to day(0).
  await fillIn({ 'From Date': day(-40) })
  app.bank.failNext('CompletedTransfersSearchService', 'dropped')
  await submit()
  await takeMessage()
  await submit()
  await seesHeading('Completed transfers')
  expect(await readList()).toEqual(['Amma', 'Joseph'])
  expect(await readPage()).toContain(ifTold(`from ${day(-40)} to ${day(0)}`))

  // If the page behind cannot be loaded, the list stays with the result of the search, and a
  // second Back gets there.
  app.bank.failNext('MoveMoneyLandingService', 'dropped')
  await tap('Back')
  await takeMessage()
  expect(await readList()).toEqual(['Amma', 'Joseph'])
  await tap('Back')
  await main().locator('article', { hasText: 'Incomplete transfers' }).getByRole('button').click()
  await seesHeading('Incomplete transfers')
  await tapRow('Amma')
  expect(await readRows()).toMatchObject(ifTold({ Reason: expect.stringContaining('not enough money') }))

  await tap('Search')
  // A reply without the list must read as no transfers, not as an error.
  app.editReplies(records => void delete records[0]?.inCompleteTransferList)
  await submit()
  await sees('There are no transfers in this period')
})

it('finds what somebody was paid where the bank tells no more of them than their name', async () => {
  app.editReplies(([record = {}]) => {
    const choices = read([{ description: '' }], record.toAccount)
    // Only replies that have a toAccount are changed: each choice keeps its description alone, so
    // the search has nothing else to go by.
    record.toAccount &&= choices.map(({ description }) => ({ description }))
  })
  await app.signIn()
  await chooseInMenu('Send money')
  await tapRow('Joseph')
  await tap('Search')
  await fillIn({ 'Paid to': 'Amma - 30771204558' })
  await submit()
  await seesHeading('Completed transfers')
  expect(await readList()).toEqual(['Amma'])
})

it('stops a scheduled transfer once, after a wrong password and a lost reply, and pays no more of it', async () => {
  await openScheduled()
  await tapRow('Amma')
  expect(await readRows()).toMatchObject({ 'How often': 'Every month', 'Number of payments': '12' })
  await tap('Stop the whole transfer')
  await sees('stop the whole repeating transfer to Amma - 30771204558?')
  await sees('Nothing more will be sent')
  await tap('No')
  await tap('Stop the whole transfer')
  await tap('Yes')
  await fillIn({ 'Note (optional)': 'She has moved in' })
  await authorise({ 'Transaction password': 'Wrong@123' })
  expect(await takeMessage()).toContain('not right')
  app.bank.failNext('ScheduledTransferStopSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  expect(await field('Note (optional)').inputValue()).toBe('She has moved in')
  // The customer confirms again without filling in anything. The first attempt may have got
  // through, so the second must neither fail nor stop anything else: a single order is stopped,
  // and it carries the note.
  await tap('Confirm')
  expect(await readResult()).toContain('is stopped')
  expect(await readRows()).toMatchObject({
    To: expect.stringContaining('Amma'),
    ...ifTold({ Status: 'Cancelled' }),
  })
  const stopped = transfersOf(app.bank).scheduled.filter(order => order.isStopped)
  expect(stopped).toMatchObject([{ to: { name: 'Amma' }, stopRemarks: 'She has moved in' }])
  // Not every bank puts a record of its own in front of the home page's.
  app.editReplies(records => {
    const [first, second] = records
    // Joins the first two records into one, in which the second's members win: [closed, home,
    // rest] becomes [closed with home, rest].
    if (first?.message === 'The transfer is closed.') records.splice(0, 2, { ...first, ...second })
  })
  await tap('OK')
  await seesHeading('Send money')
  await sees('Joseph')

  await tapRow('Next:')
  await tapRow('Amma')
  expect(await readRows()).toMatchObject({ Status: 'Cancelled' })
  expect(await button('Stop the whole transfer').count()).toBe(0)
  await tap('Back')
  await tapRow('Home Power')
  // A transfer that does not repeat has no number of payments, and no next payment that could be
  // left out alone.
  expect(await readRows()).not.toHaveProperty('Number of payments')
  expect(await button('Stop only the next payment').count()).toBe(0)

  // Only Date is replaced, so real timers keep running for whatever waits on them. Within the 31
  // days Home Power falls due, and its entry shows that the bank did pay while Amma got nothing.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(31, 'day').toDate() })
  transfersOf(app.bank).payWhatIsDue()
  const { booked } = app.books('Household')
  expect(booked).toContain('-690.00 Bill payment to Home Power')
  expect(booked.join()).not.toContain('Amma')
})

it('leaves out the next payment of a repeating transfer, and the one after it, but no more', async () => {
  await openScheduled('everything')
  await tapRow('Amma')
  const { Date: next, 'Number of payments': payments } = await readRows()
  await tap('Stop only the next payment')
  await sees(`the next payment of the repeating transfer due on ${next} to Amma - 30771204558?`)
  await sees('All payments after it will be made')
  await tap('Yes')
  expect(await readRows()).toMatchObject({ Date: next })
  app.bank.failNext('ScheduledTransferStopSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  // Not to the page behind: it still shows the day that is left out by now.
  await tap('Back')
  await seesHeading('Send money')
  await tapRow('Next:')
  await tapRow('Amma')
  // The stop went through though its reply was lost, so one payment fewer is left, for example 11
  // instead of 12.
  expect(await readRows()).toMatchObject({
    Status: 'Scheduled',
    'Number of payments': String(Number(payments) - 1),
  })
  await tap('Stop only the next payment')
  await tap('Yes')
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('will not be made')
  expect(await readRows()).toMatchObject(ifTold({ 'Next payment': 'Cancelled' }))

  // Turns DD-MM-YYYY round for dayjs: '05-03-2024' becomes '2024-03-05'.
  const due = dayjs(next!.split('-').reverse().join('-'))
  const paid = () =>
    app.books('Household', 'everything').booked.filter(entry => entry.includes('Amma')).length
  const waitUntil = (day: dayjs.Dayjs) => {
    vi.useFakeTimers({ toFake: ['Date'], now: day.toDate() })
    transfersOf(app.bank).payWhatIsDue()
  }
  const before = paid()
  // If the first payment was due on 10 March, 13 April lies past both days left out, 10 March and
  // 10 April, so nothing is added. By 13 May the payment of 10 May has been made, and only that
  // one.
  waitUntil(due.add(1, 'month').add(3, 'day'))
  expect(paid()).toBe(before)
  waitUntil(due.add(2, 'month').add(3, 'day'))
  expect(paid()).toBe(before + 1)
})
