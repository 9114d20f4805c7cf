/*
 * Changes login, transaction and SMS passwords, both from the profile and where an expired one
 * blocks the way. After each change the tests go on to use the new secret, by a sign-in, a
 * fingerprint or a transfer, so a change that only looks done would fail. The customer object is
 * the bank's own record: tests set what has expired on it, and read the current password from it.
 * Some checks look into the app's view models, for secrets left behind can't be seen on a page.
 */
import { expect, it } from 'vitest'
import profile from '../public/navigation/myProfile/templates/MyProfileWorkflow.json'
import { choiceOf } from '../simulator/bank/channels/channels'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp } from './inside'
import { page, pressOnSheet } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  enterTransfer,
  field,
  fillIn,
  main,
  messageBox,
  PASSWORD,
  readPage,
  readResult,
  sees,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()

/**
 * The new password goes into both of its fields, so forms filled with this never fail because the
 * two differ.
 */
const change = (old: string, secret: string): Form => ({
  'Current password': old,
  'New password': secret,
  'New password again': secret,
})

const seesAccounts = () => main().locator('.account-face').first().waitFor()

/** Every text that the customer has typed into the app and that is still there. */
const typedSecrets = () =>
  inApp(({ root }) => {
    // Fields are found by a name that ends in password, in capitals or not, so one added later is
    // covered as well. The filter then drops empty values and whatever is no text, such as a
    // function.
    const own = Object.entries(root.myProfile).filter(([name]) => /password$/i.test(name))
    return [root.fields.corvaneUserPassword, ...own.map(([, value]) => value)].filter(
      value => value && typeof value === 'string',
    )
  })

it.each([
  ['', 'Monsoon@25'],
  ['/mobilefirst/?phone=ios', 'Harvest@25'],
])('renews an expired password on the way in, and signs in with the new one %s', async (address, secret) => {
  const customer = app.customer('expired')
  // From before the bank chose the signs of new ones.
  if (!address) customer.password = "My dog's & cat"
  const old = customer.password
  customer.expired = ['password']
  await app.signIn('expired', address)
  await seesHeading('Your password has expired')
  expect(await field('Current password').count()).toBe(1)
  // Going back gives the sign-in up altogether, and the next one has to begin from the start page.
  await tap('Back')
  await button('I agree').waitFor()

  await app.signIn('expired', address)
  // Two things are wrong here: the 0 added to the current password, and signs that a new one may
  // not have. The signs are refused first. The wrong current password comes up only when the new
  // one is in order.
  await fillIn(change(`${old}0`, 'My dog!s@12'))
  await sees('Please use only letters from A to Z')
  // A slow thumb still has the button under it when the fields say what is wrong.
  await button('Confirm').click({ delay: 250 })
  expect(await takeMessage()).toContain('Please use only letters from A to Z')
  expect(await field('New password').inputValue()).toBe('My dog!s@12')
  expect(await readPage()).not.toContain('Strength')
  await fillIn({ 'New password': secret, 'New password again': secret })
  await submit()
  expect(await takeMessage()).toContain('current login password is not right')
  expect(await field('New password').inputValue()).toBe(secret)
  await fillIn({ 'Current password': old })
  // The next three submits belong together. The first loses its reply, the second brings only the
  // warning that a result never came, and the third gets the result.
  app.bank.failNext('ExpiredPasswordChangeService', 'replyLost')
  await submit()
  expect(await takeMessage()).toContain('Try to log in with the new')
  await submit()
  expect(await takeMessage()).toContain('The result of your last request never came')
  await submit()
  expect(await readResult()).toContain('login password is changed')
  await tap('OK')
  await button('I agree').waitFor()
  // The bank has the new password, and nothing that was typed is left in the app.
  expect([customer.password, await typedSecrets()]).toEqual([secret, []])

  await tap('I agree')
  await fillIn({ 'User ID': 'expired', Password: secret })
  await tap('Log in')
  await seesAccounts()
})

