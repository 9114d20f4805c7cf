/*
 * Activates simulated phones, replaces lost or forgotten MPINs and changes known ones, and
 * compares the outcome with the bank's list of phones. The helpers at the top each cover one
 * stretch: saying who one is, proving it with a code and a card, setting the MPIN, signing in. The
 * tests join these stretches in the order the app asks for them, and break one with a wrong entry,
 * a lost reply or an edited workflow. Many end with a sign-in, because that shows that phone and
 * bank agree on the MPIN.
 */
import { expect, it } from 'vitest'
import activation from '../public/navigation/appActivation/templates/AppActivationWorkflow.json'
import { MPIN } from '../simulator/activations'
import { CARD_PIN, CVV } from '../simulator/bank/identity/cards'
import { devicesOf } from '../simulator/bank/identity/devices'
import { ifTold, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp, inViewModel } from './inside'
import { loseConnection, page, pressBackKey, regainConnection } from './phone'
import {
  button,
  cardNumber,
  CODE,
  fillIn,
  type Form,
  openInProfile,
  readResult,
  sees,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp('MPIN')

/**
 * Fills in the fields that are named and sends the form. Fields left out keep what they hold,
 * which the tests use to correct one entry at a time.
 */
async function send(form: Form): Promise<void> {
  await fillIn(form)
  await submit()
}

/** The card that the bank asks for when a phone is new, and the one for a forgotten MPIN. */
const cardOf = (userId: string, kind: 'debit' | 'credit'): Form => {
  // The number wraps the customer ID in six digits before and one after, so an ID needs nine
  // digits to make the sixteen that the form asks for.
  const { id, name } = app.customer(userId)
  return {
    ...cardNumber(`${kind === 'debit' ? 652100 : 455900}${id}0`),
    ...(kind === 'debit'
      ? { 'Name on the card': name, 'Card PIN': CARD_PIN }
      : { MM: '8', YYYY: '2031', CVV }),
  }
}

const newMpin = (mpin: string): Form => ({ 'New MPIN': mpin, 'MPIN again': mpin })

/**
 * Starts from the login page. The ID may be a user ID or, as one test shows, the customer ID.
 */
async function sayWho(id: string): Promise<void> {
  await tap('New user')
  await tapRow('I have a user ID')
  await send({ 'User ID': id })
}

/**
 * Opens the app afresh for the given kind of phone, and stops where the bank answers the user ID.
 */
async function beginActivation(userId: string, phone = 'android'): Promise<void> {
  await app.open(`?phone=${phone}`)
  await tap('I agree')
  await sayWho(userId)
}

async function forgetMpin(userId: string): Promise<void> {
  await tap('Forgot password?')
  await tapRow('New MPIN')
  await send({ 'User ID': userId })
}

async function tryToSignIn(id: string, mpin: string): Promise<void> {
  await fillIn({ 'User ID': id, MPIN: mpin })
  await tap('Log in')
}

/**
 * Ends when the customer's name is on screen, so a refused login fails here. The last argument
 * serves customers who type something other than their user ID.
 */
async function signIn(userId: string, mpin: string, id = userId): Promise<void> {
  await tap('I agree')
  await tryToSignIn(id, mpin)
  await sees(app.customer(userId).name)
}

const change = (from: string, to: string) =>
  send({ 'Current MPIN': from, 'New MPIN': to, 'New MPIN again': to })

/**
 * Reads the bank's list, not the phone's, in the order in which the bank keeps it.
 */
const phonesOf = (userId: string) => devicesOf(app.customer(userId)).map(({ deviceName }) => deviceName)

it('activates a phone, after mistakes and a lost connection, and changes its MPIN', async () => {
  await beginActivation('newphone')
  await sees('XXXXXX5014')
  await send({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  await send(CODE)
  // The later entry overrides one group of the card number with three digits, which leaves
  // fifteen.
  await send({ ...cardOf('newphone', 'debit'), 'Card number 2': '001' })
  expect(await takeMessage()).toContain('all 16 digits')
  await send(cardOf('newphone', 'debit'))

  await send({ ...newMpin('2580'), 'MPIN again': '2581', 'Name of this phone': 'Leela_s_phone' })
  expect(await takeMessage()).toContain('not the same')
  // Corrects the two MPIN fields. The name given to the phone above is still in the form.
  await fillIn(newMpin('2580'))
  // The phone cannot know whether the bank took the MPIN. It first advises a login, then says that
  // the result never came, and at last reaches the result when the form is sent again.
  app.bank.failNext('AppActivationSubmitService', 'replyLost')
  await submit()
  expect(await takeMessage()).toContain('Try to log in with the new')
  await submit()
  expect(await takeMessage()).toContain('The result of your last request never came')
  await submit()
  expect(await readResult()).toContain('activated')
  // One entry in spite of the repeated sending, so the bank has not registered the phone twice.
  expect(phonesOf('newphone')).toEqual(['Leela_s_phone'])
  await tap('OK')
  // The phone knows the customer ID only where the licence names it.
  await signIn('newphone', '2580', ifTold(app.customer('newphone').id) || 'newphone')

  await openInProfile('Change the MPIN')
  await send({ 'Current MPIN': '2580', 'New MPIN': '3691', 'New MPIN again': '3692' })
  expect(await takeMessage()).toContain('not the same')
  // The current MPIN counts among the last ones, so it cannot be chosen again.
  await change('2580', '2580')
  expect(await takeMessage()).toMatch(/among your last \d MPINs/)
  // A wrong current MPIN has to be told apart from a new one that is not acceptable.
  await change('1111', '3691')
  expect(await takeMessage()).toContain('check your current MPIN')
  await change('2580', '36')
  expect(await takeMessage()).toContain('at least 4')
  await fillIn({ 'Current MPIN': '2580', 'New MPIN': '3691', 'New MPIN again': '3691' })
  // The change has two sides. The phone has taken the new MPIN, but the bank has not heard of it,
  // so the form is sent again once the connection is back.
  await loseConnection()
  await submit()
  expect(await takeMessage()).toContain('connection')
  await sees('This phone has your new MPIN already')
  await regainConnection()
  await submit()
  expect(await readResult()).toContain('Your MPIN is changed')
  // An undefined property is left out of the JSON, so the search covers the model's other fields
  // and not the context it shares with the rest of the app.
  const typed = await inApp(({ root }) => JSON.stringify({ ...root.appActivation, context: undefined }))
  expect(typed).not.toMatch(/2580|3691|123456|4321/)
})

it('activates a phone in the place of another, with a code', async () => {
  await beginActivation('phones', 'ios')
  await seesHeading('Too many phones')
  // Agrees to give up another phone. That takes a code and a choice of phone before the usual
  // activation goes on with the card.
  await tap('Yes')
  await send(CODE)
  await send({ Old_phone: true })
  expect(await readResult()).toContain('Old_phone')
  await tap('OK')
  await send(cardOf('phones', 'debit'))
  await send({ ...newMpin('2580'), 'Name of this phone': 'New_phone' })
  expect(await readResult()).toContain('activated')
  // The phone given up is gone from the list, and the new one stands at its end.
  expect(phonesOf('phones')).toEqual(['Work_phone', 'Tablet', 'New_phone'])
  await tap('OK')
  await signIn('phones', '2580')
})

it('goes on where another phone is given up, also one without a name, and when the word on that is lost', async () => {
  const phones = devicesOf(app.customer('phones'))
  const others = ['', 'Work', 'Tablet'].map(deviceName => ({ deviceName, clientId: `P-${deviceName}` }))
  // Replaced in place, because the bank holds this same array. A new one would not reach it.
  phones.splice(0, phones.length, ...others)
  await beginActivation('phones', 'ios')
  await tap('Yes')
  await send(CODE)
  app.bank.failNext('DeactivateDeviceService', 'replyLost')
  // A phone with an empty name needs a label of its own, or it could not be chosen.
  await send({ 'Phone without a name': true })
  await takeMessage()
  // No second request is made here: after the message the app itself goes on to the result.
  expect(await readResult()).toContain('accepted')
  await tap('OK')
  // That the fields can be filled in shows that the activation has reached the card.
  await fillIn(cardOf('phones', 'debit'))
  expect(phonesOf('phones')).toEqual(['Work', 'Tablet'])
})

it('greets the customer for whom the phone was activated last', async () => {
  await app.open('?phone=android')
  await signIn('retail', MPIN)
  await signOut()
  // A second customer activates the phone on which the first has signed in before.
  await sayWho('phones')
  await send(CODE)
  await send(cardOf('phones', 'debit'))
  await send({ ...newMpin('2580'), 'Name of this phone': 'Shared' })
  await readResult()
  await tap('OK')
  // The MPIN alone is typed, so the login must already be set to the customer of the latest
  // activation, and must stay so after signing out.
  await fillIn({ MPIN: '2580' })
  await tap('Log in')
  await sees(app.customer('phones').name)
  await signOut()
  await sees(app.customer('phones').name)
})

it('is activated anew by who has changed their user ID elsewhere', async () => {
  const customer = app.customer('twins')
  await app.open('?phone=android')
  await signIn('twins', MPIN)
  await signOut()
  // Changed at the bank alone. The phone still remembers the old user ID, and both ways to log in
  // must fail: the old ID is unknown, and the new one has no activation here.
  customer.userId = 'twins.new'
  await fillIn({ MPIN })
  await tap('Log in')
  expect(await takeMessage()).toContain('not right')
  await tryToSignIn('twins.new', MPIN)
  expect(await takeMessage()).toContain('not activated for this user')

  await sayWho('twins.new')
  await send(CODE)
  // The customer is found under the new user ID from here on, but the card is the same, as it
  // follows from the customer ID.
  await send(cardOf('twins.new', 'debit'))
  await send({ ...newMpin('2580'), 'Name of this phone': 'Same_phone' })
  await readResult()
  await tap('OK')
  // Twice, so that the login after a sign-out is covered as well as the first one after the
  // activation.
  for (const _time of ['first', 'second']) {
    await fillIn({ MPIN: '2580' })
    await tap('Log in')
    await sees(customer.name)
    await signOut()
  }
})

it('leaves no phone that looks activated where a refusal leads to the page of the result', async () => {
  // Without the closing brace, so that whatever follows the page name in the workflow stays as it
  // is. The replacement changes the first match.
  const toResult = '"errorPage":{"pageName":"AppActivationSuccessfulPage"'
  const body = JSON.stringify(activation).replace(
    '"errorPage":{"pageName":"AppActivationSetMPINPage"',
    toResult,
  )
  await app.takePhone()
  await page.route('**/AppActivationWorkflow.json', route => route.fulfill({ body }))
  await beginActivation('newphone', 'ios')
  await send(CODE)
  await send(cardOf('newphone', 'debit'))
  app.bank.failNext('AppActivationSubmitService', 'businessError')
  await send({ ...newMpin('2580'), 'Name of this phone': 'Mine' })
  await takeMessage()
  // The page of the result opens although the bank has refused, so it has to tell of the refusal.
  expect(await readResult()).toContain('closed')
  const known = () =>
    inViewModel('appActivation', async model => (await model.askForUser('newphone'))?.status)
  // Asked of the model itself, and repeatedly, because the phone's record may be put right a
  // little after the page has appeared.
  await expect.poll(known).toBe(false)
})

it('gives a new MPIN for a forgotten one, also where a refused code leads back to the user ID', async () => {
  // Sends a refused code back to the first page, as a bank's own workflow may do. The customer
  // then says again who they are and gets another code.
  const workflow = editedWorkflow(activation, {
    onAppActivationOTPProceedClick: { errorPage: { pageName: 'RegisterCustomerIdPage' } },
  })
  await app.takePhone()
  await page.route('**/AppActivationWorkflow.json', route => route.fulfill({ json: workflow }))
  await app.open('?phone=android')
  await tap('I agree')
  await forgetMpin('retail')
  await seesHeading('New MPIN')
  await send({ OTP: '111111' })
  await takeMessage()
  await send({ 'User ID': 'retail' })
  await send(CODE)
  await send(cardOf('retail', 'credit'))
  await send(newMpin('2580'))
  expect(await readResult()).toContain('activated')
  // Still one phone under its old name: a new MPIN is set for the phone that is there, and adds
  // none.
  expect(phonesOf('retail')).toEqual(['My_phone'])
  await tap('OK')
  await signIn('retail', '2580')
})

it('warns who gives up a new MPIN of which the bank may not know, and names the way to another', async () => {
  await app.open('?phone=android')
  await signIn('everything', MPIN)
  await signOut()
  await forgetMpin('everything')
  await send(CODE)
  await send(cardOf('everything', 'credit'))
  // Unlike a refusal, this leaves open whether the bank has the new MPIN, so leaving the page
  // needs a question first.
  app.bank.failNext('AppActivationSubmitService', 'dropped')
  await send(newMpin('2580'))
  await takeMessage()
  expect(await button('Menu').count()).toBe(0)
  // The back key and the Cancel button both ask before they leave. No keeps the customer on the
  // page, Yes gives the MPIN up.
  await pressBackKey()
  await tap('No')
  await tap('Cancel')
  await tap('Yes')

  const way = /“New user” and then “I have a user ID”/
  await fillIn({ MPIN: '2580' })
  // Neither the login nor another forgotten MPIN can help now. Both must name the one way on, a
  // new activation, which the rest of the test follows.
  await tap('Log in')
  expect(await takeMessage()).toMatch(way)
  await forgetMpin('everything')
  expect(await takeMessage()).toMatch(way)
  // Two pages lie between here and the login, where sayWho begins.
  for (const _page of ['user ID', 'choice']) await tap('Back')
  await sayWho(app.customer('everything').id)
  await send(CODE)
  await send(cardOf('everything', 'debit'))
  await send({ ...newMpin('3691'), 'Name of this phone': 'My_phone' })
  await readResult()
  // The phone is activated anew under its old name, and the bank must not list it twice.
  expect(phonesOf('everything')).toEqual(['My_phone'])
  await tap('OK')
  await fillIn({ MPIN: '3691' })
  await tap('Log in')
  await sees('Nisha Varma')
})

it('has the bank confirm a new MPIN where the phone leaves that to it', async () => {
  await app.open('?phone=android&trouble=unconfirmed')
  await signIn('company', '1234')
  await openInProfile('Change the MPIN')
  app.bank.failNext('ChangeMpinSubmitService', 'businessError')
  // The old MPIN is given as the current one both times: after the bank's refusal it must still
  // count, or the second attempt would fail.
  await change('1234', '3691')
  expect(await takeMessage()).toContain('closed')
  await change('1234', '3691')
  expect(await readResult()).toContain('Your MPIN is changed')
})
