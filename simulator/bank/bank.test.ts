// @vitest-environment node
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest'
import { CLIENT_IDS, ONE_TIME_PASSWORD } from '../activations'
import { seal } from '../seal'
import type { Simulator } from '../server'
import { ask, post, startWithSmallApp } from '../testing'
import type { Adapter } from './adapter'
import { adapters } from './adapters'
import type { FailureKind } from './failures'

const RETAIL = { userId: 'retail', password: 'Retail@123' }

/**
 * One simulator serves the whole run, so a failure or hold ordered in one test must be used up
 * there, or a later test's call meets it.
 */
let simulator: Simulator
const bank = (adapter: string, fields: object, sessKey?: string) =>
  ask(simulator.url, adapter, fields, sessKey)

/**
 * Answers the first record whether or not the sign-in worked, so a refused one comes back with an
 * errorMessage instead of throwing.
 */
async function signIn(fields: object = RETAIL) {
  const { responsesList } = await bank('AuthenticationService', fields)
  return responsesList![0]!
}

/** An adapter for signed-in customers, as features add them. */
const known: Record<string, Adapter> = adapters
/**
 * Probes whether a session is still usable: the record holds the name if it is, and an errorCode
 * or errorMessage if not. With mbparam it also presents a token.
 */
const nameOf = async (sessKey?: string, mbparam?: string) =>
  (await bank('NameService', { mbparam }, sessKey)).responsesList![0]!

// The entry goes into the same adapters object that the bank looks calls up in, so it has to be
// deleted again afterwards.
beforeAll(async () => {
  known.NameService = ({ session }) => [{ name: session.customer.name }]
  simulator = await startWithSmallApp()
})
afterAll(() => {
  delete known.NameService
  return simulator.close()
})
// One test moves the clock forward. Left like that, the later ones would run at a wrong time.
afterEach(() => vi.useRealTimers())

describe('signing in', () => {
  it('tells who the customer is and opens a session', async () => {
    const reply = await bank('AuthenticationService', RETAIL)
    const info = reply.responsesList![0]!

    // The token comes twice, beside the records and within the first one, and both must agree.
    expect(reply).toMatchObject({ isSuccessful: 'true', mbParam: info.mbParam })
    expect(info).toMatchObject({ customerName: 'Meera Pillai', userType: '1' })
    expect(info.operativeAccountsList).toContainEqual(expect.objectContaining({ balance: '48250.75 INR' }))
    expect(await nameOf(info.sessKey)).toMatchObject({ name: 'Meera Pillai', sessKey: info.sessKey })
  })

  it('takes the one-time value of an activated phone in place of the password', async () => {
    const phone = { userId: 'retail', otp: ONE_TIME_PASSWORD, clientId: CLIENT_IDS.retail }
    expect(await signIn(phone)).toHaveProperty('sessKey')
  })

  // The first case differs from the right password only in its first letter. The last has the
  // right one-time value but sends no clientId.
  it.each([
    ['a wrong password', { userId: 'retail', password: 'retail@123' }],
    ['an unknown user', { userId: 'nobody', password: 'Retail@123' }],
    ['a wrong one-time value', { userId: 'retail', otp: '000000', clientId: CLIENT_IDS.retail }],
    ['a phone that is not activated', { userId: 'expired', otp: ONE_TIME_PASSWORD }],
  ])('refuses %s', async (_case, fields) => {
    const record = await signIn(fields)
    expect(record.errorMessage).toBeTruthy()
    expect(record).not.toHaveProperty('sessKey')
  })

  // The password is right but too old, so the reply asks for a new one, and whatever key it brings
  // opens no other adapter.
  it('asks for a new password when the old one has expired', async () => {
    const record = await signIn({ userId: 'expired', password: 'Expired@123' })
    expect(record).toMatchObject({ forceLoginPassword: 'TRUE', errorMessage: expect.any(String) })
    expect(await nameOf(record.sessKey)).toHaveProperty('errorCode')
  })
})

describe('the form', () => {
  it('may be sealed', async () => {
    expect(await signIn(await seal(JSON.stringify(RETAIL)))).toHaveProperty('customerName')
  })

  // Only hdata is taken from the second sealing, so it no longer fits the rest of the first.
  it('is refused when it was changed on the way', async () => {
    vi.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
    const sealed = await seal(JSON.stringify(RETAIL))
    const { hdata } = await seal('{"userId":"company"}')
    expect((await post(simulator.url, 'AuthenticationService', { ...sealed, hdata })).status).toBe(400)
  })

  // The parameter is plain text where a form in JSON is expected. A parser's error can quote its
  // input, so the warning has to leave that out.
  it('is not quoted in the log when it is broken', async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
    const body = `parameters=${encodeURIComponent('{"adapter":"LogoutService","parameters":["Retail@123"]}')}`
    expect((await fetch(`${simulator.url}/middleware`, { method: 'POST', body })).status).toBe(400)
    expect(warn).toHaveBeenLastCalledWith(expect.not.stringContaining('Retail'))
  })

  it('carries a photo beside the request', async () => {
    // This adapter is an object with open, not a function, and answers although the request brings
    // no session key.
    known.PhotoService = { open: ({ photo }) => [{ photo }] }
    const request = encodeURIComponent(JSON.stringify({ adapter: 'PhotoService', parameters: ['{}'] }))
    // The photo arrives once as it is and once percent-encoded. Ordinary form decoding would turn
    // the bare plus sign into a space, yet both must give the same text.
    for (const data of ['/9j/4A+b==', encodeURIComponent('/9j/4A+b==')]) {
      const body = `parameters=${request}&data=${data}`
      const response = await fetch(`${simulator.url}/middleware`, { method: 'POST', body })
      expect(await response.json()).toMatchObject({ responsesList: [{ photo: '/9j/4A+b==' }] })
    }
    delete known.PhotoService
  })
})

