/*
 * Drives the app through paying and scheduling bills, then compares what its pages say with what
 * the simulated bank has booked or put on its schedule. A test signs in, walks to a form, submits
 * it, confirms with a password or codes and reads the result; after that it looks into the bank
 * through `app`. Failures and edited workflows are set up before the step that meets them. Amounts
 * are typed in rupees, while the bank's schedule holds them as bigint in hundredths.
 */
import { describe, expect, it } from 'vitest'
import workflow from '../public/navigation/bills/templates/BillPaymentWorkflow.json'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { DAY, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  PASSWORD,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

it('pays a biller who is not registered, for the consumer whose codes are right', async () => {
  await app.signIn()
  await chooseInMenu('Send money on a date')
  await tapRow('Another biller')
  await fillIn({ 'Search billers': 'valley' })
  await tapRow('Valley Gas Service')
  await fillIn({ 'Customer ID': '4480012973', 'Dealer number': '117' })
  await tap('Continue')
  // Two different checks meet the area code: left out, it is one of the marked fields; typed as
  // 'P-12', it is named in the message because its form is wrong.
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Area code': 'P-12' })
  await tap('Continue')
  expect(await takeMessage()).toContain('Area code')
  await fillIn({ 'Area code': 'PKD12' })
  await tap('Continue')
  await fillIn({ Amount: '905', From: 'Shop - 502001183340', When: 'On a date', Date: DAY })
  await tap('Back')
  expect(await field('Dealer number').inputValue()).toBe('117')
  // Each form brings the accounts, and the bank may count them anew.
  app.customer().accounts.reverse()
  // The account is not chosen again after the list was turned round. The booking in the books of
  // Shop further down therefore proves that the choice follows the account and not its place in
  // the list.
  await tap('Continue')
  expect(await field('Date').inputValue()).toBe(DAY)
  // With 'Now' in place of a date the bill is paid at once, which is why it is looked for among
  // `payments` and not among `scheduled`.
  await fillIn({ When: 'Now' })
  await submit()
  const rows = {
    To: 'Valley Gas Service',
    'Customer ID': '4480012973',
    'Area code': 'PKD12',
    Amount: 'INR 905.00',
  }
  expect(await readRows()).toMatchObject(rows)
  await authorise(CODE)
  expect(await readResult()).toContain('The bill is paid')
  expect(await readRows()).toMatchObject(rows)
  expect(app.books('Shop').booked).toEqual(['-905.00 Bill payment to Valley Gas Service'])
  expect(transfersOf(app.bank).payments.at(-1)).toMatchObject({
    to: { type: 'ABL', accountNumber: '4480012973' },
  })
})

it('gives way to a new transfer where a workflow leads back to that from the codes', async () => {
  // Back on the form of an unregistered biller now calls a transfer service and opens the transfer
  // page, so one journey has to hand over to another.
  const json = editedWorkflow(workflow, {
    onAdhocBillerBackClick: {
      action: 'FundsTransferInitService',
      successPage: { pageName: 'MoveMoneyTransfersPayNowPage', subFeature: 'MoveMoney' },
    },
  })
  await app.takePhone()
  // The route stands before the sign-in, so the edited workflow is what the app gets whenever it
  // asks for the file.
  await page.route('**/BillPaymentWorkflow.json', route => route.fulfill({ json }))
  await app.signIn()
  await chooseInMenu('Send money on a date')
  await tapRow('Another biller')
  await tapRow('Valley Gas Service')
  await tap('Back')
  const ends = { From: 'Shop - 502001183340', To: 'Amma - 30771204558' }
  await fillIn({ 'Transfer type': 'NEFT', ...ends, Amount: '70', When: 'Now' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  // An exact list: the abandoned bill must leave no booking beside the transfer.
  expect(app.books('Shop').booked).toEqual(['-70.00 NEFT to Amma'])
})

it('schedules the bill of a biller on the older page', async () => {
  await app.signIn('everything')
  await chooseInMenu('Schedule a bill payment')
  await tapRow('Water')
  await fillIn({ Amount: '75', 'How often': 'Once', Date: DAY, 'On a holiday': 'Pay the day after' })
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The bill payment is scheduled for')
  // 75 rupees typed become 7500n.
  expect(transfersOf(app.bank).scheduled.at(-1)).toMatchObject({ to: { name: 'Water' }, amount: 7500n })
})

describe('the bill of a registered biller', () => {
  it('is paid once when its reply is lost, after what was wrong was put right', async () => {
    await app.signIn()
    await chooseInMenu('Send money on a date')
    await tapRow('Home Power')
    await fillIn({ From: 'Shop - 502001183340', Amount: '9500', 'Note (optional)': 'March' })
    await submit()
    expect(await takeMessage()).toContain('not enough money')
    // A refusal by the bank keeps the amount, now written out: '9500' reads '9,500.00'.
    expect(await field('Amount').inputValue()).toBe('9,500.00')
    await fillIn({ Amount: '1499.50' })
    await submit()
    expect(await readRows()).toMatchObject({ To: 'Home Power', Amount: 'INR 1,499.50' })

    app.bank.failNext('BillPaymentSubmitService', 'replyLost')
    await authorise(PASSWORD)
    await takeMessage()
    // The payment is confirmed a second time without typing the password again. The exact list of
    // bookings below shows that the repeat does not pay twice.
    await tap('Confirm')
    expect(await readResult()).toContain('The bill is paid')
    expect(app.books('Shop').booked).toEqual(['-1499.50 Bill payment to Home Power: March'])
    await tap('OK')
    await sees('Completed transfers')
  })

  it('is paid every month from its details on, and nothing before the day', async () => {
    await app.signIn()
    await chooseInMenu('Payees')
    await tapRow('Water')
    await tap('Pay a bill')
    await fillIn({ Amount: '310', When: 'On a date', 'How often': 'Every month', Date: DAY })
    await submit()
    // The first try lacks the number of payments and the rule for holidays, which are filled in
    // next.
    await takeMessage()
    await fillIn({ 'Number of payments': '6', 'On a holiday': 'Pay the day after' })
    await submit()
    await tap('Back')
    expect(await field('Number of payments').inputValue()).toBe('6')
    await submit()
    await authorise(PASSWORD)
    expect(await readResult()).toContain('The bill payment is scheduled from')
    // What was typed arrives as values: 310 rupees as 31000n, 'Every month' as 'M' and the text
    // '6' as a number.
    expect(transfersOf(app.bank).scheduled.at(-1)).toMatchObject({
      to: { type: 'BL', name: 'Water' },
      amount: 31000n,
      schedule: { frequency: 'M', payments: 6 },
    })
    await tap('OK')
    await sees('Payees')
  })
})
