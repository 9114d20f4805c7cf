/*
 * Registers people of the simulated bank who have no sign-in yet, from the first page of the app
 * to the first look at their accounts. The helpers share one chosen person, whose details and
 * cards they take from the simulator, so a test has to open the enrolment before it sends a form
 * or a card. From there a test passes the form, one or more proofs, the ways to bank, the accounts
 * and the passwords. The first group has sign-in by password, the second by MPIN, where the
 * activation of the phone follows.
 */
import { describe, expect, it } from 'vitest'
import type { Customer } from '../simulator/bank/customers'
import { cardsOf, type Card } from '../simulator/bank/identity/cards'
import { detailsOf, findPerson } from '../simulator/bank/identity/people'
import { enrolmentOf } from '../simulator/bank/registration/feature'
import { requestsOf } from '../simulator/bank/registration/requests'
import { useApp } from './app'
import { memoryOf, untilFormatsAreRead } from './inside'
import { page, passTime } from './phone'
import {
  button,
  cardNumber,
  CODE,
  field,
  fillIn,
  readPage,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  type Form,
} from './words'

const LOGIN = { 'Login password': 'Monsoon@24', 'Login password again': 'Monsoon@24' }
/**
 * Two further fields for those who also want a transaction password; the other tests get by with
 * the login password.
 */
const BOTH = { ...LOGIN, 'Transaction password': 'Harvest@24', 'Transaction password again': 'Harvest@24' }

async function send(form: Form = {}): Promise<void> {
  await fillIn(form)
  await submit()
}

/** Takes no other way to bank than this app. */
async function takeApp(): Promise<void> {
  await seesHeading('Ways to bank')
  await submit()
}

/** The words of somebody who registers: one of the bank's people without a sign-in, by the customer id. */
function registeringIn(app: ReturnType<typeof useApp>) {
  // Set by openEnrolment and read by the other two, which fail on a missing person if they are
  // called before it.
  let who: Customer
  return {
    async openEnrolment(id: string, address = ''): Promise<void> {
      who = findPerson(app.bank, id)!
      await app.open(address)
      await tap('I agree')
      // The next pages check their fields by formats that the app loads, so going on earlier would
      // make the outcome a matter of timing.
      await untilFormatsAreRead()
      await tap('New user')
      await tapRow('Register with a form')
    },

    async sendForm(more: Form = {}): Promise<void> {
      // Fits names of exactly two words, split at the space.
      const [firstName, lastName] = who.name.split(' ')
      await seesHeading('About you')
      // The extra fields are spread last and so replace the right ones, as with the wrong date of
      // birth further down. The stored mobile number loses its first three characters, which the
      // form doesn't take.
      await send({
        'Customer ID': who.id,
        Title: 'MR.',
        'First name': firstName!,
        'Last name': lastName!,
        'Date of birth': '05-03-1990',
        'Mobile number': detailsOf(who).mobile.slice(3),
        'E-mail address': 'me@farm.example',
        ...more,
      })
    },

    async sendCard(kind: Card['kind']): Promise<void> {
      const { number, name, pin, expiryMonth, expiryYear, cvv } = cardsOf(who).find(one => one.kind === kind)!
      // A debit card is proved by name and PIN, a credit card by its expiry date and CVV.
      const others: Form =
        kind === 'DEBIT'
          ? { 'Name on the card': name, 'Card PIN': pin }
          : { MM: expiryMonth, YYYY: expiryYear, CVV: cvv }
      await send({ ...cardNumber(number), ...others })
    },
  }
}

