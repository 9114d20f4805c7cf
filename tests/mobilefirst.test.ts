import type { Page } from 'playwright-core'
import { beforeEach, describe, expect, it } from 'vitest'
import { NEVER_ASKED, PAUSED, SUBSCRIBED } from '../src/mobilefirstbuild/pushStatus'
import { button, chooseInMenu, field, RETAIL, signIn, takeMessage, useApp } from './app'

const app = useApp()
const host = (query = '') => `${app.url}/mobilefirst/${query}`
const subscriptions = () => app.mobileFirst.gateway.subscriptions

const dashboard = (page: Page) => page.locator('.account-face').first().waitFor()
const cutOff = (page: Page, call = '*') => page.route(`**/api/${call}`, route => route.abort())

async function openForm(page: Page): Promise<void> {
  await page.goto(host())
  await button(page, 'I agree').click()
}

async function submit(page: Page, { userId, password } = RETAIL): Promise<void> {
  await field(page, 'User ID').fill(userId)
  await field(page, 'Password').fill(password)
  await button(page, 'Sign in').click()
}

/** Does what makes the app load itself anew, and waits for that. */
async function reloading<T>(page: Page, action: () => Promise<T>): Promise<T> {
  const [result] = await Promise.all([action(), page.waitForEvent('load')])
  return result
}

async function signOut(page: Page): Promise<void> {
  await button(page, 'Log out').click()
  await button(page, 'Yes').click()
}

beforeEach(() => {
  for (const { userId } of app.bank.customers) subscriptions().setStatus(userId, PAUSED)
})

describe('signing in through the realm', () => {
  it.each(['', '?phone=android', '?phone=ios'])(
    'and out again, with no password in the open %s',
    async query => {
      const page = await app.takePhone()
      const traces: string[] = []
      page.on('request', request => traces.push(request.postData() ?? ''))
      page.on('console', line => traces.push(line.text()))
      await signIn(page, host(query))
      await dashboard(page)
      expect(traces.join()).toContain('submitAuthentication')
      expect(traces.join()).not.toContain(RETAIL.password)

      await reloading(page, () => signOut(page))
      await field(page, 'Password').fill(RETAIL.password)
      await button(page, 'Sign in').click()
      await dashboard(page)
    },
  )

  it('refuses a wrong password, and an expired one, and takes the right one on the same form', async () => {
    const page = await app.takePhone()
    await openForm(page)
    await submit(page, { ...RETAIL, password: 'Retail@124' })
    expect(await takeMessage(page)).toContain('not right')
    expect(await field(page, 'Password').inputValue()).toBe('')
    await submit(page, { userId: 'expired', password: 'Expired@123' })
    await takeMessage(page)
    await submit(page)
    await dashboard(page)
  })

  it('leads through a step-up', async () => {
    const page = await app.takePhone()
    await signIn(page, host(), { userId: 'stepup', password: 'Stepup@123' })
    await page.locator('input').first().pressSequentially('123456')
    await page.keyboard.press('Enter')
    await dashboard(page)
  })

  it('waits for a realm that is slower than the customer', async () => {
    const page = await app.takePhone()
    let release = () => {}
    const slowness = new Promise<void>(resolve => (release = resolve))
    await page.route('**/api/invoke*', route => slowness.then(() => route.continue()), { times: 1 })
    await openForm(page)
    await submit(page)
    release()
    await dashboard(page)
  })

  it('still works after a look at another page, and after the bank has failed', async () => {
    const page = await app.takePhone()
    await openForm(page)
    await chooseInMenu(page, 'About this app')
    await chooseInMenu(page, 'Sign in')
    await button(page, 'I agree').click()
    app.bank.failNext('AuthenticationService', 'procedureError')
    await submit(page)
    await takeMessage(page)
    await submit(page)
    await dashboard(page)
  })

  it('tells that the session is over before the app is loaded anew', async () => {
    const page = await app.takePhone()
    await signIn(page, host())
    app.bank.failNext('GetPayeeListService', 'codedError')
    await Promise.all([page.waitForResponse('**/api/logout*'), chooseInMenu(page, 'Payees')])
    expect(await reloading(page, () => takeMessage(page))).toContain('session')
    await button(page, 'Sign in').waitFor()
  })
})