it('changes the passwords in the profile, which count from then on', async () => {
  const customer = app.customer()
  await app.signIn()
  await chooseInMenu('My details and settings')
  await tapRow('Change the login password')
  // The old password as the new one is refused, because it counts among the last three.
  await fillIn(change(customer.password, customer.password))
  expect(await readPage()).not.toContain('Strength')
  await submit()
  expect(await takeMessage()).toContain('one of your last 3')
  await fillIn(change(customer.password, 'Monsoon@25'))
  await submit()
  expect(await readResult()).toContain('login password is changed')
  await tap('OK')

  // A bank may have words of its own for a field.
  await inApp(({ root }) => {
    const texts = { PH_EXTPASS: 'Current transaction password', PH_NEWPASS: '' }
    Object.assign(root.appLiterals.APP.MYPROFILE.TRANS_PASS, texts)
  })
  await tapRow('Change the transaction password')
  await fillIn({
    'Current transaction password': customer.transactionPassword,
    'New password': 'Harvest@25',
    'New password again': 'Harvest@25',
  })
  await submit()
  expect(await readResult()).toContain('transaction password is changed')
  await tap('OK')

  await tapRow('Set the SMS password')
  const reasons = () => main().getByRole('status').allInnerTexts()
  // Both reasons show at once: 258 has three digits, and it differs from 2508. With 2580 in the
  // first field the length is right, but the last two digits are still the other way round, so one
  // reason stays and the button with it.
  await fillIn({ 'New SMS password': '258', 'New SMS password again': '2508' })
  expect(await reasons()).toEqual([
    'An SMS password has 4 digits.',
    'The two SMS passwords are not the same. Please enter them again.',
  ])
  await fillIn({ 'New SMS password': '2580' })
  expect([await button('Continue').isDisabled(), (await reasons()).length]).toEqual([true, 1])
  await fillIn({ 'New SMS password again': '2580' })
  await submit()
  // PASSWORD still holds the old transaction password, which must be refused from the change on.
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('not right')
  await authorise({ 'Transaction password': 'Harvest@25' })
  expect(await readResult()).toContain('SMS password is changed')
  expect(choiceOf(customer).smsPassword).toBe('2580')
  await tap('OK')
  await seesHeading('My details and settings')

  await signOut()
  // The user ID isn't typed again after signing out, only the password. The old one fails first,
  // then the new one lets the customer in.
  await fillIn({ Password: 'Retail@123' })
  await tap('Log in')
  expect(await takeMessage()).toContain('not right')
  await fillIn({ Password: 'Monsoon@25' })
  await tap('Log in')
  await seesAccounts()
})

it('keeps a fingerprint sign-in working after a change', async () => {
  // Reads the customer's password when it is called, so the second call starts from what the first
  // one has set. The customer is declared further down, which works because both helpers are
  // called only after that.
  async function changePassword(secret: string): Promise<void> {
    await chooseInMenu('My details and settings')
    await tapRow('Change the login password')
    await fillIn(change(customer.password, secret))
    await submit()
    await readResult()
    await signOut()
  }
  async function signInByFinger(): Promise<void> {
    await page.locator('form button.extra').click()
    await pressOnSheet('touch')
  }
  const customer = app.customer()
  await app.signIn('retail', '?phone=ios')
  await messageBox().getByRole('button', { name: 'Yes' }).click()
  await pressOnSheet('touch')
  await fillIn(CODE)
  await submit()
  await readResult()
  await tap('OK')
  await changePassword('Mango@2025')

  // The bank has given the customer another user ID, and asks for it.
  customer.stepUp = 'PASSWORD_CHALLENGE'
  await signInByFinger()
  await fillIn({ 'User ID': 'meera.p', Password: customer.password })
  // The bank's record changes between the question and the answer. The new user ID is then the
  // right one, and without a further step asked for, the sign-in can end. The finger must go on
  // working under the new ID.
  Object.assign(customer, { userId: 'meera.p', stepUp: undefined })
  await submit()
  await seesAccounts()
  await changePassword('Guava@2025')
  await signInByFinger()
  await seesAccounts()
  customer.userId = 'retail'
})

it('asks for a transaction password that has expired meanwhile, and sends money with the new one', async () => {
  async function askForTransfer(): Promise<void> {
    await enterTransfer({
      'Transfer type': 'NEFT',
      From: 'Harvest - 501004475538',
      To: 'Amma - 30771204558',
      Amount: '75',
    })
    await tap('Continue')
  }
  const customer = app.customer()
  // This workflow leads to the sign-in page without a sign-out.
  const workflow = editedWorkflow(profile, { onOkButtonClick: { actionType: 'navigation' } })
  await app.takePhone()
  await page.route('**/MyProfileWorkflow.json', route => route.fulfill({ json: workflow }))
  await app.signIn()
  // Set only after the sign-in, so the customer gets in as usual and meets the expired password on
  // asking for a transfer.
  customer.expired = ['transactionPassword']
  await askForTransfer()
  await seesHeading('Your password has expired')
  await fillIn(change(customer.transactionPassword, 'Paddy@2025'))
  await submit()
  expect(await readResult()).toContain('transaction password is changed')
  await tap('OK')

  // The sign-in page must treat the customer as signed out: it offers no Log out and takes the
  // password anew.
  await fillIn({ Password: customer.password })
  expect(await button('Log out').count()).toBe(0)
  await tap('Log in')
  await seesAccounts()
  await askForTransfer()
  await authorise({ 'Transaction password': 'Paddy@2025' })
  expect(await readResult()).toContain('The money is sent')
  // One booking in all: the transfer that was broken off by the expired password has moved no
  // money.
  expect(app.books('Harvest').booked).toHaveLength(1)
})

it('shows the sample of an expired password', async () => {
  await app.signIn('everything')
  await chooseInMenu('Expired password')
  await tap('OK')
  await seesHeading('Your password has expired')
})
