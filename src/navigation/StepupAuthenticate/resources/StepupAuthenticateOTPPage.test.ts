import { expect, it } from 'vitest'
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
