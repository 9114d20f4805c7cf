/*
 * Takes people without access to the app through registering, and through asking what became of a
 * request. `begin` leads from the opened app to one of the ways for new users, and `send` then
 * fills in and submits one page after another. Much of the checking is of refusals: a wrong entry
 * must bring a message and leave the page usable for the next attempt. The simulated bank is
 * prepared directly where a test needs a request that exists already.
 */
import { describe, expect, it } from 'vitest'
import registering from '../public/navigation/register/templates/RegisterWorkflow.json'
import { findPerson, register } from '../simulator/bank/identity/people'
import { requestsOf } from '../simulator/bank/registration/requests'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { memoryOf } from './inside'
import { page, passTime } from './phone'
import {
  button,
  cardNumber,
  CODE,
  fillIn,
  readResult,
  sees,
  seesHeading,
  submit,
  takeMessage,
  type Form,
  tap,
  tapRow,
} from './words'

const app = useApp()
/**
 * In milliseconds: 60 × 60 × 1000.
 */
const HOUR = 3_600_000

/** What Anil Kumar registers with. He has an account and no user ID. */
const ACCOUNT = { 'Account number': '5010 0801 1702', 'What you want to do': 'See accounts and send money' }
const CARD = cardNumber('6521001000801170', 'Debit card number')
/**
 * Kept apart from CARD, so that a test can correct the PIN alone after a refusal.
 */
const PIN = { 'Card PIN': '4321' }
/**
 * Both passwords with their repetitions. Spreading this and overriding one key gives a form with a
 * single mismatch.
 */
const PASSWORDS = {
  'New login password': 'Monsoon@24',
  'New login password again': 'Monsoon@24',
  'New transaction password': 'Harvest@24',
  'Transaction password again': 'Harvest@24',
}

async function begin(way: string): Promise<void> {
  await app.open()
  await tap('I agree')
  await tap('New user')
  await tapRow(way)
}

/**
 * Fields that are not named keep what they held, so a second call can correct just one. It does
 * not wait for the outcome, which the caller has to read.
 */
async function send(form: Form): Promise<void> {
  await fillIn(form)
  await submit()
}

it('registers with an account, a code and a card, after mistakes and a lost reply, and signs in', async () => {
  await begin('I have an account')
  // The later key replaces the number from ACCOUNT with one whose last digit is 3 instead of 2.
  // The right number is then sent with spaces in it.
  await send({ ...ACCOUNT, 'Account number': '501008011703' })
  expect(await takeMessage()).toContain('no account with this number')
  await send(ACCOUNT)

  await fillIn({ OTP: '11111' })
  // Five digits are too few to go on. Six wrong ones can be sent, and it is the reply that refuses
  // them.
  expect(await button('Continue').isDisabled()).toBe(true)
  await send({ OTP: '111111' })
  expect(await takeMessage()).toContain('OTP is not right')
  await send(CODE)

  await send({ ...CARD, 'Card PIN': '1234' })
  expect(await takeMessage()).toContain('card is not right')
  // Sends the PIN alone, so the card number must still be in the form after the refusal.
  await send(PIN)

  await sees('For sending money and paying')
  await fillIn({ ...PASSWORDS, 'Transaction password again': 'Harvest@25' })
  await sees('Strength: strong')
  await sees('transaction passwords are not the same')
  expect(await button('Confirm').isDisabled()).toBe(true)
  // The reply about the new passwords is lost. The next submit brings a reminder that the last
  // result never came, and the one after that gets the user ID.
  app.bank.failNext('NewUserPasswordsService', 'replyLost')
  await send(PASSWORDS)
  expect(await takeMessage()).toContain('Try to log in with the new')
  await submit()
  expect(await takeMessage()).toContain('The result of your last request never came')
  await submit()
  expect(await readResult()).toContain('Your user ID is anil.kumar')
  // Once registered, the app's memory must hold no piece of the passwords, the card number or the
  // PIN.
  expect(await memoryOf('myProfile', 'register')).not.toMatch(/Monsoon|Harvest|123456|6521|4321/)
  // The result stays on the page for an hour, so the user ID can still be read.
  await passTime(HOUR)
  expect(await readResult()).toContain('Your user ID is anil.kumar')

  await tap('Log in')
  await tap('I agree')
  await fillIn({ 'User ID': 'anil.kumar', Password: PASSWORDS['New login password'] })
  await tap('Log in')
  await sees('Anil Kumar')
})

