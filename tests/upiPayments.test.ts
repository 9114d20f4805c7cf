/*
 * Pays by UPI through the pages, and ends each test with the bookings of the simulated bank, as
 * the pages alone can't show that money moved once and to the right payee. The usual path is the
 * form, the page that shows what will be paid, the password and then the code. Lost replies, extra
 * questions and altered replies are arranged just before the step that should meet them. The exact
 * lists of bookings hold only as long as no test sees what another has booked.
 */
import { expect, it } from 'vitest'
import workflow from '../public/navigation/UPI/templates/SendMoneyWorkflow.json'
import { enrolForUpi, paymentsOf } from '../simulator/bank/upi/upi'
import { useApp } from './app'
import { page } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  openInUpi,
  PASSWORD,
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

const FROM = 'nisha@dravelin - Household - 501005226801'
const ANYBODY = { 'Who is it?': 'Another UPI address' }

/** Confirms with the password, and gives the code on the page that follows. */
async function confirm(): Promise<void> {
  // Needs the page that shows the payment to be open, as this first submit is what brings up the
  // password.
  await submit()
  await authorise(PASSWORD)
  await authorise(CODE)
}

it('sends money to an address once, though the reply is lost', async () => {
  // Gives the payee an address at this bank, so that both sides of the payment can be checked in
  // the books at the end.
  enrolForUpi(app.bank, app.customer(), 'meera@dravelin')
  await app.signIn('everything')
  await openInUpi('Send money')
  // Two mistakes at once, a blank in place of the @ and a zero amount. Both are told before
  // anything is submitted.
  await fillIn({ ...ANYBODY, 'Pay to': 'meera dravelin', Amount: '0' })
  await sees('with one @')
  await sees('zero or too high')
  expect(await button('Continue').isDisabled()).toBe(true)
  await fillIn({ 'Pay to': 'meera@dravelin.', Amount: '1250.5', Note: 'Seeds & more' })
  await sees('short name of a bank')
  await fillIn({ 'Pay to': 'nobody@dravelin' })
  // From here the mistakes are met one at a time: the & in the note, then the account not chosen,
  // then an address that nobody has. Each correction lets the next submit get as far as the next
  // mistake.
  await submit()
  expect(await takeMessage()).toContain('only letters')
  await fillIn({ Note: 'Seeds' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Pay from': FROM })
  await submit()
  expect(await takeMessage()).toContain('Nobody can be reached')
  // Typed with a capital, but expected in small letters in the rows below.
  await fillIn({ 'Pay to': 'Meera@dravelin' })
  await submit()
  const rows = {
    "Payer's UPI address": 'nisha@dravelin',
    Payer: 'Nisha Varma',
    "Payee's UPI address": 'meera@dravelin',
    Payee: 'Meera Pillai',
    Amount: 'INR 1,250.50',
    Note: 'Seeds',
  }
  expect(await readRows()).toEqual({ Request: 'Send money', ...rows })
  await tap('Cancel')
  // The form comes back filled in, with 1250.5 now written as 1,250.50, and can be submitted again
  // as it stands.
  expect(await valueOf('Amount')).toBe('1,250.50')
  await submit()

  await seesHeading('Check and confirm')
  await submit()
  await authorise({ 'Transaction password': 'Wrong@123' })
  expect(await takeMessage()).toContain('not right')
  await authorise(PASSWORD)
  await authorise({ OTP: '12345' })
  expect(await takeMessage()).toContain('6 digits')
  // Set after the wrong password and the short code, right before the first code that is well
  // formed.
  app.bank.failNext('UPIPaymentSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  // The same payment is confirmed again after the lost reply. The books below must hold it once on
  // each side: -1250.50 for the payer and 1250.50 for the payee.
  await authorise(CODE)
  expect(await readResult()).toContain('You have paid INR 1,250.50 to Meera Pillai.')
  expect(await readRows()).toEqual(rows)
  expect(app.books('Household', 'everything').booked).toEqual(['-1250.50 UPI payment to Meera Pillai: Seeds'])
  expect(app.books('Household').booked).toEqual(['1250.50 UPI payment from Nisha Varma: Seeds'])

  await tap('New payment')
  await seesHeading('Send money')
  // A new payment starts empty but for the note. "Pay to" is counted, not read, because the field
  // isn't there until it is chosen who the payee is.
  const left = [await valueOf('Pay from'), await valueOf('Amount'), await valueOf('Note')]
  expect([...left, await field('Pay to').count()]).toEqual(['', '', 'UPI', 0])
  // The same payee, amount and note on purpose. Whatever keeps a lost reply from paying twice must
  // not swallow a payment that is wanted twice, so two bookings are expected.
  await fillIn({
    'Pay from': FROM,
    ...ANYBODY,
    'Pay to': 'meera@dravelin',
    Amount: '1250.50',
    Note: 'Seeds',
  })
  await submit()
  await seesHeading('Check and confirm')
  await confirm()
  await readResult()
  expect(app.books('Household').booked).toHaveLength(2)
})

it('tells who goes back after a lost result, by the page that shows the payment, that it is done', async () => {
  // A function, as the bookings are read at two points of the test and grow in between.
  const booked = () => app.books('Household', 'everything').booked
  // Called twice with the same entries, so that the second call repeats the very payment whose
  // result was lost.
  async function fill(): Promise<void> {
    await openInUpi('Send money')
    await fillIn({
      ...ANYBODY,
      'Pay to': 'ravi.kumar@kaverin',
      Amount: '85',
      Note: 'Seeds',
      'Pay from': FROM,
    })
    await submit()
  }
  await app.signIn('everything')
  await fill()
  await submit()
  await authorise(PASSWORD)
  app.bank.failNext('UPIPaymentSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  // The first Back is answered with a message about the missing result. The next one brings the
  // question to which the customer says Yes.
  await tap('Back')
  expect(await takeMessage()).toContain('The result of your last request never came')
  // Makes the first attempt to leave fail. The customer must still be on the page of the payment
  // afterwards and be able to leave by the same two taps.
  app.bank.failNext('RefreshAccountDetailsService', 'dropped')
  await tap('Back')
  await tap('Yes')
  await takeMessage()
  await seesHeading('Check and confirm')
  await tap('Back')
  await tap('Yes')
  await sees(/Last login/)

  await fill()
  // The message comes before anything is confirmed, and the books still hold the one payment of
  // 85.00.
  expect(await takeMessage()).toContain('You have done this already: You have paid INR 85.00')
  expect(booked()).toEqual(['-85.00 UPI payment to Ravi Kumar: Seeds'])
  // The message warns but doesn't forbid: whoever goes on and confirms has paid 85.00 twice.
  await submit()
  await seesHeading('Check and confirm')
  await confirm()
  await readResult()
  expect(booked()).toHaveLength(2)
})

it('pays whoever was chosen last: a payee from the list, or who has the address that was typed', async () => {
  await app.signIn('everything')
  await openInUpi('Send money')
  // "seed" is no complete address and stays behind when a payee is picked from the list. The next
  // submit must complain about the 80000 alone, not about the forgotten address.
  await fillIn({ 'Pay from': FROM, ...ANYBODY, 'Pay to': 'seed', Amount: '80000' })
  await fillIn({ 'Who is it?': 'One of my UPI payees', 'Pay to': 'Ravi - ravi.kumar@kaverin' })
  await submit()
  expect(await takeMessage()).toContain('not enough money')
  await fillIn({ Amount: '75' })
  await submit()
  expect(await readRows()).toMatchObject({ Payee: 'Ravi Kumar', Note: 'UPI' })
  await confirm()
  expect(await readResult()).toContain('to Ravi Kumar')

  await tap('New payment')
  await fillIn({ 'Who is it?': 'One of my UPI payees', 'Pay to': 'Ravi - ravi.kumar@kaverin' })
  await fillIn({ 'Pay from': FROM, Amount: '75' })
  await submit()
  await seesHeading('Check and confirm')
  await tap('Cancel')
  // Now the other way round: Ravi was picked and shown, then an address is typed. If the earlier
  // choice stuck, the 60 would go to him.
  await fillIn({ ...ANYBODY, 'Pay to': 'seedshop@malvera', Amount: '60' })
  // Not every bank repeats whom it would pay, and how much.
  app.editReplies(([record]) => ['payeeName', 'amount'].forEach(name => delete record?.[name]))
  await submit()
  const rows = await readRows()
  // The reply no longer holds the amount, so INR 60.00 can only come from what was entered. The
  // name can't be had from there, so its row is missing.
  expect(rows).toMatchObject({ "Payee's UPI address": 'seedshop@malvera', Amount: 'INR 60.00' })
  expect(rows).not.toHaveProperty('Payee')
  await confirm()
  await readResult()
  expect(app.books('Household', 'everything').booked).toEqual([
    '-75.00 UPI payment to Ravi Kumar: UPI',
    '-60.00 UPI payment to Palakkad Seed Shop: UPI',
  ])
})

it('pays whoever was entered last where the bank looks at a payment only when it is confirmed', async () => {
  // Moves the bank's look at the payment from the form to the confirmation. The first pattern ends
  // at the first }} right before a ], so the event must stand alone in its list, or a comma is
  // left over and the JSON breaks. The second event is copied from the untouched workflow to the
  // front of the confirmation page's list, which must not be empty because of the comma added
  // after it.
  const body = JSON.stringify(workflow)
    .replace(/{"eventName":"onSendMoneyContinueClick".*?}}(?=])/, '')
    .replace(
      '"SendMoneyConfirmationPage":[',
      found => `${found}${/{"eventName":"onSendMoneyAuthClick".*?}},/.exec(JSON.stringify(workflow))![0]}`,
    )
  await app.takePhone()
  // Must be in place before the app can ask for the workflow, or it would go by the unchanged one.
  await page.route('**/SendMoneyWorkflow.json', route => route.fulfill({ body }))
  await app.signIn('everything')
  await openInUpi('Send money')
  await fillIn({ 'Pay from': FROM, ...ANYBODY, 'Pay to': 'seedshop@malvera', Amount: '61' })
  await submit()
  await seesHeading('Check and confirm')
  await submit()
  // The dialog has a Cancel of its own, so the search is kept inside it. The tap after it is for
  // the one on the page.
  await page.locator('.confirmation-dialog').getByRole('button', { name: 'Cancel' }).click()
  await tap('Cancel')
  // The 61 for the seed shop got as far as the dialog and was given up. Only the 76 for Ravi may
  // be shown and booked.
  await fillIn({ 'Pay to': 'ravi.kumar@kaverin', Amount: '76' })
  await submit()
  const rows = { "Payee's UPI address": 'ravi.kumar@kaverin', Amount: 'INR 76.00' }
  expect(await readRows()).toMatchObject(rows)
  await confirm()
  await readResult()
  expect(app.books('Household', 'everything').booked).toEqual(['-76.00 UPI payment to Ravi Kumar: UPI'])
})

it('pays from the address and to the payee who were chosen of two with one name', async () => {
  await app.signIn('twins')
  await openInUpi('Send money')
  // Chosen first, then replaced. The two accounts have the same name, and their numbers differ in
  // one digit: 501009001477 and 501009101477.
  await fillIn({ 'Pay from': 'farid@dravelin - Savings - 501009001477' })
  await fillIn({
    'Pay from': 'farid.khan@dravelin - Savings - 501009101477',
    'Who is it?': 'One of my UPI payees',
    'Pay to': 'Shop - krishna.stores@malvera',
    Amount: '60',
  })
  await submit()
  expect(await readRows()).toMatchObject({
    "Payer's UPI address": 'farid.khan@dravelin',
    Payee: 'Krishna Stores',
  })
  await confirm()
  await readResult()
  // Asked for by number, since the name Savings would fit both accounts.
  expect(app.books('501009101477', 'twins').booked).toEqual(['-60.00 UPI payment to Krishna Stores: UPI'])
})

it.each([
  ['Send money', { ...ANYBODY, 'Pay from': FROM, 'Pay to': 'ravi.kumar@kaverin', Amount: '65' }],
  ['Older UPI payment', { 'From UPI address': FROM, Amount: '45' }],
])('pays by "%s" once, though the bank asks first who it is', async (way, payment) => {
  await app.signIn('everything')
  if (way === 'Send money') await openInUpi(way)
  else {
    await chooseInMenu(way)
    await tapRow('To another UPI address')
    await fillIn({ "Payee's UPI address": 'ravi.kumar@kaverin' })
    await submit()
  }
  await fillIn(payment)
  // Puts a question for a code before the payee is even shown. The first code below answers it;
  // the password and the second code belong to the payment itself.
  app.bank.challengeNext('UPIPaymentPreviewService', 'SMS_OTP')
  await submit()
  await authorise(CODE)
  // These pages show the payee and wait for a submit, while the older ones go straight on to the
  // password.
  if (way === 'Send money') {
    await sees('Ravi Kumar')
    await submit()
  }
  // From now on the bank doesn't name the payee, so the name on the last page has to be kept from
  // an earlier reply.
  app.editReplies(records => records.forEach(record => delete record.payeeName))
  await authorise(PASSWORD)
  await authorise(CODE)
  await readResult()
  expect(await readRows()).toMatchObject({ Payee: 'Ravi Kumar', Amount: `INR ${payment.Amount}.00` })
  expect(app.books('Household', 'everything').booked).toEqual([
    `-${payment.Amount}.00 UPI payment to Ravi Kumar: UPI`,
  ])
})

it('pays by the older pages, which ask for the address first', async () => {
  await app.signIn('everything')
  await chooseInMenu('Older UPI payment')
  await tapRow('To another UPI address')
  // The same name before the @ as the shop's, but at another bank, where nobody has it.
  await fillIn({ "Payee's UPI address": 'seedshop@sundel' })
  await submit()
  expect(await takeMessage()).toContain('Nobody can be reached')
  await fillIn({ "Payee's UPI address": 'seedshop@malvera' })
  await submit()
  expect(await readRows()).toMatchObject({ Payee: 'Palakkad Seed Shop' })
  await fillIn({ Amount: '40' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'From UPI address': FROM })
  await submit()
  await authorise(PASSWORD)
  await seesHeading('Check and confirm')
  // Goes back from the code to the payment. The password already given doesn't count any more:
  // confirm() gives it again, and the 40.00 must be booked once.
  await tap('Back')
  expect(await readRows()).toMatchObject({ Payer: 'Nisha Varma', Payee: 'Palakkad Seed Shop' })
  await confirm()
  expect(await readRows()).toMatchObject({ Payer: 'Nisha Varma', Amount: 'INR 40.00' })
  expect(app.books('Household', 'everything').booked).toEqual([
    '-40.00 UPI payment to Palakkad Seed Shop: UPI',
  ])
})

it('leaves the payment of a company to its approvers', async () => {
  enrolForUpi(app.bank, app.customer('company'), 'dairy@dravelin')
  // Counted before the payment is entered. The number must be the same after the code, as the
  // payment exists at the bank only once it is approved.
  const before = paymentsOf(app.bank).length
  await app.signIn('company')
  await openInUpi('Send money')
  await fillIn({ 'Pay from': 'dairy@dravelin - Operations - 502007754001', ...ANYBODY })
  await fillIn({ 'Pay to': 'ravi.kumar@kaverin', Amount: '900' })
  await submit()
  await seesHeading('Check and confirm')
  await submit()
  await authorise(PASSWORD, { 'Approval rule': 'One director', Director: 'anita.rao' })
  await authorise(CODE)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  expect(paymentsOf(app.bank)).toHaveLength(before)
  app.approveAll()
  expect(app.books('Operations', 'company').booked).toEqual(['-900.00 UPI payment to Ravi Kumar: UPI'])
})
