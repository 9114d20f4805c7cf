import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import type { FailureKind } from '../simulator/bank/failures'
import { button, RETAIL, takeMessage, useApp } from './app'

const GREETING = 'Meera Pillai'

const field = (page: Page, name: string) => page.getByRole('textbox', { name })

async function agree(page: Page, url: string): Promise<void> {
  await page.goto(url)
  await button(page, 'I agree').click()
}

async function fillIn(page: Page, { userId, password }: typeof RETAIL): Promise<void> {
  await field(page, 'User ID').fill(userId)
  await field(page, 'Password').fill(password)
}

describe('with a password', () => {
  const app = useApp()

  it('greets the customer, and after signing out asks for no more than the password', async () => {
    const page = await app.takePhone()
    await agree(page, app.url)
    await fillIn(page, RETAIL)
    await page.keyboard.press('Enter')
    await page.getByText(GREETING).waitFor()

    await button(page, 'Menu').click()
    await page.getByRole('dialog').getByRole('button', { name: 'Log out' }).click()
    await button(page, 'Yes').click()
    await button(page, 'Sign in').waitFor()
    expect(await page.evaluate(() => window.App.root.fields.customerInfo)).toBeNull()

    await page.reload()
    await page.getByText(GREETING).waitFor()
    expect(await field(page, 'User ID').count()).toBe(0)
    await field(page, 'Password').fill(RETAIL.password)
    await button(page, 'Sign in').click()
    await button(page, 'Sign in').waitFor({ state: 'detached' })
    await page.getByText(GREETING).waitFor()
  })

  it('marks what is missing, and refuses a wrong password without losing the user ID', async () => {
    const page = await app.takePhone()
    await agree(page, app.url)
    await button(page, 'Sign in').click()
    expect(await takeMessage(page)).toContain('marked fields')
    expect(await page.locator('[aria-invalid=true]').count()).toBe(2)

    await fillIn(page, { ...RETAIL, password: 'Retail@124' })
    await button(page, 'Sign in').click()
    expect(await takeMessage(page)).toContain('not right')
    expect(await field(page, 'User ID').inputValue()).toBe(RETAIL.userId)
  })

  it.each<FailureKind>(['dropped', 'httpError', 'notJson', 'noList', 'emptyList', 'unknownMembers'])(
    'says so when the bank fails (%s), and keeps what was typed for another try',
    async kind => {
      const page = await app.takePhone()
      await agree(page, app.url)
      await fillIn(page, RETAIL)
      app.bank.failNext('AuthenticationService', kind)
      await button(page, 'Sign in').click()
      expect(await takeMessage(page)).not.toBe('')
      await button(page, 'Sign in').click()
      await page.getByText(GREETING).waitFor()
    },
  )

  it('says so when there is no connection', async () => {
    const page = await app.takePhone()
    const nextPage = page.waitForRequest('**/RetailUserDashboardPage*')
    await agree(page, app.url)
    await fillIn(page, RETAIL)
    // The next page is fetched ahead. The connection is lost after that, not in the middle of it.
    await page.evaluate(`import('${(await nextPage).url()}').then(() => {})`)
    await page.context().setOffline(true)
    await button(page, 'Sign in').click()
    expect(await takeMessage(page)).toContain("can't be reached")
    await page.context().setOffline(false)
    await button(page, 'Sign in').click()
    await page.getByText(GREETING).waitFor()
  })

  it('sends one request for two quick taps', async () => {
    const page = await app.takePhone()
    await agree(page, app.url)
    await fillIn(page, RETAIL)
    let requests = 0
    page.on('request', request => (requests += Number(request.method() === 'POST')))
    const release = app.bank.holdNext('AuthenticationService')
    await button(page, 'Sign in').dblclick()
    await page.keyboard.press('Enter')
    release()
    await page.getByText(GREETING).waitFor()
    expect(requests).toBe(1)
  })

  it('is sealed on a phone', async () => {
    const page = await app.takePhone()
    await agree(page, `${app.url}?phone=android`)
    await fillIn(page, RETAIL)
    const [request] = await Promise.all([
      page.waitForRequest(request => request.method() === 'POST'),
      button(page, 'Sign in').click(),
    ])
    expect(decodeURIComponent(request.postData() ?? '')).not.toMatch(/retail/i)
    await page.getByText(GREETING).waitFor()
  })
})

describe('with an MPIN', () => {
  const app = useApp('MPIN')

  it('lets an activated phone vouch for the customer', async () => {
    const page = await app.takePhone()
    await agree(page, `${app.url}?phone=ios`)
    await field(page, 'User ID').fill(RETAIL.userId)
    await field(page, 'MPIN').fill('4321')
    await button(page, 'Sign in').click()
    expect(await takeMessage(page)).toContain('not right')
    await field(page, 'MPIN').fill('1234')
    await button(page, 'Sign in').click()
    await page.getByText(GREETING).waitFor()
  })
})
