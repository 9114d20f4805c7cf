/*
 * Changes user IDs, then signs out and in again to see which ID the bank accepts and which one the
 * phone has kept. A customer has two of them, one for this app and one for internet banking, and a
 * change to one must leave the other as it was. The two groups have an app each: one signs in with
 * a password, the other with an MPIN on an activated phone. Signing out in between is essential,
 * as the sign-in that follows relies on what the phone remembers.
 */
import { describe, expect, it } from 'vitest'
import { MPIN } from '../simulator/activations'
import { ifTold, useApp } from './app'
import { page } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  field,
  fillIn,
  openInProfile,
  PASSWORD,
  readResult,
  readRows,
  section,
  sees,
  signOut,
  submit,
  takeMessage,
  tap,
  valueOf,
} from './words'

/**
 * Both boxes have the same label, so each is looked for within its own section.
 */
const userIdOf = (channel: string) => field('User ID', section(channel))
const userIds = async () => [
  await userIdOf('This app').inputValue(),
  await userIdOf('Internet banking').inputValue(),
]

describe('with a password', () => {
  const app = useApp()

  it('a new user ID signs in from now on, here and elsewhere, and the old one no more', async () => {
    await app.signIn()
    await openInProfile('Change the user ID')
    await submit()
    expect(await takeMessage()).toContain('not changed any user ID')
    await userIdOf('This app').fill('')
    await submit()
    expect(await takeMessage()).toContain('marked fields')

    // An ID that another customer has. Neither No nor the bank's refusal may clear the box.
    await userIdOf('This app').fill('company')
    await submit()
    await sees(ifTold('one user ID for this app and for internet banking'))
    await tap('No')
    expect(await userIdOf('This app').inputValue()).toBe('company')
    await submit()
    await tap('Yes')
    expect(await takeMessage()).toContain('company is taken')
    expect(await userIdOf('This app').inputValue()).toBe('company')

    // The box drops the blank, and the bank is asked for small letters: "Meera. P" becomes
    // "Meera.P" in the box and "meera.p" in the request.
    await userIdOf('This app').fill('Meera. P')
    await submit()
    await tap('Yes')
    expect(await readRows()).toEqual({
      Request: 'Change the user ID',
      'Your first user ID': 'retail',
      'Used for': 'This app',
      'New user ID': 'meera.p',
    })
    await tap('Back')
    expect(await userIdOf('This app').inputValue()).toBe('Meera.P')
    await submit()
    await tap('Yes')
    await authorise(PASSWORD)
    expect(await readResult()).toContain(ifTold('now meera.p'))
    await tap('OK')

    await signOut()
    await sees('Meera Pillai')
    // No user ID is typed here, so the phone must have taken over the new one by itself.
    await fillIn({ Password: 'Retail@123' })
    await tap('Log in')
    await sees('Last login')
    expect(app.customer('meera.p').name).toBe('Meera Pillai')

    // On another phone the user ID has to be typed. The password is the one that has just worked,
    // so it is the old ID that is refused.
    await app.takePhone()
    await app.open()
    await tap('I agree')
    await fillIn({ 'User ID': 'retail', Password: 'Retail@123' })
    await tap('Log in')
    expect(await takeMessage()).toContain('not right')
  })

  it('the one for internet banking is another, and a change that was given up leaves nothing behind', async () => {
    await app.signIn('sparse')
    await openInProfile('Change the user ID')
    await userIdOf('This app').fill('salim')
    // The choice moves away from "This app" after something was typed there. That box is now
    // disabled, and "salim" must not count as a change.
    await page.getByRole('radio', { name: 'Internet banking' }).check()
    await submit()
    expect(await takeMessage()).toContain('not changed')
    expect(await userIdOf('This app').isDisabled()).toBe(true)
    await userIdOf('Internet banking').fill('salim.web')
    await submit()
    await tap('Yes')
    await readRows()
    // Leaves by the menu while the change waits to be confirmed. Neither ID may have changed when
    // the page is opened again.
    await tap('Menu')
    await page.keyboard.press('Escape')
    await openInProfile('Change the user ID')
    expect(await userIds()).toEqual(['sparse', 'sparse'])

    await page.getByRole('radio', { name: 'Internet banking' }).check()
    await userIdOf('Internet banking').fill('salim.web')
    await submit()
    await tap('Yes')
    await authorise(PASSWORD)
    await readResult()
    await tap('OK')
    await signOut()
    // The password is enough, since the ID for this app is still "sparse".
    await fillIn({ Password: 'Sparse@123' })
    await tap('Log in')
    await openInProfile('Change the user ID')
    expect(await userIds()).toEqual(['sparse', 'salim.web'])
  })

  // The second address is one where a sign-out loads the app anew, so what the phone remembers has
  // to outlast that too.
  it.each(['', '/mobilefirst/'])(
    'a phone that knows only the old user ID asks for the new one, once (%s)',
    async address => {
      await app.signIn('company', address)
      await signOut()
      const customer = app.customer('company')
      // Changed at the bank alone, so the phone can't know. It offers "company" once more and is
      // refused.
      customer.userId = 'green.valley'
      await fillIn({ Password: customer.password })
      await tap('Log in')
      expect(await takeMessage()).toContain('not right')
      expect(await valueOf('User ID')).toBe('company')
      await fillIn({ 'User ID': 'green.valley', Password: customer.password })
      await tap('Log in')
      await signOut()
      // This time the password is enough: the new ID was typed once and is remembered.
      await fillIn({ Password: customer.password })
      await tap('Log in')
      await sees('Last login')
      // The run for the second address looks for the customer under this ID again.
      customer.userId = 'company'
    },
  )

  it('the older sign-in page remembers the user ID of who wants that', async () => {
    await app.signIn('everything')
    await chooseInMenu('Older login page')
    expect(await valueOf('User ID')).toBe('')
    await fillIn({ 'User ID': 'retail2', Password: 'Everything@123', 'Remember my user ID': true })
    await tap('Log in')
    expect(await takeMessage()).toContain('not right')
    expect(await valueOf('User ID')).toBe('retail2')
    await fillIn({ 'User ID': 'everything', Password: 'Everything@123' })
    await tap('Log in')
    await sees('Nisha Varma')
    await chooseInMenu('Older login page')
    // "retail2" was refused although the box was ticked, so the ID that got in is the one to
    // expect. It is polled, as it may be filled in after the page appears.
    await expect.poll(() => valueOf('User ID')).toBe('everything')
    expect(await field('Remember my user ID').isChecked()).toBe(true)
  })

  it('the older sign-in page is not offered where a sign-out loads the app anew', async () => {
    await app.signIn('everything', '/mobilefirst/')
    await tap('Menu')
    // Waits for another entry of the same menu first. Counting doesn't wait, so without this a
    // zero could just mean that the menu isn't open yet.
    await button('Early activation screens').waitFor()
    expect(await button('Older login page').count()).toBe(0)
  })
})

