/*
 * Drives two code links of a started app on fake time. Both rest on the one timer of the root, so
 * a rest that another cuts short opens its link without being counted, while a counted rest that
 * runs out raises `noOfRetries`.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

afterEach(() => void vi.useRealTimers())

it('counts one rest at a time, three times in a journey', async () => {
  const { root } = await startedContext(['myProfile'])
  const { myProfile, StepupAuthenticate: stepup } = root
  vi.useFakeTimers()
  const pass = (seconds: number) => void vi.advanceTimersByTime(seconds * 1000)

  myProfile.resetOTPClick2()
  myProfile.disableOTPClick1()
  pass(10)
  expect([root.timerDisplay, myProfile.otpLinkenable1]).toEqual([20, false])

  // Another page begins a rest of its own: the first link must not stay closed for good.
  stepup.disablePrimaryOTPClick()
  expect([root.timerDisplay, myProfile.otpLinkenable1, stepup.otpLinkenable]).toEqual([120, true, false])
  pass(120)
  expect([stepup.otpLinkenable, root.noOfRetries]).toEqual([true, 0])

  for (const used of [1, 2, 3]) {
    myProfile.disableOTPClick1()
    pass(30)
    expect([myProfile.otpLinkenable1, root.noOfRetries]).toEqual([true, used])
  }
  myProfile.disableOTPClick1()
  // With `noOfRetries` at 3 no timer is started, so even ten times the usual 30 seconds don't open
  // the link.
  pass(300)
  expect(myProfile.otpLinkenable1).toBe(false)
  myProfile.resetOTPClick1()
  myProfile.disableOTPClick1()
  root.tellNewCode({ responsesList: [{ errorMessage: 'No code was sent.' }] })
  expect([myProfile.otpLinkenable1, root.noOfRetries]).toEqual([true, 0])
})
