/*
 * Drives sign-in by finger on a simulated iOS phone, first for customers with a password and then
 * for those with an MPIN. A typical test signs in, accepts or declines the offer, signs out and
 * lets the finger sign in again. In between it changes something behind the app's back: the bank's
 * record of the customer, a lost reply or a phone that fails. The order matters, since the offer
 * has to be answered before the profile can be opened, and a result has to be closed before the
 * sign-out.
 */
import { describe, expect, it } from 'vitest'
import { MPIN } from '../simulator/activations'
import { choiceOf } from '../simulator/bank/channels/channels'
import { devicesOf } from '../simulator/bank/identity/devices'
import type { Trouble } from '../simulator/phone/troubles'
import { useApp } from './app'
import { inApp } from './inside'
import { holdBack, page, pressBackKey, pressOnSheet, watchLog } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  declineFinger,
  field,
  fillIn,
  messageBox,
  openInProfile,
  PASSWORD,
  readList,
  readResult,
  readRows,
  sees,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  tap,
} from './words'

const GREETING = 'Meera Pillai'
const ICON = 'Touch the icon to log in with your fingerprint'
const SWITCH = 'Log in with your fingerprint on this phone'

/** What goes wrong on the phone from now on. */
const haveTrouble = (trouble?: Trouble) =>
  page.evaluate(
    what => history.replaceState(null, '', `?phone=ios${what ? `&trouble=${what}` : ''}`),
    trouble,
  )

/** Sets up sign-in by finger, as the app offers it. */
async function setUpFinger(): Promise<void> {
  // Needs the offer on the screen. The touch comes before the code, and the set-up counts only
  // once the code is submitted.
  await tap('Yes')
  await pressOnSheet('touch')
  await fillIn(CODE)
  await submit()
}

async function signInByFinger(): Promise<void> {
  await tap(ICON)
  await pressOnSheet('touch')
}

