/*
 * Signs in with a password and with an MPIN, and checks what the app keeps, forgets or says when
 * something goes wrong. Each group has its own app handle, since the way of signing in is chosen
 * there. Journeys open the app, pass the first consent and fill in the form; where the bank is to
 * fail or wait, that is arranged just before the tap that sends the request.
 */
import { describe, expect, it } from 'vitest'
import type { FailureKind } from '../simulator/bank/failures'
import { useApp } from './app'
import { inApp } from './inside'
import { loseConnection, page, pressEnter, regainConnection } from './phone'
import { button, chooseInMenu, field, fillIn, sees, takeMessage, tap } from './words'

const GREETING = 'Meera Pillai'
const RETAIL = { 'User ID': 'retail', Password: 'Retail@123' }

describe('with a password', () => {
  const app = useApp()

  it('greets the customer, and after signing out asks for no more than the password', async () => {
    await app.open()
    await tap('I agree')
    // The focus has to move to the new page's heading, so that who uses a screen reader or the
    // keyboard starts there.
    await expect.poll(() => page.locator(':focus').innerText()).toBe('Login')
    await fillIn(RETAIL)
    await pressEnter()
    await sees(GREETING)

    await chooseInMenu('Log out')
    await tap('Yes')
    await button('Log in').waitFor()
    // Signing out clears the customer's data from memory, though the phone still greets by name
    // after the reload.
    expect(await inApp(({ root }) => root.fields.customerInfo)).toBeNull()

    await page.reload()
    await sees(GREETING)
    expect(await field('User ID').count()).toBe(0)
    await fillIn({ Password: RETAIL.Password })
    await tap('Log in')
    // The sign-in page already shows the name, so the greeting proves nothing by itself. The
    // button has to disappear first.
    await button('Log in').waitFor({ state: 'detached' })
    await sees(GREETING)
  })

  it('marks what is missing, and refuses a wrong password without losing the user ID', async () => {
    await app.open()
    await tap('I agree')
    await tap('Log in')
    expect(await takeMessage()).toContain('marked fields')
    // Two marks, for the user ID and the password.
    expect(await page.locator('[aria-invalid=true]').count()).toBe(2)

    await fillIn({ ...RETAIL, Password: 'Retail@124' })
    await tap('Log in')
    expect(await takeMessage()).toContain('not right')
    expect(await field('User ID').inputValue()).toBe('retail')
  })

  it.each<FailureKind>(['dropped', 'httpError', 'notJson', 'noList', 'emptyList', 'unknownMembers'])(
    'says so when the bank fails (%s), and keeps what was typed for another try',
    async kind => {
      await app.open()
      await tap('I agree')
      await fillIn(RETAIL)
      // The failure is meant for the next request alone. The second tap must succeed with nothing
      // typed again, which proves that the form was kept.
      app.bank.failNext('AuthenticationService', kind)
      await tap('Log in')
      expect(await takeMessage()).not.toBe('')
      await tap('Log in')
      await sees(GREETING)
    },
  )

  it('says so when there is no connection', async () => {
    await app.takeUnhurriedPhone()
    // Starts to listen before the app opens, as the request for the next page could otherwise go
    // by unseen.
    const nextPage = page.waitForRequest('**/RetailUserDashboardPage*')
    await app.open()
    await tap('I agree')
    await fillIn(RETAIL)
    // The next page is fetched ahead. The connection is lost after that, not in the middle of it.
    await page.evaluate(`import('${(await nextPage).url()}').then(() => {})`)
    await loseConnection()
    await tap('Log in')
    expect(await takeMessage()).toContain("can't be reached")
    await regainConnection()
    await tap('Log in')
    await sees(GREETING)
  })

  it('sends one request for two quick taps', async () => {
    await app.open()
    await tap('I agree')
    await fillIn(RETAIL)
    let requests = 0
    // Other requests may go out too, so those that name the sign-in service are counted.
    page.on('request', request => {
      if (request.postData()?.includes('AuthenticationService')) requests += 1
    })
    // Keeps the first request unanswered while the second click and the Enter key arrive. With a
    // quick answer the form could be gone before them, and the count of 1 would prove little.
    const release = app.bank.holdNext('AuthenticationService')
    await button('Log in').dblclick()
    await page.keyboard.press('Enter')
    release()
    await sees(GREETING)
    expect(requests).toBe(1)
  })

  it('is sealed on a phone', async () => {
    await app.open('?phone=android')
    await tap('I agree')
    await fillIn(RETAIL)
    // Listens and taps together, so the request can't leave before anyone waits for it.
    const [request] = await Promise.all([
      page.waitForRequest(request => request.method() === 'POST'),
      tap('Log in'),
    ])
    // Both the user ID and the password contain “retail” when case is ignored, so one pattern
    // looks for either. Decoding first keeps an escaped form from hiding them.
    expect(decodeURIComponent(request.postData() ?? '')).not.toMatch(/retail/i)
    await sees(GREETING)
  })
})

describe('with an MPIN', () => {
  const app = useApp('MPIN')

  it('lets an activated phone vouch for the customer', async () => {
    await app.open('?phone=ios')
    await tap('I agree')
    await fillIn({ 'User ID': 'retail', MPIN: '4321' })
    await tap('Log in')
    expect(await takeMessage()).toContain('not right')
    // The user ID is not typed again: a wrong MPIN must leave it in place.
    await fillIn({ MPIN: '1234' })
    await tap('Log in')
    await sees(GREETING)
  })
})
