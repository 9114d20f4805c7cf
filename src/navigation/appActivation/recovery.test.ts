/*
 * Opens two pages for recovering a password and checks what they show and raise: whom the phone
 * remembers, and when another code may be asked for. Timers and local storage outlive a test, so
 * both are put back after each one.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import ForgotPasswordAuthenticatePage from './resources/ForgotPasswordAuthenticatePage.vue'
import ForgotPasswordUserIDPage from './resources/ForgotPasswordUserIDPage.vue'

afterEach(() => {
  vi.useRealTimers()
  localStorage.clear()
})

// A remembered customer id wins over the user id, which is shown when that id is empty. A
// remembered customer can't edit the field but can submit.
it.each<[remembered: [userId: string, custid: string] | undefined, shown: string]>([
  [undefined, ''],
  [['retail', '100042317'], '100042317'],
  [['retail', ''], 'retail'],
])('goes on with whom the phone remembers: %j', async (remembered, shown) => {
  const { find } = await openPage(ForgotPasswordUserIDPage, root => {
    if (remembered) root.saveUserId(remembered[0], 'Meera', remembered[1])
  })
  const { value, disabled } = find<HTMLInputElement>('input')!
  expect([value, disabled]).toEqual([shown, Boolean(remembered)])
  expect(find<HTMLButtonElement>('#submitButton')!.disabled).toBe(!remembered)
})

it('lets the customer ask for another code after a while, and at once when none was sent', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { root, events, tap } = await openPage(ForgotPasswordAuthenticatePage)
  await tap('Send a new OTP')
  expect(events).toEqual([])
  vi.advanceTimersByTime(30_000)
  await tap('Send a new OTP')
  // The tap before it raised the event, so this one, with no time passed, must add nothing.
  await tap('Send a new OTP')
  expect(events).toEqual(['onRegenOtp|root.tellNewCode'])
  // Only a failure of `onRegenOtp` itself ends the wait; one of another event leaves the link off.
  const fail = (eventName: string) =>
    (root.lastFailure = { eventName, error: {}, isRefusal: false, refusesSecrets: false })
  fail('onForgotPwdAuthClick')
  expect(root.myProfile.otpLinkenable1).toBe(false)
  fail('onRegenOtp')
  expect(root.myProfile.otpLinkenable1).toBe(true)
})
