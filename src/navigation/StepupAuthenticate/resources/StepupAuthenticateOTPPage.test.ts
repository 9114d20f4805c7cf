/*
 * Tests the page for one-time codes, opened with a challenge already waiting on the root scope.
 * The first test fills in leftovers of an earlier confirmation and code, which opening the page
 * must clear.
 */
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { openPage } from '@tests/fixtures/context'
import StepupAuthenticateOTPPage from './StepupAuthenticateOTPPage.vue'

it('asks for nothing that the interrupted confirmation asked for, and shows no earlier code', async () => {
  const { root, find } = await openPage(StepupAuthenticateOTPPage, root => {
    root.StepupAuthenticate.initResponse([{ auth: 'Transaction Password' }])
    Object.assign(root.stepupAuthentication, {
      response: { action: 'SMS_OTP' },
      SMS_OTP: { smsOTP: '123456' },
    })
  })
  expect([root.isAuthorizationFlow, find<HTMLInputElement>('input')!.value]).toEqual([false, ''])
})

it('asks for each new code by a request of its own, which the bank can tell from the last one', async () => {
  const { root, services, tap } = await openPage(StepupAuthenticateOTPPage, root => {
    Object.assign(root.stepupAuthentication, { response: { action: 'SMS_OTP' }, SMS_OTP: { smsOTP: '' } })
  })
  // Starts with the empty id, so a size of 3 below means that both taps made an id, each different
  // from the other.
  const ids = ['']
  vi.spyOn(services.ActionProcessor, 'setEvent').mockImplementation(async () => {
    ids.push(root.userRequestId)
    return undefined
  })
  for (let taps = 0; taps < 2; taps += 1) {
    // Enabled before each tap, with a tick for the page to show the link as usable.
    root.StepupAuthenticate.otpLinkenable = true
    await nextTick()
    await tap(root.appLiterals.APP.STEPUP_AUTHENTICATION.REGENERATE_OTP)
  }
  expect(new Set(ids).size).toBe(3)
})
