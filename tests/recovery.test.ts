/*
 * Follows customers who lost a password or user ID, or whose phone is not bound yet, from the
 * login page until they are let in again. A recovery goes from the user ID to the code, then to
 * account and card, then to the new passwords, and `proceed` takes one such page at a time. The
 * tests compare three places: what the page says, what the simulated bank stored, and what the app
 * keeps in its view models and on the phone. Several of them lose a reply or reroute a workflow to
 * see that the app's memory stays right.
 */
import { expect, it } from 'vitest'
import activation from '../public/navigation/appActivation/templates/AppActivationWorkflow.json'
import profile from '../public/navigation/myProfile/templates/MyProfileWorkflow.json'
import { cardsOf } from '../simulator/bank/identity/cards'
import { boundPhonesOf } from '../simulator/bank/recovery/phones'
import { textsTo } from '../simulator/bank/recovery/userId'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp, inViewModel, memoryOf } from './inside'
import { page, pressBackKey } from './phone'
import {
  button,
  cardNumber,
  chooseInMenu,
  CODE,
  declineFinger,
  field,
  fillIn,
  readResult,
  sees,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
const CARD = 'Debit card number'

/**
 * Takes the first card of the customer from the bank and spreads its number over the numbered
 * fields of the form.
 */
const cardOf = (userId: string) => cardNumber(cardsOf(app.customer(userId))[0]!.number, CARD)

async function proceed(form: Record<string, string>): Promise<void> {
  await fillIn(form)
  await submit()
}

const LOGIN = { 'New login password': 'Monsoon@24', 'New login password again': 'Monsoon@24' }
const TRANSACTION = { 'New transaction password': 'Harvest@24', 'Transaction password again': 'Harvest@24' }

/**
 * Types into the login page that is already open, unlike `app.signIn`, which the tests use to
 * begin.
 */
async function signIn(userId: string, password: string): Promise<void> {
  await fillIn({ 'User ID': userId, Password: password })
  await tap('Log in')
}

it('gives two new passwords for a code and the debit card, and lets the customer in with them', async () => {
  await app.open()
  await tap('I agree')
  await tap('Forgot password?')
  await tapRow('Two new passwords')
  expect(await button('Continue').isDisabled()).toBe(true)
  await proceed({ 'User ID': 'company' })

  await sees('ends in 754')
  await proceed({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  await proceed(CODE)

  await proceed({ 'Account number': 'company', ...cardOf('company'), 'Card PIN': '9999' })
  expect(await takeMessage()).toContain('card is not right')
  // A refusal empties the PIN but keeps the card number, so the next try gives the PIN alone.
  expect([await field(`${CARD} 1`).inputValue(), await field('Card PIN').inputValue()]).toEqual(['6521', ''])
  await proceed({ 'Card PIN': '4321' })

  await fillIn(LOGIN)
  // The login password is complete, but this page asks for two passwords and stays closed until
  // the second is there as well.
  expect(await button('Continue').isDisabled()).toBe(true)
  // The bank has changed the passwords, but the app can't know it. The next submit tells of the
  // missing result, and the one after it brings the success.
  app.bank.failNext('RecoveryPasswordsService', 'replyLost')
  await proceed(TRANSACTION)
  expect(await takeMessage()).toContain('Try to log in with the new')
  await submit()
  expect(await takeMessage()).toContain('The result of your last request never came')
  await submit()
  expect(await readResult()).toContain('login password and your transaction password are changed')
  expect(app.customer('company').transactionPassword).toBe('Harvest@24')
  // Once the recovery is done, the view model may hold neither of the passwords, nor the card PIN,
  // nor 123456.
  expect(await memoryOf('myProfile', 'register')).not.toMatch(/@24|4321|123456/)

  await tap('Continue')
  await tap('I agree')
  await signIn('company', 'Monsoon@24')
  await sees('Green Valley Dairy')
})

it('knows the customer of the phone, whose finger then signs in with the new password', async () => {
  await app.signIn('retail', '?phone=ios')
  await declineFinger()
  await signOut()
  // The name is stored in capitals although the customer signed in as “retail”. The app must still
  // recognise the customer of the phone.
  await inViewModel('appActivation', model => model.setKeyChain('username', 'Corvane', 'RETAIL'))
  await tap('Forgot password?')
  await tapRow('New login password')
  // The ID is filled in and locked, since the phone already tells who it is.
  expect(await field('User ID').inputValue()).toBe('100042317')
  expect(await field('User ID').isDisabled()).toBe(true)
  await submit()
  await proceed(CODE)
  // The account number may be written with hyphens.
  await proceed({ 'Account number': '5010-0447-1926', ...cardOf('retail'), 'Card PIN': '4321' })
  await proceed(LOGIN)
  expect(await readResult()).toContain('login password is changed')
  const stored = () => inViewModel('appActivation', model => model.getKeyChain('MPIN'))
  // Polled, as the entry for the finger can be stored after the result is already on the page.
  await expect.poll(stored).toBeTruthy()
})

it('gives a linked customer a new password, and not the company whose profile they have chosen', async () => {
  // Empties name and customer ID in the replies that carry relationships, so the greeting below
  // falls back to the user ID.
  app.editReplies(([record]) => {
    if (record?.relationshipDetails) Object.assign(record, { customerName: null, Cust_Id: null })
  })
  await app.signIn('linked')
  await tapRow('Green Valley Dairy')
  await sees('Operations')
  await signOut()
  await seesHeading('Welcome linked')
  await tap('Forgot password?')
  await tapRow('New login password')
  // The company's profile was the last one chosen, but the password to be recovered is that of the
  // person who logs in.
  expect(await field('User ID').inputValue()).toBe('linked')
  await submit()
  await proceed(CODE)
  await proceed({ 'Account number': '501004990671', ...cardOf('linked'), 'Card PIN': '4321' })
  await proceed(LOGIN)
  expect(await readResult()).toContain('login password is changed')
  expect(app.customer('linked').password).toBe('Monsoon@24')
})

it('takes nobody for the customer of the phone who has typed another user ID', async () => {
  await app.signIn()
  await signOut()
  await tap('Log in')
  expect(await takeMessage()).toContain('marked fields')
  await signIn('bound', 'Bound@123')
  // This user has not bound the phone yet, so the right password is refused with a hint to the
  // button for it.
  expect(await takeMessage()).toContain('Device Bind')

  await tap('Forgot password?')
  await tapRow('New login password')
  // The ID typed at the login goes along into the recovery, and into the binding further below,
  // instead of that of the phone's customer.
  expect(await field('User ID').inputValue()).toBe('bound')
  for (const _page of ['user ID', 'choice']) await tap('Back')
  await tap('Device Bind')
  expect(await field('User ID').inputValue()).toBe('bound')
  await submit()
  await proceed(CODE)
  await tap('Continue')
  await fillIn({ Password: 'Bound@123' })
  await tap('Log in')
  await sees('Rahul Thomas')
  await signOut()
  // After another person has used the phone, the login page greets its own customer again.
  await sees('Meera Pillai')
})

it('binds a phone, whose id a wrong code leaves as it was', async () => {
  await app.open()
  await tap('I agree')
  await signIn('bound', 'Bound@123')
  expect(await takeMessage()).toContain('Device Bind')
  await tap('Device Bind')
  await seesHeading('Bind this phone')
  expect(await button('Back').count()).toBe(0)
  // The page has no button to go back, so the key of the phone is the way out, and it leads to the
  // start.
  await pressBackKey()
  await tap('I agree')
  await tap('Device Bind')
  await proceed({ 'User ID': 'bound' })

  // The id is held in the running app and in the storage of the browser. Reading both shows at
  // once if one changes without the other.
  const phoneId = () => inApp(({ root }) => [root.devId, localStorage.getItem('devId')])
  const before = await phoneId()
  await proceed({ OTP: '111111' })
  await takeMessage()
  // A wrong code must leave the old id in both places; if a new one were kept, a phone bound
  // before would no longer be known.
  expect(await phoneId()).toEqual(before)
  await proceed(CODE)
  expect(await readResult()).toContain('bound to your user ID')
  expect(await phoneId()).not.toEqual(before)

  await tap('Continue')
  await tap('I agree')
  await signIn('bound', 'Bound@123')
  await sees('Rahul Thomas')
  // On another phone the same user and password are refused, because the binding belongs to the
  // phone and not to the customer.
  await app.takePhone()
  await app.open()
  await tap('I agree')
  await signIn('bound', 'Bound@123')
  expect(await takeMessage()).toContain('not bound')
})

it('keeps the id of a phone also where a refusal leads to the page of the result', async () => {
  const workflow = JSON.stringify(activation)
  // Cuts the workflow at the event for the code. Just two pieces are kept, so the event must occur
  // once and begin with its name, or the text put together below would be incomplete.
  const [before, entry] = workflow.split('{"eventName":"onOTPClick"')
  // `replace` changes the first match alone, so the pages named after it stay as they are. A
  // refused code now leads to the page of the result.
  const toResult = entry!.replace('"errorPage":{"pageName":"ForgotPasswordAuthenticatePage"', match =>
    match.replace('Authenticate', 'Success'),
  )
  await app.takePhone()
  await page.route('**/AppActivationWorkflow.json', route =>
    route.fulfill({ body: `${before}{"eventName":"onOTPClick"${toResult}` }),
  )
  await app.open()
  await tap('I agree')
  await tap('Device Bind')
  await proceed({ 'User ID': 'bound' })
  const phoneId = () => inApp(({ root }) => [root.devId, localStorage.getItem('devId')])
  const old = await phoneId()
  await proceed({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  expect(await readResult()).toContain('not right')
  // Reaching the page of the result is no proof of success, so the id must not be exchanged there.
  expect(await phoneId()).toEqual(old)
})

it('sends a forgotten user ID to the phone that the bank knows', async () => {
  async function begin(): Promise<void> {
    await tap('I agree')
    await tap('Forgot password?')
    await tapRow('New login password')
    await tap('Forgot user ID?')
  }
  await app.open()
  await begin()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // The account number is wrong in its last digit, 7 for 6. The names stay in the form, and the
  // next try replaces the number.
  await proceed({ 'First name': 'Meera', 'Last name': 'Pillai', 'Account number': '501004471927' })
  expect(await takeMessage()).toContain('found no user ID')
  await proceed({
    'Account number': '501004471926',
    'Date of birth (optional)': '05-03-1990',
    'Country (optional)': 'India',
  })
  expect(await readResult()).toContain('ends in 317')
  // The account number must not stay in the view model once the answer is there.
  expect(await inViewModel('myProfile', ({ forgotUserID }) => forgotUserID.accountID)).toBe('')
  // The page shows just the end of the phone number; the user ID itself goes out in the text
  // message.
  expect(textsTo(app.customer()).at(-1)).toContain('retail')
  await tap('OK')

  // A bank may have no words for it.
  app.editReplies(([record]) => delete record?.message)
  await begin()
  await proceed({ 'First name': 'Meera', 'Last name': 'Pillai', 'Account number': '501004471926' })
  expect(await readResult()).toContain('accepted')
})

it('also recovers a password on the sample pages, which ask for the code by themselves', async () => {
  // Lets the close event lead to the page for the user ID, so that the test can go back from the
  // new password and walk the same path a second time.
  const workflow = editedWorkflow(profile, {
    onForgotLoginTransCloseClick: { successPage: { pageName: 'ForgotPasswordUserID' } },
  })
  await app.takePhone()
  await page.route('**/MyProfileWorkflow.json', route => route.fulfill({ json: workflow }))
  await app.signIn('everything')
  await chooseInMenu('Forgotten passwords')
  await tapRow('New login password')
  await proceed({ 'User ID': 'everything' })
  await proceed(CODE)
  await field('New login password').waitFor()
  await tap('Back')
  await proceed({ 'User ID': 'everything' })
  await proceed(CODE)
  await fillIn({ 'New login password again': 'Monsoon@24' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // The repeated password is emptied by the refusal, so both have to be typed again.
  expect(await field('New login password again').inputValue()).toBe('')
  await proceed(LOGIN)
  expect(await readResult()).toContain('is changed')
  expect(app.customer('everything').password).toBe('Monsoon@24')
  await tap('OK')
  await page.locator('.account-face').first().waitFor()
})

it('goes by its new id once the bank may have bound the phone, also when another try is refused', async () => {
  await app.open()
  await tap('I agree')
  await tap('Device Bind')
  await proceed({ 'User ID': 'bound' })
  // The bank has bound the new id, although the app gets no answer. From then on the old id would
  // be refused, so the wrong code that follows must not bring it back.
  app.bank.failNext('BindPhoneService', 'replyLost')
  await proceed(CODE)
  await takeMessage()
  await proceed({ OTP: '111111' })
  await takeMessage()
  await tap('Back')
  await pressBackKey()
  await tap('I agree')
  await signIn('bound', 'Bound@123')
  await sees('Rahul Thomas')
})

it('binds a phone to each customer who shares it, and goes on letting the others in', async () => {
  // This customer normally needs no binding. With it switched on, two customers depend on the same
  // phone.
  boundPhonesOf(app.customer('company')).areNeeded = true
  await app.open()
  // The second binding must not undo the first, which the login of the first customer afterwards
  // shows.
  for (const userId of ['bound', 'company']) {
    await tap('I agree')
    await tap('Device Bind')
    await proceed({ 'User ID': userId })
    await proceed(CODE)
    await readResult()
    await tap('Continue')
  }
  await tap('I agree')
  await signIn('bound', 'Bound@123')
  await sees('Rahul Thomas')
  await signOut()
  // A failed login of one customer comes in between, and it must not keep the other from getting
  // in.
  await fillIn({ Password: 'wrong' })
  await tap('Log in')
  await takeMessage()
  await signIn('company', app.customer('company').password)
  await sees('Green Valley Dairy')
})
