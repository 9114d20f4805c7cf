/*
 * Drives the simulated phone through `window.cordova.exec`, as the app does, on both platforms.
 * Each test opens its own page, which loads the phone script afresh for the address it needs, and
 * then checks what the sealing service and the authenticator answer.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { MPIN, ONE_TIME_PASSWORD } from '../activations'
import { unseal } from '../seal'

async function openPage(phone: string): Promise<void> {
  // The phone script reads the address while it loads, so a cached module would keep the platform
  // of the test before.
  vi.resetModules()
  window.history.replaceState(null, '', `?phone=${phone}`)
  await import('./phone')
}

const exec = (service: string, action: string, argument?: unknown) =>
  new Promise((resolve, reject) => window.cordova!.exec(resolve, reject, service, action, [argument]))

// With nothing stored, the authenticator starts again from the customers and the MPIN in
// `activations`.
beforeEach(() => localStorage.clear())

it.each([
  ['android', 'CorvaneParamSensitizer', 'urlEncrypt'],
  ['ios', 'URLEncryptor', 'encryptionURL'],
])('seals requests on %s for the bank to read', async (phone, service, action) => {
  await openPage(phone)
  // The sealed text is two parts joined by a colon, and `more` would catch a third.
  const [cdata = '', hdata = '', ...more] = String(await exec(service, action, '{"name":"Zoë"}')).split(':')
  expect(more).toEqual([])
  expect(await unseal({ cdata, hdata })).toBe('{"name":"Zoë"}')
  expect(await exec(service, 'hashURL', '{"name":"Zoë"}')).toBe(hdata)
})

it('refuses a service that the phone does not have', async () => {
  await openPage('ios')
  // The bridge looks the action up before it starts any promise, so this throws at once and does
  // not call the failure callback.
  expect(() => window.cordova!.exec(vi.fn(), vi.fn(), 'CorvaneParamSensitizer', 'urlEncrypt', [''])).toThrow()
})

describe('the authenticator', () => {
  it('gives the right value for the right MPIN only, and none to strangers', async () => {
    await openPage('android')
    const login = (userID: string, userMPIN: string) => exec('VAzor', 'login', { userID, userMPIN })
    expect(await login('Retail', MPIN)).toMatchObject({
      clientID: expect.any(String),
      otp: ONE_TIME_PASSWORD,
    })
    // The user id is now in lower case, yet it finds the same customer: ids are compared trimmed
    // and in lower case.
    expect(await login('retail', '4321')).not.toMatchObject({ otp: ONE_TIME_PASSWORD })
    expect(await login('stranger', MPIN)).toEqual({ clientID: '', otp: '' })
  })

  it('leaves a new MPIN to the bank when the address says so', async () => {
    await openPage('android&trouble=unconfirmed')
    const answer = await exec('VAzor', 'change', { userID: 'retail', oldPin: MPIN, newPin: '2222' })
    expect(answer).toMatchObject({ changeMPINDone: 'FALSE', otp: ONE_TIME_PASSWORD })
  })

  it('binds a customer, changes the MPIN and lets go, and answers in text on iPhones', async () => {
    await openPage('ios')
    const ask = async (action: string, argument: object) =>
      JSON.parse(String(await exec('VAzor', action, { userID: 'new', ...argument }))) as unknown
    const phone = { userMPIN: '1111', clientID: 'N-1' }
    // Without a seed nothing is stored, so the next call is the one that binds the customer.
    expect(await ask('active', phone)).toEqual({ status: false })
    expect(await ask('active', { ...phone, seed: '7' })).toEqual({ status: true })
    expect(await ask('change', { oldPin: '9999', newPin: '2222' })).toBe('')
    await ask('change', { oldPin: '1111', newPin: '2222' })
    expect(await ask('login', { userMPIN: '2222' })).toEqual({ clientID: 'N-1', otp: ONE_TIME_PASSWORD })
    await ask('deleteUser', {})
    expect(await ask('userExist', {})).toEqual({ status: false, clientID: '' })
  })
})
