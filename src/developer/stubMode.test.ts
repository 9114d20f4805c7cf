import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { startEngine, texts } from '@tests/fixtures/engine'
import { chooseStubMode } from './stubMode'
import { UIStubsService, type StubEntry } from './UIStubsService'

vi.mock('./devMode', () => ({ DEV_MODE: true }))

const entry = (adapter: string, RESPONSE: object, fields?: object): StubEntry => ({
  REQUEST: { adapter, parameters: fields && [fields] },
  RESPONSE,
})

describe('the table', () => {
  const LOCATOR = 'JSONLocationService'
  const builtIn = [
    entry('Pay', { id: 'first' }, { amount: 1 }),
    entry('Pay', { id: 'second' }),
    entry(LOCATOR, { id: 'nearby' }),
    entry(LOCATOR, { id: 'found' }, { searchString: '' }),
  ]

  it.each<[what: string, adapter: string, fields: object, stubdata: object | undefined, id?: string]>([
    ['the first entry answers, whatever is asked', 'Pay', { searchString: 'x' }, undefined, 'first'],
    ['letter case counts', 'pay', {}, undefined],
    ['the locator lists what is nearby', LOCATOR, { latitude: 1 }, undefined, 'nearby'],
    ['a search needs an entry for searches', LOCATOR, { searchString: 'x' }, undefined, 'found'],
    ['and gets no other', LOCATOR, { searchString: 'x' }, [entry(LOCATOR, { id: 'own' }, { radius: 1 })]],
    ['an own table answers, past broken entries', 'Pay', {}, [null, {}, entry('Pay', { id: 'own' })], 'own'],
    ['it is not merged', 'Pay', {}, []],
    ['one that is no list has no entries', 'Pay', {}, entry('Pay', { id: 'own' })],
  ])('%s', (_what, adapter, fields, stubdata, id) => {
    const root: Pick<RootScope, 'stubdata'> = {}
    const stubs = new UIStubsService(root, builtIn)
    root.stubdata = stubdata
    const reply = stubs.getResponse({
      adapter,
      procedure: 'processRequest',
      parameters: [JSON.stringify(fields)],
    })
    expect(reply).toEqual(id && { id })
  })
})

it.each([
  [true, 'true', true],
  [true, 'TRUE', false],
  [true, null, false],
  [false, 'true', false],
])('developer mode %s with the stored setting %s', (devMode, stored, isStubbed) => {
  localStorage.clear()
  if (stored) localStorage.setItem('isStubbed', stored)
  const root = { devMode } as RootScope
  chooseStubMode(root, {})
  expect(root.isStubbedVersion).toBe(isStubbed)
})

describe('the engine on stubs', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  const good = (response: unknown = { responsesList: [{}] }) => ({
    invocationResult: { isSuccessful: true, response },
  })
  const asText = (record: object) => good(JSON.stringify({ responsesList: [record] }))

  async function start(...table: StubEntry[]) {
    const app = await startEngine()
    app.root.isStubbedVersion = true
    app.services.UIStubsService = new UIStubsService(app.root, table)
    app.services.StepupAuthenticateProcessor._isInitialized = true
    app.services.MBaaS.logoutFromQTBRealm = vi.fn()
    return app
  }
  const answered = <T>(event: Promise<T>) => vi.advanceTimersByTimeAsync(200).then(() => event)

  it('sends nothing, answers after a moment, and keeps the table from what pages write', async () => {
    const { engine, calls, page } = await start(entry('payService', good()), entry('payAgainService', good()))
    const event = engine.setEvent('pay')
    await vi.advanceTimersByTimeAsync(199)
    expect(page()).toBe('the loader')
    ;(await answered(event))!.responsesList!.push({})
    expect(page()).toBe('Paid')
    await answered(engine.setEvent('payAgain'))
    expect((await answered(engine.setEvent('pay')))?.responsesList).toHaveLength(1)
    expect(calls).toEqual([])
  })

  it.each<[what: string, reply: object | undefined, page: string, message?: string]>([
    ['no entry', undefined, 'Pay', 'The stub table has no reply for payService.'],
    ['errors', asText({ errors: ['x'] }), 'Pay', texts.INT_SYS_ERROR],
    ['a message', asText({ errorMessage: 'No.', forceLoginPassword: 'TRUE' }), 'Pay', 'No.'],
    ['a generic message, which does not count', asText({ genericErrorMsg: 'No.' }), 'Paid'],
    ['a message in a record', good({ responsesList: [{ errorMessage: 'No.' }] }), 'Pay', 'No.'],
  ])('%s', async (_what, reply, page, message) => {
    const app = await start(...(reply ? [entry('payService', reply)] : []))
    await answered(app.engine.setEvent('pay'))
    expect([app.page(), app.message()]).toEqual([page, message])
  })

  it.each([
    ['a good reply', [entry('AuthenticationService', good())], true],
    ['a refusal', [entry('AuthenticationService', asText({ errorMessage: 'No.' }))], false],
    ['no entry', [], false],
  ])('signs out without the realm, and in only with a good reply: %s', async (_what, table, signsIn) => {
    const { engine, root, services, page } = await start(entry('LogoutService', good()), ...table)
    root.isUserLoggedIn = true
    await answered(engine.setGlobalEvent('onLogoutClickOK'))
    expect([page(), engine.isUserLoggedIn()]).toEqual(['RetailUserLoginPage', false])
    expect(services.MBaaS.logoutFromQTBRealm).not.toHaveBeenCalled()
    await answered(engine.setEvent('onLoginClick'))
    expect(engine.isUserLoggedIn()).toBe(signsIn)
  })
})
