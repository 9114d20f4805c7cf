/*
 * Follows photographed cheques from the camera to the booking, with replies of the bank lost on
 * the way, and with cameras that give nothing or don't exist. `openDeposits` reaches the list and
 * `photographNew` goes on to the form. A deposit stays pending and unbooked until `passNight`
 * moves its time back and the bank is asked again.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { depositsOf } from '../simulator/bank/chequeDeposits/deposits'
import { useApp } from './app'
import { page, photographCheque, pressOnSheet } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  declineFinger,
  field,
  fillIn,
  readPage,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** The newest deposit was made yesterday: the officer looks at it before the bank answers again. */
function passNight(): void {
  // Changes the newest deposit only, so it has to run once for a deposit, before the next one is
  // made.
  depositsOf(app.customer()).at(-1)!.at = dayjs().subtract(1, 'day').toDate()
}

/**
 * The list and the form have the same heading, so waiting for it does not tell the two apart.
 */
async function photographNew(front?: string): Promise<void> {
  await tap('New deposit')
  await photographCheque(front)
  await seesHeading('Deposit a cheque')
}

async function openDeposits(phone: string): Promise<void> {
  await app.signIn('retail', `?phone=${phone}`)
  if (phone === 'ios') await declineFinger()
  await chooseInMenu('Deposit a cheque')
  await seesHeading('Deposit a cheque')
}

it('deposits a photographed cheque once, whatever becomes of the replies', async () => {
  await openDeposits('android')
  app.bank.failNext('ChequeDepositInitService', 'replyLost')
  await tap('New deposit')
  await photographCheque()
  expect(await takeMessage()).toMatch(/went wrong|can't be reached/)
  await tap('New deposit')
  await seesHeading('Deposit a cheque')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Paid into': 'Harvest - 501004475538', Amount: '0' })
  await submit()
  expect(await takeMessage()).toContain('above zero')
  // 1250.5 becomes INR 1,250.50 for the check, and 1,250.50 in the field on the way back. That
  // text with its comma is then submitted again.
  await fillIn({ Amount: '1250.5' })
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Deposit a cheque',
    Amount: 'INR 1,250.50',
    Date: '11-03-2025',
    'Paid into': 'Harvest - 501004475538',
  })
  await tap('Back')
  await seesHeading('Deposit a cheque')
  expect(await field('Amount').inputValue()).toBe('1,250.50')
  await submit()

  await authorise({ OTP: '000000' })
  expect(await takeMessage()).toContain('not right')
  // Set after the wrong code has been answered, so that the loss meets the right one. Confirming
  // again gives CHQ310042 and the next deposit below gets CHQ310043: the repeat made no second
  // deposit.
  app.bank.failNext('ChequeDepositSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  expect(await takeMessage()).toMatch(/^Cheque Deposited Succesful\n.*reference number is CHQ310042/)
  expect(await readPage()).toMatch(/Harvest - 501004475538\s+11-03-2025\s+INR 1,250.50\s+Pending/)
  expect(app.books('Harvest').booked).toEqual([])

  passNight()
  // A different picture, since the bank refuses one that it has had before.
  await photographNew('green')
  expect(await field('Amount').inputValue()).toBe('')
  await fillIn({ Amount: '70' })
  await submit()
  app.bank.failNext('ChequeDepositSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await tap('Back')
  await tap('No')
  await seesHeading('Deposit a cheque')
  // The reply was lost, but the bank already holds this deposit and recognises the picture.
  await submit()
  expect(await takeMessage()).toContain('sent this picture before')
  await tap('Back')
  await seesHeading('Deposit a cheque')
  // No account was chosen for this one, so it went to Household, whose number is on the row.
  await tapRow('501004471926')
  expect(await readRows()).toMatchObject({ 'Reference number': 'CHQ310043', Amount: 'INR 70.00' })
  passNight()
  await tap('OK')
  await seesHeading('Deposit a cheque')
  expect(await readPage()).toMatch(/INR 70.00\s+Accepted[^]+INR 1,250.50\s+Accepted/)
  expect([app.books('Household').booked, app.books('Harvest').booked]).toEqual([
    ['70.00 Cheque deposit CHQ310043'],
    ['1250.50 Cheque deposit CHQ310042'],
  ])
})

it.each([
  ['cancel', 'was not photographed'],
  ['fail', 'could not be used'],
] as const)('says what the camera of an iPhone has come to: %s', async (what, message) => {
  await openDeposits('ios')
  await tap('New deposit')
  await pressOnSheet(what)
  expect(await takeMessage()).toContain(message)
  // A camera that gave nothing must not keep the next photograph from working.
  await photographNew()
  await page.locator('.cheque-image').waitFor()
})

it('says that a browser has no camera for cheques', async () => {
  await app.signIn()
  await chooseInMenu('Deposit a cheque')
  await tap('New deposit')
  expect(await takeMessage()).toContain('no camera')
})

it('deposits a cheque in the customer’s own currency where the bank names none', async () => {
  // Has to come before signing in, so that the form and the list both do without the bank's
  // currencies.
  app.editReplies(([first]) => void delete first?.currencyList)
  await openDeposits('android')
  await photographNew('orange')
  await fillIn({ Amount: '75' })
  await submit()
  expect(await readRows()).toMatchObject({ Amount: 'INR 75.00' })
  await authorise(CODE)
  expect(await takeMessage()).toContain('Deposited')
  passNight()
  await tapRow('501004471926')
  expect(await readRows()).toMatchObject({ Amount: 'INR 75.00' })
  expect(app.books('Household').booked).toEqual([expect.stringMatching(/^75.00 Cheque deposit/)])
})
