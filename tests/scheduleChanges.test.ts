/*
 * Changes transfers that are already scheduled, through the app's own pages, and checks the
 * outcome on screen as well as in the simulated bank's records. Each journey signs in, opens the
 * list behind “Next:”, edits one transfer and authorises the change. Failures are queued right
 * before the step that is to meet them, so the order of those lines matters.
 */
import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import { payeesOf } from '../simulator/bank/payees/payees'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { ifTold, useApp } from './app'
import { inViewModel } from './inside'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  PASSWORD,
  readPage,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
// The first journey moves `Date` four days ahead. Without this, the ones after it would reckon
// their days from there.
afterEach(() => void vi.useRealTimers())

const inDays = (days: number) => dayjs().add(days, 'day').format('DD-MM-YYYY')

it('changes a scheduled transfer once, and nothing of it shows on the next', async () => {
  await app.signIn()
  const transfers = transfersOf(app.bank)
  // Taken before the edit: an equal count at the end shows that the change replaced the transfer
  // and added none.
  const before = transfers.scheduled.length
  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Amma')
  // Kept to compare with the next transfer that is opened, which must not show the values of this
  // one.
  const { Amount, Date } = await readRows()
  app.bank.failNext('ScheduledTransferEditInitService', 'dropped')
  await tap('Edit')
  await takeMessage()
  // An edit that couldn't begin must not leave the view model in edit mode. The second tap then
  // has to start from the stored amount.
  expect(await inViewModel('moveMoney', ({ schedule }) => schedule.editSchedule)).toBe(false)
  await tap('Edit')
  expect(await field('Amount').inputValue()).toBe('3,000.00')

  // With just the payee and the amount changed, the form is refused and From is marked, so the
  // account has to be chosen again below.
  await fillIn({ To: 'Harvest - 501004475538', Amount: '450.5' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  expect(await field('From').getAttribute('aria-invalid')).toBe('true')
  // Yesterday's date is wrong on purpose: it brings up the message about a later date, and then
  // the date alone is corrected.
  await fillIn({
    From: 'Shop - 502001183340',
    'How often': 'Every few days',
    'Days in between': '2',
    Date: inDays(-1),
    'Number of payments': '3',
    'Note (optional)': 'Seeds',
  })
  await submit()
  expect(await takeMessage()).toContain('later date')
  await fillIn({ Date: inDays(1) })
  // The preview gets lost once. The form must still hold the typed amount, now written as 450.50,
  // so that the same submit can be repeated.
  app.bank.failNext('SelfFundsEditPreviewService', 'dropped')
  await submit()
  await takeMessage()
  expect(await field('Amount').inputValue()).toBe('450.50')

  await submit()
  expect(await readRows()).toMatchObject({ From: 'Shop - 502001183340', 'Days in between': '2' })
  await tap('Back')
  expect(await field('Note (optional)').inputValue()).toBe('Seeds')
  await submit()
  // The bank receives this change but its answer is lost, so the app can't know the outcome.
  // Confirming again has to report the change as made, without a second transfer in the list.
  app.bank.failNext('ScheduledTransferEditSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  expect(await readResult()).toContain(ifTold('is changed'))
  await tap('OK')
  await tapRow('Next:')
  await sees('Harvest')
  expect(await readPage()).toMatch(/Harvest\s+501004475538\s+INR 450.50/)
  expect(transfers.scheduled).toHaveLength(before)

  await tapRow('Seed Merchant')
  // The next transfer has its own note, a single payment and no days in between: nothing typed for
  // the first one may remain in the shared form.
  expect(await readRows()).not.toMatchObject({ Amount, Date })
  await tap('Edit')
  expect(await field('Note (optional)').inputValue()).toBe(ifTold('Fertiliser'))
  expect(await field('Days in between').count()).toBe(0)
  await tap('Back')
  expect(await readRows()).toMatchObject({ Amount: 'INR 2,500.00', 'How often': 'Once' })

  // Payments every two days from tomorrow fall on days 1, 3 and 5. Four days ahead, two of the
  // three are due, hence two equal bookings. Only `Date` is replaced, so real timers go on
  // running.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(4, 'day').toDate() })
  transfers.payWhatIsDue()
  const payment = '450.50 Transfer from Shop: Seeds'
  expect(app.books('Harvest').booked).toEqual([payment, payment])
})

it('changes a single payment to a biller who is not registered', async () => {
  const payer = app.customer('sparse')
  // Wednesday of next week, between 4 and 10 days ahead whatever today is, so the payment is not
  // yet due.
  const first = dayjs().startOf('day').add(1, 'week').day(3).toDate()
  // Put straight into the bank's records, because this biller is not among the saved payees.
  // Amounts count hundredths: 30000n is 300.00, and the 350 typed later becomes 35000n.
  const order = transfersOf(app.bank).schedule(
    {
      payer,
      from: payer.accounts[0]!,
      to: { type: 'ABL', name: 'Village Cable', accountNumber: 'VC 1187' },
      amount: 30000n,
      remarks: '',
    },
    { first, frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule: 'NEXT' },
  )
  await app.signIn('sparse')
  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Village Cable')
  await tap('Edit')
  await fillIn({ Amount: '350' })
  // Gives a message to replies that ask for an authorisation and an empty one to the others. The
  // result page must not repeat the earlier message. The default `{}` covers a reply without
  // records.
  app.editReplies(([record = {}]) => void (record.message = record.auth ? 'Please check.' : ''))
  await submit()
  await authorise(CODE)
  expect(await readResult()).not.toContain('Please check')
  expect(order.amount).toBe(35000n)
})

it('pays the same payee as before when another has left the list meanwhile', async () => {
  await app.signIn()
  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Seed Merchant')
  await tap('Edit')
  // Removes the first payee while the form is open, so those behind it move up one place. A form
  // that remembered a position in the list would now pay somebody else.
  payeesOf(app.customer()).shift()
  await fillIn({ Amount: '2600' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  // Matching against a list of one also proves that just one transfer has the new amount.
  const changed = transfersOf(app.bank).scheduled.filter(({ amount }) => amount === 260000n)
  expect(changed).toMatchObject([{ to: { name: 'Seed Merchant', accountNumber: '77410023690' } }])
})
