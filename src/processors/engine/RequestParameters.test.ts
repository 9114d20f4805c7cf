import { reactive } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { rootDefaults, type RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import type { AppConfiguration, EventEntry } from '../workflow'
import { RequestParameters } from './RequestParameters'

type Answer = (value?: unknown) => void
type Platform = 'browser' | 'Android' | 'iPad'

const exec =
  vi.fn<(success: Answer, failure: Answer, service: string, action: string, args: unknown[]) => void>()

const DAY = '2026-04-05T00:00:00.000Z'
const MOMENT = new Date(2026, 3, 5, 9, 30)
const appVersionDetails: Partial<AppConfiguration> = {
  appConfigParams: [{ BUILD_TYPE: 'PWD' }, { BUILDTYPE: 'MPIN' }],
  appDetails: { appVersion: '1.2.3' },
  multiEntity: { bankid: 'DRB' },
}

function setUp(platform: Platform = 'browser', version = '10') {
  window.device = { platform, version, model: 'M1', manufacturer: 'Acme', uuid: 'u-1' }
  const root = reactive({
    ...rootDefaults(),
    appVersionDetails,
    userRequestId: '1234567890123456',
    MBLocale: 'es',
    payee: {
      name: 'Ada',
      secret: 'pin',
      none: null,
      list: [{ no: 'A1' }, { no: 'B2' }, { no: 'C3' }],
      empty: [],
      day: new Date(2026, 3, 5),
      days: [{ on: new Date(2026, 3, 5) }],
      moment: MOMENT,
    },
  }) as unknown as RootScope
  root.fields.corvaneMbParam = 'token-1'
  const services = {
    MBaaS: {
      isMobileWEBEnv: () => platform === 'browser',
      isAndroidEnv: () => platform === 'Android',
      isIPhoneEnv: () => false,
      isIPadEnv: () => platform === 'iPad',
      getEnvironment: () => platform,
    },
    EncryptDecryptService: { load: async () => {}, encryption: (value: string) => `sealed(${value})` },
  } as unknown as Services
  const parameters = new RequestParameters(root, services)
  const build = async (entry: Partial<EventEntry>, encrypt = false) => {
    const list = await parameters.getModelParameters({ eventName: 'onPay', ...entry }, encrypt)
    expect(list).toHaveLength(1)
    return JSON.parse(list[0] as string) as Record<string, unknown>
  }
  return { root, parameters, build }
}

beforeEach(() => {
  window.cordova = { exec }
})
afterEach(() => {
  exec.mockReset()
  delete window.cordova
  delete window.device
})

describe('request parameters', () => {
  it('add what the app and the phone tell with every request', async () => {
    const { root, build } = setUp()
    const print = `${navigator.userAgent}||1.2.3||browser`
    expect(await build({ parameters: { BUILDTYPE: 'payee.name', PAYEE: 'payee.name' } })).toEqual({
      BUILDTYPE: 'MPIN',
      PAYEE: 'Ada',
      BUILD_TYPE: 'PWD',
      USER_REQUEST_ID: '1234567890123456',
      BANK_ID: 'DRB',
      MBLocale: 'es',
      secureSHA: '0',
      machineFingerPrint: print,
      IPADDRESS: '127.0.0.0',
      deviceID: '',
      APP_VERSION: '1.2.3',
    })
    expect(root.machineFingerPrint).toBe(print)
  })

  const secret = { parameters: { P: 'payee.secret', N: 'payee.name' }, sensitiveFields: ['payee.secret'] }
  const dynamic = { parameters: { DYNAMIC_VARS: ['payee.list,no,ACCT'] } }
  it.each<[string, Partial<EventEntry>, boolean, object]>([
    ['a value that is missing', { parameters: { A: 'payee.x.y', B: 'payee.none' } }, false, { B: null }],
    ['a list', dynamic, false, { ACCT1: 'A1', ACCT2: 'B2', ACCT3: 'C3' }],
    ['a list, encrypted', dynamic, true, { ACCT1: 'sealed(A1)', ACCT2: 'sealed(B2)', ACCT3: 'sealed(C3)' }],
    ['no list', { parameters: { DYNAMIC_VARS: ['payee.empty,no,E', 'payee.x,no,X'] } }, false, {}],
    ['a sensitive field', secret, true, { P: 'sealed(pin)', N: 'Ada' }],
    ['a sensitive field without encryption', secret, false, { P: 'pin', N: 'Ada' }],
    ['no sensitive field', { parameters: secret.parameters }, true, { P: 'pin', N: 'Ada' }],
    ['a day', { parameters: { D: 'payee.day', L: 'payee.days' } }, false, { D: DAY, L: [{ on: DAY }] }],
    ['a moment', { parameters: { D: 'payee.moment' } }, false, { D: MOMENT.toJSON() }],
    ['the token', { parameters: { mbparam: 'payee.name' } }, false, { mbparam: 'token-1' }],
    ['no token', { parameters: { mbparam: "''" } }, false, { mbparam: '' }],
  ])('send %s', async (_, entry, encrypt, expected) => {
    const { build } = setUp()
    const always = await build({}, encrypt)
    expect(await build(entry, encrypt)).toEqual({ ...always, ...expected })
  })

  it('hold what was there when the event was raised', async () => {
    const { root, build } = setUp()
    const sent = build(secret, true)
    Object.assign(root.payee, { name: 'later', secret: 'later' })
    expect(await sent).toMatchObject({ P: 'sealed(pin)', N: 'Ada' })
  })

  it('hand plain and complete data to servers that are not the bank', async () => {
    const { parameters } = setUp()
    const entry: EventEntry = {
      eventName: 'onAds',
      actionType: 'serviceExternal',
      parameters: { list: 'payee.list' },
    }
    const [fields] = (await parameters.getModelParameters(entry, false)) as [Record<string, unknown>]
    expect(fields).toMatchObject({ list: [{ no: 'A1' }, { no: 'B2' }, { no: 'C3' }], APP_VERSION: '1.2.3' })
    // Anything live can't be cloned.
    expect(structuredClone(fields)).toEqual(fields)
  })
})

describe('on a phone', () => {
  it.each<[Platform, string, string]>([
    ['Android', '7.1', '0'],
    ['Android', '8.0.0', '1'],
    ['Android', '10', '1'],
    ['iPad', '17.2', '1'],
  ])('%s %s seals the whole request (secureSHA %s)', async (platform, version, secureSHA) => {
    const { build } = setUp(platform, version)
    exec.mockImplementation(success => success('cipher:hash:more'))
    expect(await build({ parameters: { N: 'payee.name' } })).toEqual({ cdata: 'cipher', hdata: 'hash:more' })

    const [text] = exec.mock.calls[0]![4] as [string]
    expect(JSON.parse(text)).toMatchObject({
      N: 'Ada',
      secureSHA,
      machineFingerPrint: `${navigator.userAgent}||M1||Acme||u-1||Phone||${version}||1.2.3||${platform}`,
    })
  })

  it.each(['encrypt', 'urlEncrypt'])('sends nothing when "%s" fails', async broken => {
    const { build } = setUp('Android')
    exec.mockImplementation((success, failure, _service, action) =>
      action === broken ? failure('locked') : success('a:b'),
    )
    const entry = { parameters: { P: 'payee.secret' }, sensitiveFields: ['payee.secret'] }
    await expect(build(entry, true)).rejects.toBe('locked')
  })
})

it('a phone that has not got ready yet sends nothing in the clear', async () => {
  const { build } = setUp()
  window.device = undefined
  await expect(build({})).rejects.toThrow()
})

describe('the rolling token', () => {
  it.each<[string, EngineReply, string | undefined]>([
    ['of the body', { mbParam: 't2' }, 't2'],
    ['beside a response', { mbParam: 't2', invocationResult: { response: 'x', mbParam: 'no' } }, 't2'],
    ['of a step-up demand', { invocationResult: { action: 'OTP', mbParam: 't3' } }, 't3'],
    ['is cleared by a reply without one', {}, undefined],
  ])('%s', (_, reply, token) => {
    const { root, parameters } = setUp()
    const json = JSON.stringify(reply)
    parameters.setMbParam(reply)
    expect(root.fields.corvaneMbParam).toBe(token)
    expect(reply.invocationResult).toBeDefined()
    expect(JSON.stringify(reply)).toBe(json)
  })
})