describe('with a password', () => {
  const app = useApp()

  it('a finger signs in from now on, also after a restart, until the customer switches it off', async () => {
    await app.takePhone()
    const traces = watchLog()
    await app.signIn('retail', '?phone=ios')
    await setUpFinger()
    expect(await readResult()).toContain('log in with your fingerprint')
    await tap('OK')
    await sees(GREETING)
    await signOut()
    await signInByFinger()
    await sees(GREETING)

    // After the restart the icon is tapped while shared code is still held back. The tap has to be
    // kept until the release and then lead to the sheet.
    const release = await holdBack('**/common.feature-*')
    await page.reload()
    await tap(ICON)
    release()
    await pressOnSheet('touch')
    await sees(GREETING)
    // Adds what the phone stores to what was logged, so that one check covers both: the password
    // may stand in neither.
    traces.push(await page.evaluate(() => JSON.stringify(localStorage)))
    expect(traces.join()).not.toContain('Retail@123')

    await signOut()
    // The password changes at the bank, so the finger unlocks an outdated one. Its refusal must
    // leave the field empty rather than filled with it.
    app.customer().password = 'Monsoon@25'
    await signInByFinger()
    expect(await takeMessage()).toContain('not right')
    expect(await field('Password').inputValue()).toBe('')
    await page.reload()
    await fillIn({ Password: 'Monsoon@25' })
    await tap('Log in')
    await sees(GREETING)
    await signOut()
    // No new set-up came before this: signing in once with the new password was enough for the
    // finger to unlock that one.
    await signInByFinger()
    await sees(GREETING)

    await openInProfile('Fingerprint login')
    await field(SWITCH).click()
    await signOut()
    await field('Password').waitFor()
    await page.reload()
    await field('Password').waitFor()
    expect(await button(ICON).count()).toBe(0)
  })

  it('the phone greets whom its finger lets in, also where it has greeted somebody else before', async () => {
    const { password } = app.customer()
    await app.signIn('retail', '?phone=ios')
    await declineFinger()
    await signOut()
    // Typed while the phone still greets the first customer, so the password goes with the wrong
    // user ID. After the refusal a user ID can be entered.
    await fillIn({ Password: 'Company@123' })
    await tap('Log in')
    await takeMessage()
    await fillIn({ 'User ID': 'company', Password: 'Company@123' })
    await tap('Log in')
    await openInProfile('Fingerprint login')
    await field(SWITCH).click()
    await setUpFinger()
    await readResult()
    await tap('OK')
    await signOut()
    await sees('Green Valley Dairy')
    await tap('Log in with your password')
    await fillIn({ Password: password })
    await tap('Log in')
    await takeMessage()
    await fillIn({ 'User ID': 'retail', Password: password })
    await tap('Log in')
    await sees(GREETING)
    await signOut()
    // The retail customer was the last to sign in, but the finger belongs to the company, so the
    // phone goes on greeting the company.
    await sees('Green Valley Dairy')
    await signInByFinger()
    await openInProfile('Fingerprint login')
    // Switching off and on brings up the offer again, hence the full set-up that follows.
    for (const _time of ['off', 'on again']) await field(SWITCH).click()
    await setUpFinger()
    await readResult()
    await tap('OK')
    await signOut()
    await signInByFinger()
    await sees('Green Valley Dairy')
  })

  it('a phone that fails gets one message, and its customer still signs in', async () => {
    await app.signIn('retail', '?phone=ios')
    await declineFinger()
    await openInProfile('Fingerprint login')
    await field(SWITCH).click()
    await declineFinger()
    // The switch was turned on but the offer declined, so it has to fall back to off.
    expect(await field(SWITCH).isChecked()).toBe(false)
    await field(SWITCH).click()
    await tap('Yes')
    await pressOnSheet('touch')
    await fillIn(CODE)
    // The trouble starts after the touch and the code, so it is the saving that fails. Once the
    // phone has recovered, Try again finishes the set-up without another touch or code.
    await haveTrouble('keychain')
    await submit()
    expect(await takeMessage()).toContain('could not save')
    await haveTrouble()
    await tap('Try again')
    await readResult()
    await tap('OK')

    // Now the phone fails while the sign-in page opens. The customer gets one message and can
    // still type the password.
    await haveTrouble('keychain')
    await signOut()
    expect(await takeMessage()).toContain("can't be used")
    await fillIn({ Password: 'Retail@123' })
    await haveTrouble()
    await tap('Log in')
    await sees(GREETING)
  })

  it('the finger of who has left the app elsewhere leads on to registering again', async () => {
    await app.signIn('senior', '?phone=ios')
    await setUpFinger()
    await readResult()
    await tap('OK')
    await signOut()
    // Changed at the bank while the phone knows nothing of it. The finger itself is still
    // accepted; the refusal comes from the bank.
    choiceOf(app.customer('senior')).channels = ['I']
    await signInByFinger()
    expect(await takeMessage()).toContain('tap “New user”')
    await field('User ID').waitFor()
    await tap('New user')
    await seesHeading('New user')
  })

  it('a finger gets no password that may be the old one: the customer signs in anew first', async () => {
    await app.signIn('everything', '?phone=ios')
    await declineFinger()
    await openInProfile('Change the login password')
    await fillIn({
      'Current password': 'Everything@123',
      'New password': 'Monsoon@25',
      'New password again': 'Monsoon@25',
    })
    // With the reply lost, the app can't know whether the old or the new password holds. Storing
    // either behind a finger could be wrong, so it asks for a new sign-in first.
    app.bank.failNext('LoginPasswordChangeService', 'replyLost')
    await submit()
    await takeMessage()
    await openInProfile('Fingerprint login')
    await field(SWITCH).click()
    expect(await takeMessage()).toContain('log in again')
  })

  it('a finger gets the place of another phone, where the customer uses as many as the bank allows', async () => {
    const phones = devicesOf(app.customer('saver'))
    // The list is read again at the end, so it has to be the bank's own and not a copy. Three
    // entries fill the places that the bank allows.
    phones.push(...['Old', 'Work', 'Tablet'].map(name => ({ deviceName: name, clientId: name })))
    await app.signIn('saver', '?phone=ios')
    await setUpFinger()
    expect(await takeMessage()).toContain('already use 3 phones')
    await tap('Activated phones')
    // Giving up Work frees a place, and the set-up is then run from the start. The new phone is
    // added at the end, which gives the order checked below.
    await field('Work').check()
    await submit()
    await readResult()
    await tap('OK')
    await openInProfile('Fingerprint login')
    await field(SWITCH).click()
    await setUpFinger()
    expect(await readResult()).toContain('log in with your fingerprint')
    expect(phones.map(({ deviceName }) => deviceName)).toEqual([
      'Old',
      'Tablet',
      expect.stringContaining('iOS'),
    ])
  })

  it.each(['', '?phone=android'])(
    'nothing of it shows elsewhere, nor does the password stay (%s)',
    async phone => {
      await app.signIn('retail', phone)
      await chooseInMenu('My details and settings')
      expect(await readList()).not.toContain('Fingerprint login')
      // The form's copy of the password has to be gone once the customer is in, whether or not the
      // phone could offer a finger.
      expect(await inApp(({ root }) => root.fields.corvaneUserPassword)).toBe('')
      expect(await messageBox().count()).toBe(0)
    },
  )
})

