import { expect, it } from 'vitest'
import { createContext } from '@/createContext'
import { makeViewModels } from './lifecycle'
import { journeyViewModels, viewModelNames } from './registry'

function start() {
  const context = createContext()
  makeViewModels(context)
  return context.root
}

it('makes a journey anew, and keeps what lives for the whole run', () => {
  const root = start()
  const before = Object.fromEntries(viewModelNames.map(name => [name, root[name]]))
  root.reinitialiseViewModel()
  expect(viewModelNames.filter(name => root[name] !== before[name]).sort()).toEqual(
    [...journeyViewModels].sort(),
  )
})

it('has forgotten the customer after a sign-out', () => {
  const root = start()
  const inMemory = () =>
    JSON.stringify(root, (name, value: unknown) => (name === 'context' ? undefined : value))
  root.isUserLoggedIn = true
  Object.assign(root.fields, { corvaneUserPassword: 'secret', custid: 'secret' })
  Object.assign(root.stepupAuthentication, { response: { sessKey: 'secret' }, SMS_OTP: { smsOTP: 'secret' } })
  root.forcePasswordModel = { customer: 'secret' }
  root.prevRequest = { adapter: 'PayService', procedure: 'processRequest', parameters: ['secret'] }
  root.dashboard.customerName = 'secret'
  root.appActivation.userMPIN = 'secret'
  root.register.loginModel.password = 'secret'
  expect(inMemory().split('secret')).toHaveLength(10)

  root.isUserLoggedIn = false
  expect(inMemory()).not.toContain('secret')
})
