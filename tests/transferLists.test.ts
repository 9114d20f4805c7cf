import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { ifTold, useApp } from './app'
import { inViewModel, raise } from './inside'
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
afterEach(() => void vi.useRealTimers())

const day = (ahead: number) => dayjs().add(ahead, 'day').format('DD-MM-YYYY')

async function openScheduled(userId?: string): Promise<void> {
  await app.signIn(userId)
  await chooseInMenu('Send money')
  await tapRow('Next:')
  await seesHeading('Scheduled transfers')
}

it('leaves out one payment only, where the bank has a control for it', async () => {
  await openScheduled('everything')
  await tapRow('Amma')
  const { Date: next } = await readRows()
  await inViewModel('moveMoney', ({ schedule }) => (schedule.isStopImmediate = true))
  await raise('onStopTransferClick')
  await sees('only the next repeating payment due on')
  const [confirming, event] = await inViewModel('moveMoney', ({ schedule }) => [
    schedule.getStopTransferAuthEvent(),
    schedule.getStopTransferYesEvent(),
  ])
  await raise(event!)
  expect(await readRows()).toMatchObject({ Date: next })
  expect(confirming).toBe('onBeneficiaryImmediateAuthClick')
  await authorise(PASSWORD)
  expect(await readResult()).toBe(`The payment of ${next} will not be made.`)
  await tap('OK')
  await tapRow('Next:')
  await tapRow('Amma')
  expect(await readRows()).toMatchObject({ Status: 'Scheduled', 'Number of payments': '11' })
})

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
  expect(await field('To Date').inputValue()).toBe('')
  await fillIn({ 'Paid to': 'Amma - 30771204558' })
  await tap('Clear')
  await fillIn({ 'From Date': day(-40) })
  app.bank.failNext('CompletedTransfersSearchService', 'dropped')
  await submit()
  await takeMessage()
  await submit()
  await seesHeading('Completed transfers')
  expect(await readList()).toEqual(['Amma', 'Joseph'])
  expect(await readPage()).toContain(ifTold(`from ${day(-40)} to ${day(0)}`))

  app.bank.failNext('MoveMoneyLandingService', 'dropped')
  await tap('Back')
  await takeMessage()
  expect(await readList()).toEqual(['Amma', 'Joseph'])
  await tap('Back')
  await main().locator('article', { hasText: 'Incomplete transfers' }).getByRole('button').click()
  await seesHeading('Incomplete transfers')
  await tapRow('Amma')
  expect(await readRows()).toMatchObject(ifTold({ Reason: expect.stringContaining('not enough money') }))
})

it('stops a scheduled transfer once, after a wrong password and a lost reply, and pays no more of it', async () => {
  await openScheduled()
  await tapRow('Amma')
  expect(await readRows()).toMatchObject({ 'How often': 'Every month', 'Number of payments': '12' })
  await tap('Stop this transfer')
  await sees('stop the scheduled repeating payment to Amma')
  await tap('No')
  await tap('Stop this transfer')
  await tap('Yes')
  await fillIn({ 'Note (optional)': 'She has moved in' })
  await authorise({ 'Transaction password': 'Wrong@123' })
  expect(await takeMessage()).toContain('not right')
  app.bank.failNext('ScheduledTransferStopSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  expect(await field('Note (optional)').inputValue()).toBe('She has moved in')
  await tap('Confirm')
  expect(await readResult()).toContain('is stopped')
  expect(await readRows()).toMatchObject({
    To: expect.stringContaining('Amma'),
    ...ifTold({ Status: 'Cancelled' }),
  })
  const stopped = transfersOf(app.bank).scheduled.filter(order => order.isStopped)
  expect(stopped).toMatchObject([{ to: { name: 'Amma' }, stopRemarks: 'She has moved in' }])
  await tap('OK')
  await seesHeading('Send money')

  await tapRow('Next:')
  await tapRow('Amma')
  expect(await readRows()).toMatchObject({ Status: 'Cancelled' })
  expect(await button('Stop this transfer').count()).toBe(0)
  await tap('Back')
  await tapRow('Home Power')
  expect(await readRows()).not.toHaveProperty('Number of payments')

  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(31, 'day').toDate() })
  transfersOf(app.bank).payWhatIsDue()
  const { booked } = app.books('Household')
  expect(booked).toContain('-690.00 Bill payment to Home Power')
  expect(booked.join()).not.toContain('Amma')
})