describe('a session', () => {
  // Each use starts the five minutes anew: the second name is asked for 8 minutes after the
  // sign-in, but only 4 after the first.
  it('ends after five idle minutes, unless a request is on its way', async () => {
    const { sessKey } = await signIn()
    const minute = 60_000
    // Only Date is faked. The calls go over real HTTP, which would hang if its timers stood still.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 4 * minute })
    expect(await nameOf(sessKey)).toHaveProperty('name')
    vi.setSystemTime(Date.now() + 4 * minute)
    expect(await nameOf(sessKey)).toHaveProperty('name')
    // With a request announced, even 9 minutes without a call don't end the session.
    simulator.bank.sessions.awaitRequest(sessKey!)
    vi.setSystemTime(Date.now() + 9 * minute)
    expect(await nameOf(sessKey)).toHaveProperty('name')
    // One millisecond past the limit the session is over, and announcing a request now doesn't
    // bring it back.
    vi.setSystemTime(Date.now() + 5 * minute + 1)
    simulator.bank.sessions.awaitRequest(sessKey!)
    expect(await nameOf(sessKey)).toEqual({ errorCode: 101, genericErrorMsg: '' })
  })

  // Being replaced has its own code, 105, where idling or signing out gives 101. The company's
  // session, opened in between, must survive.
  it('ends when the same customer signs in again', async () => {
    const { sessKey: first } = await signIn()
    const { sessKey: other } = await signIn({ userId: 'company', password: 'Company@123' })
    const { sessKey: second } = await signIn()
    expect(await nameOf(first)).toEqual({ errorCode: 105, genericErrorMsg: '' })
    expect(await nameOf(second)).toHaveProperty('name')
    expect(await nameOf(other)).toHaveProperty('name')
  })

  // The second round sends a key whose session has already ended and must get the same reply.
  // toEqual also makes sure that no session key or token comes with it.
  it('ends when the customer signs out, which also works twice', async () => {
    const { sessKey } = await signIn()
    for (const _time of [1, 2]) {
      expect(await bank('LogoutService', {}, sessKey)).toEqual({
        isSuccessful: 'true',
        responsesList: [{ message: expect.any(String) }],
      })
    }
    expect(await nameOf(sessKey)).toMatchObject({ errorCode: 101 })
  })

  // Both calls sent together with the first token are answered, since neither reply had come back
  // yet. Using the second token proves that it has arrived, and only from then on is the first one
  // too late.
  it('takes a token until a newer one has come back', async () => {
    const { sessKey, mbParam } = await signIn()
    const first = mbParam as string
    const replies = await Promise.all([nameOf(sessKey, first), nameOf(sessKey, first)])
    const second = replies[1].mbParam as string
    expect(second).not.toBe(first)
    expect(await nameOf(sessKey, second)).toHaveProperty('name')
    // What has come late is refused, and the customer goes on.
    expect(await nameOf(sessKey, first)).toMatchObject({ errorMessage: expect.stringContaining('too late') })
    expect(await nameOf(sessKey, second)).toHaveProperty('name')
    // The order matters: the unknown token ends the session, so the token that worked a moment ago
    // now gets 109 as well.
    for (const token of ['of somebody else', second]) {
      expect(await nameOf(sessKey, token)).toEqual({ errorCode: 109, genericErrorMsg: '' })
    }
  })
})

describe('failures on purpose', () => {
  // Orders a failure and calls at once. If others are still queued, this call meets the oldest of
  // them, not the one just ordered.
  const fail = async (kind: FailureKind) => {
    simulator.bank.failNext('AuthenticationService', kind)
    const response = await post(simulator.url, 'AuthenticationService', RETAIL)
    return { status: response.status, body: await response.text() }
  }

  // With businessError queued first, the call inside fail('httpError') gets that one, with status
  // 200. The next call gets the 503, and the one after it succeeds.
  it('happen once, in the order in which they were ordered', async () => {
    simulator.bank.failNext('AuthenticationService', 'businessError')
    expect(await fail('httpError')).toMatchObject({
      status: 200,
      body: expect.stringContaining('errorMessage'),
    })
    expect((await post(simulator.url, 'AuthenticationService', RETAIL)).status).toBe(503)
    expect(await signIn()).toHaveProperty('customerName')
  })

  it('cut the connection, or send what is no reply', async () => {
    await expect(fail('dropped')).rejects.toThrow()
    const { status, body } = await fail('notJson')
    expect(status).toBe(200)
    expect(() => JSON.parse(body) as unknown).toThrow()
  })

  // The ordered failure takes the place of the sign-out, so the record still carries the session
  // key.
  it('leave a signed-in customer the session', async () => {
    const { sessKey } = await signIn()
    simulator.bank.failNext('LogoutService', 'businessError')
    const { responsesList } = await bank('LogoutService', {}, sessKey)
    expect(responsesList![0]).toMatchObject({ errorMessage: expect.any(String), sessKey })
  })

  // The hold applies to one request only. The first sign-in waits, while the second passes it and
  // is answered.
  it('hold a request back until it is released', async () => {
    const release = simulator.bank.holdNext('AuthenticationService')
    let isAnswered = false
    const reply = signIn().finally(() => (isAnswered = true))
    expect(await signIn()).toHaveProperty('customerName')
    expect(isAnswered).toBe(false)
    release()
    expect(await reply).toHaveProperty('customerName')
  })

  // Every plain object inherits a property named constructor, so a bare lookup by name would find
  // something here.
  it('tell an adapter that does not exist', async () => {
    vi.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
    expect(await bank('constructor', {})).toEqual({ errorCode: 'PROCEDURE_ERROR' })
  })
})
