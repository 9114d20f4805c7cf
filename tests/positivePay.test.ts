/*
 * Registers big cheques through the form and follows them into the simulated bank: its registered
 * cheques, its requests and its books. The tests share one set of entries and override single
 * fields to provoke a refusal or to suit another account. They also check that the form survives a
 * lost connection and a declined log-out, and that a company's cheque waits for approval. The way
 * to the form through Services is split in two, so that it can be opened again without a new
 * sign-in.
 */
import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import { statusOf } from '../simulator/bank/cheques/cheques'
import { presentRegistered, registeredOf } from '../simulator/bank/positivePay/registered'
import { requestsOf } from '../simulator/bank/requests/requests'
import { namedIfTold, useApp } from './app'
import { loseConnection, regainConnection } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  fillIn,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()
// The first test moves the date and leaves it there. Restoring it here works even when that test
// fails halfway, so the next ones don't run four days ahead.
afterEach(() => void vi.useRealTimers())

const HARVEST = namedIfTold('XXXX5538', 'Harvest')
/**
 * Typed in a rough form on purpose: the bank's pages turn ab1 into AB1 and 62500.5 into 62,500.50,
 * and the registered number is 000003 instead of 3.
 */
const CHEQUE = {
  'Cheque number': '3',
  'Letters in front (optional)': 'ab1',
  'Cheque date': dayjs().format('DD-MM-YYYY'),
  Amount: '62500.5',
  Payee: 'Kairali Tractors',
}

async function openForm(userId?: string): Promise<void> {
  await app.signIn(userId)
  await tap('Services')
  await beginAgain()
}
/**
 * Expects the Services page to be open already.
 */
async function beginAgain(): Promise<void> {
  await tapRow('Tell us about a big cheque')
  await seesHeading('Tell us about a big cheque')
}

it('registers a cheque once, which the bank then pays as registered', async () => {
  await openForm()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await sees('Please enter the payee.')
  await fillIn({ Account: HARVEST })
  await sees('Signed by Meera Pillai')
  // One hundredth below the limit, so the hint appears and the button is blocked. An emptied
  // amount keeps the hint as well.
  await fillIn({ ...CHEQUE, Amount: '49999.99' })
  await sees('INR 50,000.00 or more')
  expect(await button('Continue').isDisabled()).toBe(true)
  await fillIn({ Amount: '' })
  await sees('INR 50,000.00 or more')
  // 91 days is the first age past the 90 that are allowed. The spread also puts a valid amount
  // back, so the date is the only wrong entry.
  await fillIn({ ...CHEQUE, 'Cheque date': dayjs().subtract(91, 'day').format('DD-MM-YYYY') })
  await submit()
  expect(await takeMessage()).toContain('90 days')
  // Today's date returns with the spread, which leaves the cheque number as the only reason to
  // refuse.
  await fillIn({ ...CHEQUE, 'Cheque number': '99' })
  await submit()
  expect(await takeMessage()).toContain('not from a cheque book')
  await fillIn({ 'Cheque number': '3' })
  await submit()
  // The confirmation shows the letters under a shorter label and in capitals, so they are taken
  // out and added again by hand. Amount stands after the spread because the later key wins.
  const { 'Letters in front (optional)': _letters, ...rows } = CHEQUE
  expect(await readRows()).toEqual({
    Request: 'Tell us about a big cheque',
    Account: HARVEST,
    'Signed by': 'Meera Pillai',
    ...rows,
    'Letters in front': 'AB1',
    Amount: 'INR 62,500.50',
  })

  await tap('Back')
  expect([await valueOf('Payee'), await valueOf('Amount')]).toEqual(['Kairali Tractors', '62,500.50'])
  await submit()
  await authorise({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  // The customer can't know whether the lost reply meant success, so the message asks to check.
  // Confirming again must not register a second cheque.
  app.bank.failNext('PositivePaySubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await authorise(CODE)
  expect(await readResult()).toContain('AB1 000003 is registered')
  const account = app.customer().accounts[1]!
  // Arrays are also compared by length here, so a duplicate would fail. The amount is in
  // hundredths: 62,500.50 becomes 6250050.
  expect(registeredOf(account)).toMatchObject([{ number: '000003', amount: 6250050n }])
  expect(requestsOf(app.customer()).at(-1)).toMatchObject({
    description: 'Big cheque AB1 000003',
  })

  await tap('OK')
  await tap('Services')
  await beginAgain()
  // The label is passed along as well, so that a failure names the field that was not empty.
  for (const label of ['Account', ...Object.keys(CHEQUE)]) expect(await valueOf(label), label).toBe('')

  // Only the date is replaced; timers stay real, so waiting for the page still works.
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(4, 'day').toDate() })
  presentRegistered(app.bank)
  // Presented twice on purpose: the books below must hold a single payment.
  presentRegistered(app.bank)
  expect(app.books('Harvest').booked).toEqual(['-62500.50 Cheque to Kairali Tractors'])
  expect(statusOf(account, '000003')).toBe('Paid')
})

it('keeps the form when the connection is lost while the issuer is looked up', async () => {
  await openForm()
  await fillIn(CHEQUE)
  // The line is cut after the other fields are filled and before the account is chosen, because
  // choosing the account starts the look-up.
  await loseConnection()
  await fillIn({ Account: HARVEST })
  await takeMessage()
  await regainConnection()
  await sees('You can go on without it')
  expect([await valueOf('Account'), await valueOf('Payee')]).toEqual(['501004475538', 'Kairali Tractors'])
  await fillIn({ 'Cheque number': '4' })
  await submit()
  // The signer's name, which could not be looked up before, is there on the confirmation after
  // all.
  expect(await readRows()).toMatchObject({ 'Signed by': 'Meera Pillai', 'Cheque number': '4' })
})

it('leaves a company’s cheque to its approvers', async () => {
  await openForm('company')
  await fillIn({ ...CHEQUE, Account: namedIfTold('XXXX4001', 'Operations'), 'Cheque number': '104523' })
  await submit()
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  const account = app.customer('company').accounts[0]!
  // Confirmed by the user but not yet approved, so the bank has nothing registered.
  expect(registeredOf(account)).toEqual([])
  app.approveAll()
  expect(registeredOf(account)).toHaveLength(1)
})

it('stays as it is while a bank asks on a page of its own whether to log out', async () => {
  await openForm('everything')
  await fillIn({ ...CHEQUE, Account: namedIfTold('XXXX6801', 'Household') })
  await sees('Signed by Nisha Varma')
  // The signer was awaited first, so the look-up is over before the question appears. Answering No
  // must bring back the same page with its entries.
  await chooseInMenu('Older log-out question')
  await tap('No')
  await sees('Signed by Nisha Varma')
  expect(await valueOf('Payee')).toBe('Kairali Tractors')
})