describe('with an MPIN', () => {
  const app = useApp('MPIN')
  const phonesOf = (userId: string) => devicesOf(app.customer(userId)).map(({ deviceName }) => deviceName)

  // Doesn't wait for a greeting, because what follows differs: the offer of a finger, or the
  // message that the phone is not activated.
  async function signIn(userId: string): Promise<void> {
    await app.open('?phone=ios')
    await tap('I agree')
    await fillIn({ 'User ID': userId, MPIN })
    await tap('Log in')
  }

  it.each([
    ['retail', GREETING, false],
    ['company', 'Green Valley Dairy', true],
  ])('a finger stands for the MPIN of %s', async (userId, name, asksForMpin) => {
    await signIn(userId)
    await setUpFinger()
    // The company has to confirm its current MPIN as well. A wrong one is refused and the form
    // stays, so the right one can be entered straight after.
    if (asksForMpin) {
      await fillIn({ 'Current MPIN': '4321' })
      await submit()
      expect(await takeMessage()).toContain('not the MPIN')
      await fillIn({ 'Current MPIN': MPIN })
      await submit()
    }
    await readResult()
    await tap('OK')
    await signOut()
    await signInByFinger()
    await sees(name)
    // The finger is tied to the phone already activated for the MPIN and takes up no second place
    // in the bank's list.
    expect(phonesOf(userId)).toEqual(['My_phone'])
  })

  it('a finger signs in with a new user ID of which no reply has told, once its owner has', async () => {
    const customer = app.customer('everything')
    await signIn('everything')
    await setUpFinger()
    await readResult()
    await tap('OK')
    await openInProfile('Change the user ID')
    await field('User ID').first().fill('nisha.v')
    await submit()
    await tap('Yes')
    // The bank carries out the change but the app doesn't hear of it. The phone goes on with the
    // old user ID, and both the finger and the typed MPIN are refused under it.
    app.bank.failNext('UserIdSubmitService', 'replyLost')
    await authorise(PASSWORD)
    await takeMessage()
    await signOut()
    await signInByFinger()
    expect(await takeMessage()).toContain('not right')
    await fillIn({ MPIN })
    await tap('Log in')
    expect(await takeMessage()).toContain('not right')
    await fillIn({ 'User ID': 'nisha.v', MPIN })
    await tap('Log in')
    await sees(customer.name)
    await signOut()
    // By signing in with the new user ID the owner has told the phone of it, so the finger works
    // again without a new set-up.
    await signInByFinger()
    await sees(customer.name)
    // Puts back the user ID by which a later test of this group looks the customer up.
    customer.userId = 'everything'
  })

  it('a finger unlocks the MPIN that the phone goes by, also where the bank’s word on it was lost', async () => {
    await signIn('retail')
    await declineFinger()
    await openInProfile('Change the MPIN')
    await fillIn({ 'Current MPIN': MPIN, 'New MPIN': '3691', 'New MPIN again': '3691' })
    // Whether 3691 holds is now open to the app. The finger is set up after that and no MPIN is
    // typed again, so the sign-in at the end passes only with the one that the bank accepts.
    app.bank.failNext('ChangeMpinSubmitService', 'replyLost')
    await submit()
    await takeMessage()
    await openInProfile('Fingerprint login')
    await field(SWITCH).click()
    await setUpFinger()
    await readResult()
    await tap('OK')
    await signOut()
    await signInByFinger()
    await sees(GREETING)
  })

  it('customers rename their phones and give them up, at last the one in use', async () => {
    devicesOf(app.customer('everything')).push({ deviceName: 'Tablet', clientId: 'T1' })
    await signIn('everything')
    await declineFinger()
    await openInProfile('Activated phones')
    await tap('Edit')
    // Nothing was chosen before Edit, so a message came up instead of the form and has to be
    // closed first.
    await messageBox().getByRole('button', { name: 'Done' }).click()
    await field('Tablet').check()
    await tap('Edit')
    // This name belongs to the phone in use. Names have to differ, so the form refuses it and
    // stays open for another.
    await fillIn({ 'Name of the phone': 'My_phone' })
    await submit()
    expect(await takeMessage()).toContain('Another phone')
    await fillIn({ 'Name of the phone': 'Red_tablet' })
    await submit()
    expect(await readRows()).toEqual({ 'Old name': 'Tablet', 'New name': 'Red_tablet' })
    await tap('OK')
    // The choice follows the phone to its new name, so the next submit gives up the renamed one
    // without choosing again.
    expect(await field('Red_tablet').isChecked()).toBe(true)
    await submit()
    expect(await readResult()).toContain('Red_tablet')
    await tap('OK')
    expect(phonesOf('everything')).toEqual(['My_phone'])

    await field('My_phone').check()
    await submit()
    // The back key closes the question without giving up the phone, which is why it is submitted
    // once more before Yes.
    await pressBackKey()
    await submit()
    await tap('Yes')
    await readResult()
    await tap('OK')
    // Giving up the phone in use ends the session and takes the app back to its very first page,
    // as on a phone that it has never been used on.
    await button('I agree').waitFor()
    expect(phonesOf('everything')).toEqual([])
    await signIn('everything')
    expect(await takeMessage()).toContain('not activated')
  })
})