describe('with an MPIN', () => {
  const app = useApp('MPIN')

  it('the phone stays activated, and signs in with the new user ID', async () => {
    await app.open('?phone=android')
    await tap('I agree')
    await fillIn({ 'User ID': 'retail', MPIN })
    await tap('Log in')
    // Two rounds, so that the second starts from an ID that was itself changed: retail, then
    // meera.p, then meera2. Each time the MPIN alone must be enough.
    for (const userId of ['meera.p', 'meera2']) {
      await openInProfile('Change the user ID')
      await userIdOf('This app').fill(userId)
      await submit()
      await tap('Yes')
      await authorise(PASSWORD)
      await readResult()
      await tap('OK')
      await signOut()
      await fillIn({ MPIN })
      await tap('Log in')
      await sees('Last login')
    }

    await openInProfile('Change the MPIN')
    await fillIn({ 'Current MPIN': MPIN, 'New MPIN': '2580', 'New MPIN again': '2580' })
    await submit()
    await readResult()
  })

  it('the phone vouches for its customer also by a new one of which no reply has told, and by no other', async () => {
    const customer = app.customer('everything')
    await app.signIn('everything', '?phone=android')
    await openInProfile('Change the user ID')
    await userIdOf('This app').fill('nisha.v')
    await submit()
    await tap('Yes')
    // The bank has made the change, but the phone still goes by the old ID, which is why the MPIN
    // alone is refused below.
    app.bank.failNext('UserIdSubmitService', 'replyLost')
    await authorise(PASSWORD)
    await takeMessage()
    await signOut()
    await fillIn({ MPIN })
    await tap('Log in')
    expect(await takeMessage()).toContain('not right')
    // The ID of another customer. The MPIN is the right one for this phone, yet it may not open
    // that account.
    await fillIn({ 'User ID': 'sparse', MPIN })
    await tap('Log in')
    expect(await takeMessage()).toContain('not activated for this user')
    await fillIn({ 'User ID': 'nisha.v', MPIN })
    await tap('Log in')
    await sees(customer.name)
  })
})