describe('with a password', () => {
  const app = useApp()
  const { openEnrolment, sendForm, sendCard } = registeringIn(app)

  it('registers after mistakes and a lost reply, and shows the chosen account after signing in', async () => {
    await openEnrolment('100080117')
    await tapRow('Online')
    await submit()
    expect(await takeMessage()).toContain('customer ID or an account number')
    expect(await field('Last name').getAttribute('aria-invalid')).toBe('true')
    // The focus moves to the first field at fault a little after the message, hence the polling.
    await expect.poll(() => page.locator(':focus').getAttribute('id')).toContain('custmerId')
    await sendForm({ 'Date of birth': '06-03-1990' })
    expect(await takeMessage()).toContain('not what we have on file')
    await sendForm()

    await send({ OTP: '111111' })
    expect(await takeMessage()).toContain('OTP is not right')
    await tap('Send a new OTP')
    await page.getByText('A new OTP was sent').waitFor()
    // Another code can't be asked for right after one was sent.
    expect(await button('Send a new OTP').isDisabled()).toBe(true)
    await passTime(6000)
    await send(CODE)

    // Three digits in the first part of the number are too few. After the message the PIN has to
    // be typed again, but the fault stays marked at the number.
    await send({ 'Name on the card': 'Anil Kumar', 'Card number 1': '652', 'Card PIN': '432' })
    expect(await takeMessage()).toContain('all 16 digits')
    expect(await field('Card number 1').getAttribute('aria-invalid')).toBe('true')
    expect(await field('Card PIN').inputValue()).toBe('')
    await sendCard('DEBIT')
    await takeApp()

    // The account that is left out here ends in 1736, and must be absent after the sign-in below.
    await page.getByLabel('502008011736').uncheck()
    await submit()
    // Differs from the first transaction password by its last digit only.
    await send({ ...BOTH, 'Transaction password again': 'Harvest@25' })
    expect(await takeMessage()).toContain('two transaction passwords are not the same')
    app.bank.failNext('RegistrationPasswordService', 'businessError')
    await send(BOTH)
    expect(await takeMessage()).toContain('closed until tomorrow')
    expect(await readPage()).not.toContain('Strength')
    // The app can't know whether this attempt counted. The next submit therefore brings a message
    // first, and only the one after it reaches the result.
    app.bank.failNext('RegistrationPasswordService', 'replyLost')
    await send(BOTH)
    expect(await takeMessage()).toContain('Try to log in with the new')
    await submit()
    expect(await takeMessage()).toContain('The result of your last request never came')
    await submit()
    expect(await readResult()).toContain('You are registered')
    expect(await readRows()).toEqual({ 'User ID': 'anil.kumar' })
    // Nothing that was typed as a proof or a password may stay behind in these view models once
    // the registration is done.
    expect(await memoryOf('myProfile', 'register', 'appActivation')).not.toMatch(
      /Monsoon|Harvest|123456|6521|4321/,
    )

    expect(app.customer('anil.kumar')).toMatchObject({ transactionPassword: 'Harvest@24' })
    // The form was sent without a gender, so the M follows from the title.
    expect(detailsOf(app.customer('anil.kumar'))).toMatchObject({ title: 'MR.', gender: 'M' })
    await tap('OK')
    await app.signIn('anil.kumar')
    await sees('XXXX1702')
    expect(await readPage()).not.toContain('XXXX1736')
  })

  // The proofs are functions and not promises, so that each starts in the loop, when the page that
  // asks for it is there.
  it.each<[way: string, id: string, proofs: (() => Promise<void>)[]]>([
    ['a code and a credit card', '100080254', [() => send(CODE), () => sendCard('CREDIT')]],
    ['a debit card alone', '100080528', [() => sendCard('DEBIT')]],
    ['a credit card alone', '100080665', [() => sendCard('CREDIT')]],
  ])('takes %s for a proof', async (_way, id, proofs) => {
    await openEnrolment(id)
    await tapRow('Online')
    await sendForm()
    for (const prove of proofs) await prove()
    await takeApp()
    await tap('All of them')
    await send(LOGIN)
    expect(await readResult()).toContain('You are registered')
  })

  it('asks the branch, in the one way that the bank allows, for a woman whose title doesn’t tell', async () => {
    const enrolment = enrolmentOf(app.bank)
    // With one way prescribed, the form opens at once and there is no row to choose.
    enrolment.enrolmentMode = 'Offline'
    await openEnrolment('100080391')
    await seesHeading('About you')
    enrolment.enrolmentMode = ''
    // This title goes with either gender, so the form needs the answer, which the request keeps as
    // F.
    await sendForm({ Title: 'DR.', Gender: 'Female' })
    const result = await readResult()
    const [request] = requestsOf(app.bank)
    expect(result).toContain(request!.requestId)
    expect(request).toMatchObject({ customer: { name: 'Gopal Das' }, details: { title: 'DR.', gender: 'F' } })
  })

  it('tells who has internet banking to go on with the user ID', async () => {
    await openEnrolment('100064279')
    await tapRow('Online')
    await sendForm()
    expect(await takeMessage()).toContain('“I have a user ID”')
  })
})

describe('with an MPIN', () => {
  const app = useApp('MPIN')
  const { openEnrolment, sendForm } = registeringIn(app)

  it('goes on to the activation of the phone, and signs in with it', async () => {
    await openEnrolment('100080391', '?phone=ios')
    await tapRow('Online')
    await sendForm()
    await send(CODE)
    await takeApp()
    // The accounts are taken as they are proposed.
    await submit()
    await send(LOGIN)
    await sees('gopal.das')
    // Activation follows without a new sign-in; the MPIN set here is the one used at the end.
    await send({ 'New MPIN': '2580', 'MPIN again': '2580', 'Name of this phone': 'Mine' })
    expect(await readResult()).toContain('log in as gopal.das')
    await tap('OK')
    await tap('I agree')
    await fillIn({ 'User ID': 'gopal.das', MPIN: '2580' })
    await tap('Log in')
    await sees('Gopal Das')
  })
})