it('asks who has internet banking for the password and a code, before the app is added', async () => {
  await begin('I have a user ID')
  await send({ 'User ID': 'nobody' })
  expect(await takeMessage()).toContain('don’t know this user ID')
  await send({ 'User ID': 'internet' })
  // The user ID is accepted, and the page that follows is sent with its password empty.
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await send({ Password: 'Internet@124' })
  expect(await takeMessage()).toContain('password is not right')
  await send({ Password: 'Internet@123' })
  await sees('Would you like to use the app too?')
  await tap('Yes')
  await send(CODE)
  await seesHeading('Ways to bank')
  await submit()
  expect(await readResult()).toContain('use this app now')
  // Signing in with this user ID shows that the bank has added the app.
  await app.signIn('internet')
})

it.each([
  ['retail', 'registered for the app already'],
  ['mill', 'Your branch registers you'],
])('sends %s back to the sign-in page', async (userId, reason) => {
  await begin('I have a user ID')
  await send({ 'User ID': userId })
  expect(await takeMessage()).toContain(reason)
  // The sign-in page is known by its 'I agree' button, the same one `begin` taps after opening the
  // app.
  await button('I agree').waitFor()
})

/**
 * Serves as the expected text and also decides, in the test below, whether the customer is
 * registered beforehand.
 */
const OPEN = 'is being looked at by your branch'

// Each row gives the proof for the test's name, the customer ID, the forms in the order of their
// pages, and the status expected at the end.
it.each<[proof: string, id: string, forms: Form[], status: string]>([
  ['a code', '100080391', [CODE], 'is done. Your user ID is gopal.das'],
  [
    'a debit card',
    '100080528',
    [{ 'Name on the card': 'Rekha Nair', ...cardNumber('6521001000805280'), ...PIN }],
    OPEN,
  ],
  [
    'a code and a credit card',
    '100080254',
    [CODE, { ...cardNumber('4559001000802540'), MM: '08', YYYY: '2031', CVV: '123' }],
    OPEN,
  ],
])('tells after %s what became of a request, and asks for no password', async (_proof, id, forms, status) => {
  const customer = findPerson(app.bank, id)!
  // Empties the bank's list in place and leaves this request as the sole one, so the bank goes on
  // using the same array.
  requestsOf(app.bank).splice(0, Infinity, { requestId: '7000001', customer, details: {} })
  if (status !== OPEN) register(app.bank, customer, 'Monsoon@24')

  await begin('Ask about my request')
  await send({ 'Request number': '7000001', 'Customer ID': id })
  expect(await takeMessage()).toContain('marked fields')
  // Puts a space after every four digits, as in '5010 0801 1702 ', so the number must be accepted
  // with spaces, even one at the end.
  await send({ 'Account number': customer.accounts[0]!.number.replace(/.{4}/g, '$& ') })
  for (const form of forms) await send(form)
  await sees(`Your request 7000001 ${status}`)
  await passTime(HOUR)
  await sees(`Your request 7000001 ${status}`)
})

it('asks for the status once more where a workflow knows of no enquiry at the card, nor a page for a lost one', async () => {
  // Leads the enquiry to the registration's card page, sends a proven card on to the choice of
  // channels, and takes away the page for a failed enquiry. The status must be reached in spite of
  // all three.
  const workflow = editedWorkflow(registering, {
    onEnquiryClick: { successPage: { pageName: 'RegisterDebitCardAuthPage' } },
    onOnlineDCAuthClick: { successPage: { pageName: 'RegisterChannelSelection' } },
    onEnquiryProceed: { errorPage: undefined },
  })
  await app.takePhone()
  await page.route('**/RegisterWorkflow.json', route => route.fulfill({ json: workflow }))

  const customer = findPerson(app.bank, '100080528')!
  requestsOf(app.bank).splice(0, Infinity, { requestId: '7000001', customer, details: {} })
  await begin('Ask about my request')
  const account = customer.accounts[0]!.number
  await send({ 'Request number': '7000001', 'Customer ID': customer.id, 'Account number': account })
  await fillIn({ 'Name on the card': 'Rekha Nair', ...cardNumber('6521001000805280'), ...PIN })
  // The request for the status gets no answer, and the page must offer to try again without asking
  // for the card once more.
  app.bank.failNext('EnquiryStatusService', 'dropped')
  await submit()
  await takeMessage()
  await tap('Try again')
  await sees(`Your request 7000001 ${OPEN}`)
})

describe('with an MPIN', () => {
  // Hides the outer `app` within this block, so the test runs with an MPIN.
  const app = useApp('MPIN')

  it('says that the phone can’t be prepared, and asks it again at the next tap', async () => {
    await app.open('?phone=ios&trouble=authenticator')
    await tap('I agree')
    await tap('New user')
    await tapRow('I have a user ID')
    await send({ 'User ID': 'company' })
    expect(await takeMessage()).toContain('could not be prepared')
    // Changes the address without loading the page again. The form stays as it was, and the next
    // submit asks a phone that no longer has the trouble.
    await page.evaluate(() => history.replaceState(null, '', '?phone=ios'))
    await submit()
    await sees('XXXXXX7754')
  })
})
