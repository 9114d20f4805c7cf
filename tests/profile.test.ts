/*
 * Checks the settings a customer can change: the language, the entries of the profile and the push
 * messages. The language is tried both before and after signing in, with its texts out of reach
 * once, and the push switch is compared with the status held by the simulated gateway. The last
 * test makes sure that an early registration screen forgets what was typed.
 */
import { describe, expect, it } from 'vitest'
import { PAUSED, SUBSCRIBED } from '../src/mobilefirstbuild/pushStatus'
import { useApp } from './app'
import { cutOff, page, pressBackKey } from './phone'
import { button, chooseInMenu, field, main, readList, sees, seesHeading, takeMessage, tap } from './words'

const app = useApp()

const language = (name: string) => main().getByRole('radio', { name })
/**
 * Reads the direction from the root element, where it applies to the whole page: rtl for Arabic,
 * ltr otherwise in these tests.
 */
const direction = () => page.evaluate(() => document.documentElement.dir)

describe('the language', () => {
  it('is chosen before signing in, and stays after a new start', async () => {
    await app.open()
    await tap('I agree')
    await chooseInMenu('Language')
    await language('Español').check()
    // Leaving with Back drops the choice, since only Continue applies it. English is therefore
    // still marked on the next visit.
    await tap('Back')
    await tap('I agree')

    await chooseInMenu('Language')
    expect(await language('English').isChecked()).toBe(true)
    await language('Español').check()
    await tap('Continue')
    await button('Acepto').waitFor()
    // The reload stands for a new start. The Spanish buttons must appear without choosing the
    // language again.
    await page.reload()
    await tap('Acepto')
    await button('Iniciar sesión').waitFor()
  })

  it('changes with all that the customer sees, and not while its texts can’t be had', async () => {
    await app.signIn()
    await chooseInMenu('Language')
    await language('العربية').check()
    // Cuts off only the file with the Arabic texts, so everything else still answers. The returned
    // function restores the line.
    const reconnect = await cutOff('**/Literals_ar.json')
    await tap('Continue')
    expect(await takeMessage()).toContain("can't be reached")
    await seesHeading('Choose your language')
    // A failed change must leave nothing half done, so the page still runs from left to right.
    expect(await direction()).toBe('ltr')
    await pressBackKey()
    await sees('Meera Pillai')

    reconnect()
    await chooseInMenu('Language')
    await language('العربية').check()
    await tap('Continue')
    await sees('الحسابات')
    expect(await direction()).toBe('rtl')
    await tap('القائمة')
    await button('بياناتي وإعداداتي').waitFor()
  })
})

it('the profile offers what the way of signing in needs', async () => {
  await app.signIn()
  await chooseInMenu('My details and settings')
  // Compares only the first three entries, in their order; the list may go on after them.
  expect((await readList()).slice(0, 3)).toEqual([
    'Change the login password',
    'Change the transaction password',
    'Set the SMS password',
  ])
  await pressBackKey()
  await sees('Meera Pillai')
  await tap('Menu')
  expect(await button('Notification settings').count()).toBe(0)
})

it('push messages are switched off and on, and the switch shows what the bank has recorded', async () => {
  // A function rather than a value, because the polls below have to ask the gateway afresh each
  // time.
  const status = () => app.mobileFirst.gateway.subscriptions.statusOf('retail')
  // Recorded before signing in, so the switch must come up as on without being touched.
  app.mobileFirst.gateway.subscriptions.setStatus('retail', SUBSCRIBED)
  await app.signIn('retail', '/mobilefirst/')
  await chooseInMenu('Notification settings')
  const pushSwitch = field('Show notifications on this phone')
  await expect.poll(() => pushSwitch.isChecked()).toBe(true)

  const reconnect = await cutOff('**/api/invoke*')
  // A plain click, because uncheck would fail when the switch does not stay off. With the bank out
  // of reach, it has to return to on.
  await pushSwitch.click()
  await expect.poll(() => pushSwitch.isChecked()).toBe(true)
  reconnect()
  await pushSwitch.uncheck()
  await expect.poll(status).toBe(PAUSED)
  await tap('Back')
  await chooseInMenu('Notification settings')
  // The page was left and opened again, so the switch shows the recorded status and not just the
  // last tap.
  expect(await pushSwitch.isChecked()).toBe(false)
  await pushSwitch.check()
  await expect.poll(status).toBe(SUBSCRIBED)
})

it('shows the early screens one after the other, and keeps nothing that is typed there', async () => {
  await app.signIn('everything')
  await chooseInMenu('Early registration screens')
  await field('Customer ID').fill('48250')
  await tap('Continue')
  await field('First name').waitFor()
  await tap('Back')
  expect(await field('Customer ID').inputValue()).toBe('')
})