describe('without a connection', () => {
  it('the start offers another try', async () => {
    const page = await app.takePhone()
    await cutOff(page)
    await page.goto(host())
    await button(page, 'Try again').waitFor()
    await page.unrouteAll()
    await button(page, 'Try again').click()
    await button(page, 'I agree').click()
    await submit(page)
    await dashboard(page)
  })

  it('the sign-in says so, and begins anew', async () => {
    const page = await app.takePhone()
    await openForm(page)
    app.bank.failNext('AuthenticationService', 'dropped')
    await submit(page)
    expect(await reloading(page, () => takeMessage(page))).toContain("can't be reached")
    await button(page, 'I agree').click()
    await submit(page)
    await dashboard(page)
  })

  it('a request says so once, and a sign-out leaves nobody signed in', async () => {
    const page = await app.takePhone()
    await signIn(page, host())
    await cutOff(page, '{invoke,logout}*')
    await chooseInMenu(page, 'Payees')
    expect(await takeMessage(page)).toContain('connection')
    await signOut(page)
    await page.getByText('signed out on this phone').waitFor()
    await page.unrouteAll()
    await Promise.all([page.waitForResponse('**/api/invoke*'), button(page, 'OK').click()])
    await button(page, 'Sign in').waitFor()
    expect(await page.evaluate(() => window.App.services.ActionProcessor.isUserLoggedIn())).toBe(false)
  })
})

describe('the first question about push', () => {
  const QUESTION = 'Do you want to register for Push Notifications.'
  beforeEach(() => subscriptions().setStatus('retail', NEVER_ASKED))

  it('with "Yes" brings notifications into the phone’s store, and is not asked again', async () => {
    const page = await app.takePhone()
    await signIn(page, host('?phone=android'))
    await page.getByText(QUESTION).waitFor()
    await button(page, 'Yes').click()
    await button(page, 'Notifications, 1 unread').waitFor()
    // The store answers once it has written what came before.
    const stored = () =>
      page.evaluate(
        () =>
          new Promise(resolve =>
            window.App.root.jsonStore.getNotifications('retail', all =>
              resolve(all?.map(({ json }) => json)),
            ),
          ),
      )
    expect(await stored()).toHaveLength(1)

    await page.reload()
    await field(page, 'Password').fill(RETAIL.password)
    await Promise.all([page.waitForResponse('**/api/messages*'), button(page, 'Sign in').click()])
    subscriptions().push({ type: 1, userId: 'company', message: 'For somebody else' })
    subscriptions().push({ type: 0, message: 'For everybody' })
    await button(page, 'Notifications, 2 unread').waitFor()
    expect(await page.getByText(QUESTION).count()).toBe(0)
    expect(await stored()).toMatchObject([
      { userId: 'retail' },
      { userId: '__ALL__', message: 'For everybody' },
    ])
  })

  it('with "No" is recorded as a pause, which the settings can end', async () => {
    const page = await app.takePhone()
    await signIn(page, host())
    await button(page, 'No').click()
    await expect.poll(() => subscriptions().statusOf('retail')).toBe(PAUSED)

    await page.evaluate(() => {
      window.App.root.myProfile.isSubscribed = true
      window.App.root.myProfile.changeNotifySubscriptionStatus()
    })
    await button(page, 'Notifications, 1 unread').waitFor()
    expect(subscriptions().statusOf('retail')).toBe(SUBSCRIBED)
  })

  it('is not asked on the other host page', async () => {
    const page = await app.takePhone()
    await signIn(page, app.url)
    await chooseInMenu(page, 'Payees')
    await page.getByRole('heading', { name: 'Payees' }).waitFor()
    expect(await page.getByText(QUESTION).count()).toBe(0)
    expect(subscriptions().statusOf('retail')).toBe(NEVER_ASKED)
  })
})

it('offers newer web content under the app’s name, once', async () => {
  const page = await app.takePhone()
  await openForm(page)
  app.mobileFirst.publishUpdate()
  await page.reload()
  expect(await page.getByRole('dialog', { name: 'Dravelin Bank' }).innerText()).toContain(
    'There is a new update available for the Dravelin Bank app, download now to get the new features !',
  )
  await reloading(page, () => button(page, 'Update Application').click())
  await button(page, 'I agree').click()
  expect(await page.getByRole('dialog').count()).toBe(0)
})
