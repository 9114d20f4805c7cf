import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { ViewModel } from './ViewModel'

it('makes a journey anew, and keeps what lives for the whole run', async () => {
  const { root } = await startedContext()
  const before = Object.entries(root).filter(([, held]) => held instanceof ViewModel)
  root.reinitialiseViewModel()
  const kept = before.filter(([name, held]) => Reflect.get(root, name) === held).map(([name]) => name)
  expect(before).toHaveLength(31)
  expect(kept.sort().join(' ')).toBe(
    'appActivation dashboard jsonStore menuProfile mobileAppConfig myProfile pendingApproval scanQRCode utils',
  )
  expect(root.moveMoney.payeeObj).toBe(root.payee)
})

it('has forgotten the customer after a sign-out', async () => {
  const { root } = await startedContext()
  const inMemory = () =>
    JSON.stringify(root, (name, value: unknown) => (name === 'context' ? undefined : value))
  root.isUserLoggedIn = true
  Object.assign(root.fields, { corvaneUserPassword: 'secret', custid: 'secret' })
  Object.assign(root.stepupAuthentication, { response: { sessKey: 'secret' }, SMS_OTP: { smsOTP: 'secret' } })
  root.forcePasswordModel = { customer: 'secret' }
  root.prevRequest = { adapter: 'PayService', procedure: 'processRequest', parameters: ['secret'] }
  root.dashboard.customerName = 'secret'
  root.appActivation.userMPIN = 'secret'
  root.myProfile.userProfilePic = 'secret'
  root.register.loginModel.password = 'secret'
  root.pendingApproval.reason = 'secret'
  expect(inMemory().split('secret')).toHaveLength(12)

  root.isUserLoggedIn = false
  expect(inMemory()).not.toContain('secret')
})
