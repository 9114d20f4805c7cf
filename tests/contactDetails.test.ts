/*
 * Changes a customer's phones and e-mail addresses in the profile, and compares the form, the
 * summary and the record in the simulated bank. One test goes through the refusals, the summary,
 * the way back and the code; the other gives a change up at the summary and signs out, to see that
 * nothing of it is kept.
 */
import { expect, it } from 'vitest'
import { detailsOf } from '../simulator/bank/identity/people'
import { useApp } from './app'
import { inViewModel } from './inside'
import { page, pressBackKey } from './phone'
import {
  authorise,
  button,
  CODE,
  field,
  fillIn,
  openInProfile,
  readResult,
  readRows,
  section,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  valueOf,
} from './words'

const app = useApp()

const FORM = 'Phones and e-mails'
const WORK_MAIL = 'meera.pillai@dairy.example'

/** Marks the second "Work", which is the e-mail address, or the first. */
const prefer = (title: string, at: 'first' | 'last') =>
  section(title)[at]().getByRole('radio', { name: 'Preferred' }).check()

it('changes how the bank reaches the customer, once it has the code', async () => {
  await app.signIn()
  await openInProfile(FORM)
  expect(await field('Mobile number').isDisabled()).toBe(true)
  await prefer('Work', 'last')
  await prefer('Work', 'first')
  await prefer('Personal', 'first')
  await submit()
  expect(await takeMessage()).toContain('marked as preferred')
  await fillIn({ 'Work e-mail': 'meera.pillai@' })
  await submit()
  expect(await takeMessage()).toContain('check the e-mail')
  await fillIn({ 'Work e-mail': WORK_MAIL, 'Work number': '49125', 'Extension (optional)': '12' })
  await submit()
  expect(await takeMessage()).toContain('check your work number')
  await field('Work number').fill('')
  // Typed key by key into the emptied field, with country code and spaces. The summary groups it
  // as +91 49125 27364, and the bank stores 91 491 2527364.
  await page.keyboard.type('+91 491 252 7364')
  await submit()
  expect(await readRows()).toMatchObject({
    Mobile: '+91 94470 42317 (Preferred)',
    Work: '+91 49125 27364',
    'Work e-mail': `${WORK_MAIL} (Preferred)`,
  })

  await pressBackKey()
  expect(await valueOf('Work e-mail')).toBe(WORK_MAIL)
  // Changed only after coming back from the summary, so WORKPH1 in the bank's record below shows
  // that the second submit counts and not the first.
  await prefer('Work', 'first')
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('are changed')
  expect(detailsOf(app.customer())).toMatchObject({
    mobile: '0919447042317',
    homePhone: '91 491 2542317',
    workPhone: '91 491 2527364',
    workExtension: '12',
    workEmail: WORK_MAIL,
    preferredPhone: 'WORKPH1',
    preferredEmail: 'WORKEML',
  })
  await pressBackKey()
  await seesHeading('My details and settings')
})

it('drops a change that was given up, and everything at sign-out', async () => {
  await app.signIn()
  await openInProfile(FORM)
  await fillIn({ 'Personal e-mail': 'typed@example.com' })
  await submit()
  // Waits for the summary, so the change has been submitted but not authorised when the form is
  // opened anew.
  await readRows()
  await openInProfile(FORM)
  expect(await valueOf('Personal e-mail')).toBe('100042317@example.com')
  await signOut()
  await button('Log in').waitFor()
  const kept = await inViewModel('myProfile', ({ updateContactModel: model }) =>
    JSON.stringify([model.received, model.homePhoneNumberComplete, model.personalEmail]),
  )
  // These digits end the home number and also stand in the personal e-mail address, so one search
  // covers the received details and both fields.
  expect(kept).not.toContain('42317')
})
