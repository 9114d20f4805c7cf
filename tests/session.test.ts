/*
 * Follows sessions to their end, by time-out, sign-out, leaving the app or a failure at the bank,
 * and checks that the customer's details vanish from the phone. The phone's clock is moved instead
 * of waited for, and requests or replies are held back to fix the order in which things arrive. A
 * spy on the bank's session store tells whether the bank has ended its side too.
 */
import { expect, it, vi } from 'vitest'
import { MOBILEFIRST } from '../simulator/mobilefirst/MobileFirstServer'
import type { Session } from '../simulator/bank/Sessions'
import { useApp } from './app'
import { inApp } from './inside'
import { holdBack, holdReplies, loseConnection, page, passTime, sleep } from './phone'
import {
  button,
  chooseInMenu,
  fillIn,
  messageBox,
  readPage,
  sees,
  seesHeading,
  signOut,
  takeMessage,
  tap,
} from './words'

const app = useApp()
/**
 * In milliseconds: 60 × 60 × 1000.
 */
const HOUR = 3_600_000

/** Whether the bank still has a session that has begun since. */
function watchSessions(): () => boolean {
  // The spy notes sessions from this call on, so it has to be set before the sign-in that it
  // should see. The returned function looks their keys up anew each time, and so turns false once
  // the bank has dropped them.
  const { sessions } = app.bank
  const begun = vi.spyOn(sessions, 'begin')
  return () => begun.mock.results.some(({ value }) => sessions.find((value as Session).sessKey))
}

// Two ways to let the hour pass, each with both hosts.
it.each([
  ['lies on the table', passTime, ''],
  ['has slept', sleep, ''],
  ['lies on the table', passTime, MOBILEFIRST],
  ['has slept', sleep, MOBILEFIRST],
])('a phone that %s for an hour shows nothing of its customer, only why', async (_title, wait, host) => {
  const isOpen = watchSessions()
  await app.signIn('retail', host)
  await sees('School fees')
  // Leaves the log-out question open on purpose: the time-out has to replace it, and no message
  // may be left once the notice is closed.
  await tap('Log out')
  await messageBox().getByText('Are you sure').waitFor()
  await wait(HOUR)
  await messageBox().getByText('Session has expired').waitFor()
  await expect.poll(() => page.getByText('School fees').count()).toBe(0)
  await expect.poll(isOpen, { message: 'The bank has ended the session' }).toBe(false)
  await takeMessage()
  await button('Log in').waitFor()
  expect(await messageBox().count()).toBe(0)
})

it('a sign-out that reaches the bank late ends no session but the one that has timed out', async () => {
  await app.signIn()
  await sees('School fees')
  // The key is read while the session lasts, since the held request is recognised by it in the
  // address.
  const { corvaneUserSessionId: former } = await inApp(({ root }) => ({ ...root.fields }))
  const release = await holdBack(`**/middleware;jsessionid=${former}`)
  await passTime(HOUR)
  await takeMessage()
  // Begins to watch after the time-out, so that only the second sign-in counts and the former
  // session can't make `isOpen` true.
  const isOpen = watchSessions()
  await fillIn({ Password: app.customer().password })
  await tap('Log in')
  await sees('School fees')
  // Waits for the response before letting the request go, or it could arrive unnoticed.
  const late = page.waitForResponse(`**/middleware;jsessionid=${former}`)
  release()
  await (await late).finished()
  // The late sign-out names the former session: that one is gone, and the new one must still be
  // open.
  expect([app.bank.sessions.find(former!), isOpen()]).toEqual([undefined, true])
  await chooseInMenu('Payees')
  await seesHeading('Payees')
})

it('who leaves without the new password that is due is forgotten, on the phone and at the bank', async () => {
  const isOpen = watchSessions()
  // Sets the demand afresh for each of the two ways to leave, and makes sure that a session is
  // open before it can be seen to end.
  const meetDemand = async () => {
    app.customer('expired').expired = ['password']
    await app.signIn('expired', '?phone=android')
    await seesHeading('Your password has expired')
    expect(isOpen()).toBe(true)
  }
  await meetDemand()
  await passTime(HOUR)
  expect(await takeMessage()).toContain('Session has expired')
  await expect.poll(isOpen).toBe(false)
  await button('I agree').waitFor()
  expect(await readPage()).not.toContain('password has expired')
  // The password typed at sign-in must not wait in memory for a change that nobody made.
  expect(await inApp(({ root }) => root.fields.corvaneUserPassword)).toBeFalsy()

  await meetDemand()
  await tap('Close the app')
  await tap('Yes')
  await page.waitForURL('about:blank')
  // Not polled, unlike above: by the time the app has closed, the bank must have ended the session
  // already.
  expect(isOpen()).toBe(false)
})

it('a time-out without a connection tells no more than that', async () => {
  await app.signIn()
  await sees('School fees')
  await loseConnection()
  await passTime(HOUR)
  expect(await takeMessage()).toContain('Session has expired')
  await button('Log in').waitFor()
  // Another hour on the sign-in page must not bring a second notice, as there is no session left
  // to expire.
  await passTime(HOUR)
  expect(await messageBox().count()).toBe(0)
})

it.each(['', MOBILEFIRST])(
  'who logs out sees nothing more of the account, however slow the line is: %s',
  async host => {
    await app.signIn('retail', host)
    await sees('School fees')
    // Holds the reply back, so the page can be examined while the app still waits for it.
    const release = await holdReplies('LogoutService')
    await signOut()
    // The last part of the pattern finds any amount with decimals, such as 74,210.00.
    await expect.poll(() => page.locator('body').innerText()).not.toMatch(/School fees|Meera|\d\.\d\d/)
    await page.getByRole('status').getByText('Please wait').waitFor()
    const inMemory = await inApp(({ root }) => JSON.stringify([root.dashboard.customerName, root.fields]))
    expect(inMemory).not.toContain('Meera')

    // After 15 seconds the app no longer waits for the bank, and says that the log-out holds for
    // this phone.
    await passTime(15_000)
    expect(await takeMessage()).toContain('logged out on this phone')
    await fillIn({ Password: app.customer().password })
    await tap('Log in')
    // The old reply arrives during the new sign-in, and must not disturb it.
    release()
    await sees('School fees')
  },
)

it('nothing of the account stays on screen while the app starts anew after a session that the bank has ended', async () => {
  await app.signIn()
  await sees('School fees')
  app.bank.failNext('GetPayeeListService', 'codedError')
  await chooseInMenu('Payees')
  await messageBox().waitFor()
  // Stops the JSON files that the app loads when it starts anew, which leaves time to see what the
  // screen shows in between.
  const release = await holdBack('**/*.json')
  await takeMessage()
  await expect.poll(() => page.locator('body').innerText()).not.toMatch(/School fees|\d\.\d\d/)
  release()
  await button('Log in').waitFor()
})
