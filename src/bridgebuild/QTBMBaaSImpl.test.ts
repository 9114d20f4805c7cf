import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { DeviceFacts, PhoneBridge } from '@/plugins/bridge'
import type { AdapterRequest } from '@/utils/connection/messages'
import type { DocumentStore } from '@/utils/store/DocumentStore'
import { answerPosts, type AnswerPost } from '@tests/fixtures/posts'
import { QTBMBaaSImpl } from './QTBMBaaSImpl'

/**
 * The record of a call that got no usable answer. An HTTP status, where there was one, is added to
 * it, as in the row for 503.
 */
const UNREACHED = { errorMsg: 'Service Invocation error', errorCode: 'UNRESPONSIVE_HOST' }
/**
 * The text comes from NO_RESULT in the scope built below, so the two have to stay equal.
 */
const NO_RESULT = { errorMsg: 'Check first' }
/**
 * The sessKey is written to the session that made the call, which lets a test see whose session a
 * reply touched.
 */
const REPLY = JSON.stringify({ isSuccessful: 'true', responsesList: [{ sessKey: 'new' }] })

/**
 * The parameter holds a letter outside ASCII and an ampersand. Sent without escaping, the
 * ampersand would end the form field in the middle of the JSON.
 */
const request: AdapterRequest = {
  adapter: 'AccountService',
  procedure: 'processRequest',
  parameters: ['{"name":"Zoë & Co"}'],
}
const android = { platform: 'Android', version: '14', uuid: 'u-1' } as DeviceFacts

let root: RootScope
let services: Services
/**
 * Read by the stubbed fetch at the time of the call, so a test can still change it after the
 * common setup.
 */
let certPinning: unknown
const bank = vi.fn<AnswerPost>()

beforeEach(() => {
  certPinning = 'N'
  root = {
    devMode: false,
    isUserLoggedIn: true,
    stepupAuthentication: { isEnabled: false },
    fields: { corvaneUserSessionId: '' },
    appVersionDetails: { enableURLEncrypt: 'true' },
    appLiterals: { APP: { ERROR_MESSAGE: { NO_RESULT: 'Check first' }, GENERIC_ERRORS: {} } },
    myProfile: { userProfilePicTemp: 'ab+/c==' },
  } as unknown as RootScope
  services = { Logger: { info: vi.fn() } } as unknown as Services
  // Makes a new Response for each call, since a body can be read only once. The reset also drops
  // the recorded calls, so calls[0] is the first post of the running test.
  bank.mockReset().mockImplementation(async () => new Response(REPLY))
  vi.stubGlobal('fetch', async () => Response.json({ CONTEXT_URL: 'https://bank/mw', certPinning }))
  answerPosts(bank)
})

// What is set on window outlives a test. A device left behind would make the next connection count
// as running on a phone instead of in a browser.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  delete window.device
  delete window.cordova
  delete window.documentStore
})

/**
 * Gives a connection that is not set up yet. It enters the service table afterwards, because its
 * constructor needs that table first.
 */
function create(): QTBMBaaSImpl {
  const connection = new QTBMBaaSImpl(root, services)
  Object.assign(services, { MBaaS: connection })
  return connection
}

async function connect(): Promise<QTBMBaaSImpl> {
  const connection = create()
  await connection.setupMbaasConnectivity()
  return connection
}

/**
 * Arrives with status 200 and then fails while its body is read. It is built once for the whole
 * module, so one row at most can use it.
 */
const cutShort = new Response(new ReadableStream({ start: reply => reply.error(new TypeError()) }))
const sentForm = () => bank.mock.calls[0]?.[0].body

describe('an adapter call', () => {
  it('posts the request as one form field', async () => {
    window.device = android
    const reply = await (await connect()).invokeService(request)

    expect(reply?.invocationResult.isSuccessful).toBe(true)
    // The headers are compared in full: the platform goes out in small letters, and a further
    // header would fail the test.
    expect(bank.mock.calls[0]?.[0]).toEqual({
      address: 'https://bank/mw',
      headers: {
        'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8;',
        deviceOS: 'android',
        osversion: '14',
      },
      body: `parameters=${encodeURIComponent(JSON.stringify(request))}`,
    })
  })

  // The session is named when the setting is true, as a text or as a truth value, and there is an
  // id. The first id has an equals sign and a colon, which must reach the address unescaped.
  it.each<[unknown, string | undefined, string]>([
    ['true', '0001aB==:n1', 'https://bank/mw;jsessionid=0001aB==:n1'],
    [true, 'abc', 'https://bank/mw;jsessionid=abc'],
    ['false', 'abc', 'https://bank/mw'],
    ['true', undefined, 'https://bank/mw'],
  ])('names the session in the address (%s, %s)', async (enableURLEncrypt, sessionId, address) => {
    Object.assign(root.appVersionDetails, { enableURLEncrypt })
    root.fields.corvaneUserSessionId = sessionId
    await (await connect()).invokeService(request)
    expect(bank.mock.calls[0]?.[0].address).toBe(address)
  })

  it('sends a photo once, beside the request, and leaves the request as it was', async () => {
    // The data in the parameters, 'ab', differs from the picture in the profile, so the test can
    // tell which of the two was sent.
    const upload = { ...request, adapter: 'UploadProfilePicService', parameters: ['{"data":"ab","id":"7"}'] }
    await (await connect()).invokeService(upload)
    // URLSearchParams reads a bare plus as a space. 'ab+/c==' comes back whole only if the plus
    // was escaped in the form.
    const form = new URLSearchParams(sentForm())
    expect(form.get('data')).toBe('ab+/c==')
    expect(JSON.parse(form.get('parameters')!)).toEqual({ ...upload, parameters: ['{"id":"7"}'] })
    // The caller's request still holds its data, so the photo has to be taken out of a copy.
    expect(upload.parameters).toEqual(['{"data":"ab","id":"7"}'])
  })

  // A JSON body of a failed post becomes the failure itself, with the status added. A page with
  // status 503 counts as unreached, while one with 413 leaves the bare status. With status 200 the
  // post succeeds, and it is the reading of the reply that fails.
  it.each<[string, () => Promise<Response>, object]>([
    ['there is no connection', () => Promise.reject(new TypeError('offline')), UNREACHED],
    ['the bank is down', async () => new Response('<html>', { status: 503 }), { ...UNREACHED, status: 503 }],
    [
      'the bank says why',
      async () => Response.json({ errorCode: 'X' }, { status: 500 }),
      { errorCode: 'X', status: 500 },
    ],
    ['the form is too long', async () => new Response('<html>', { status: 413 }), { status: 413 }],
    ['the reply is no reply', async () => new Response('<html>'), NO_RESULT],
    ['the reply is cut short', async () => cutShort, UNREACHED],
  ])('is rejected when %s', async (_name, answer, failure) => {
    bank.mockImplementation(answer)
    await expect((await connect()).invokeService(request)).rejects.toEqual(failure)
  })

  it('may take a slow line many minutes, and is given up when it gets no further', async () => {
    const connection = await connect()
    vi.useFakeTimers()
    // This post never settles, so nothing but the time limit can end the call.
    bank.mockReturnValue(new Promise(() => {}))
    const failed = vi.fn()
    connection.invokeService(request).catch(failed)
    // Ten parts 100 s apart make 1,000 s, far beyond the limit of 120 s. The call lives on because
    // each sign of progress starts the wait anew.
    for (let part = 0; part < 10; part += 1) {
      await vi.advanceTimersByTimeAsync(100_000)
      // The second argument handed to the bank's answer is the function that reports progress.
      bank.mock.calls[0]![1]()
    }
    // The last progress was 119,999 ms ago, one short of the limit. The next millisecond ends the
    // call.
    await vi.advanceTimersByTimeAsync(119_999)
    expect(failed).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1)
    expect(failed).toHaveBeenCalledExactlyOnceWith(UNREACHED)
  })

  it('answers too late to bring back a session that is over', async () => {
    const connection = await connect()
    const call = connection.invokeService(request)
    // The call took hold of the fields object when it was made. Putting another object in its
    // place, as a change of customer does, keeps the late sessKey 'new' out of the new session.
    root.fields = { ...root.fields, corvaneUserSessionId: 'of the next customer' }
    await call
    expect(root.fields.corvaneUserSessionId).toBe('of the next customer')
  })

  it.each([
    [new Response('<h1>Not found</h1>', { status: 404 }), 'status 404'],
    [Response.error(), 'offline, a wrong CONTEXT_URL, no leave for this origin, or no answer in time'],
  ])('that gets no reply is told to the log, without the session', async (reply, reason) => {
    // With an id and enableURLEncrypt set, the address that is posted to names the session. The
    // expected log line has the address without it.
    root.fields.corvaneUserSessionId = 'S1'
    bank.mockResolvedValue(reply)
    await expect((await connect()).invokeService(request)).rejects.toMatchObject(UNREACHED)
    expect(services.Logger.info).toHaveBeenCalledWith(`No reply from https://bank/mw: ${reason}`)
  })

  it('is not made before the connection is set up', async () => {
    // Uses create() and not connect(): a call before the setup fails like one that reached nobody,
    // and no post is tried.
    await expect(create().invokeService(request)).rejects.toEqual(UNREACHED)
    expect(bank).not.toHaveBeenCalled()
  })
})

describe('with certificate pinning', () => {
  const exec = vi.fn<PhoneBridge['exec']>()
  /** How the phone's HTTP service answers to each of its actions; it is silent to the others. */
  const answer = (actions: Record<string, (...callbacks: Parameters<PhoneBridge['exec']>) => void>) =>
    exec.mockReset().mockImplementation((...call) => actions[call[3]]?.(...call))

  // Runs after the outer setup, so this 'Y' replaces the 'N' set there.
  beforeEach(() => {
    certPinning = 'Y'
    window.device = android
    window.cordova = { exec }
  })

  it.each(['Y', 'y', 'yes', true])('calls go through the phone, which builds the form: %j', async said => {
    certPinning = said
    // The phone stays silent to enableSSLPinning here, and the post has to go out all the same.
    answer({ post: success => success({ data: REPLY }) })
    const connection = await connect()
    // A second setup must not switch pinning on again: the list below has enableSSLPinning once.
    await connection.setupMbaasConnectivity()
    const reply = await connection.invokeService(request)
    expect(reply?.invocationResult.isSuccessful).toBe(true)
    // The first three arguments of exec, two callbacks and the service name, are left out. The
    // parameters go over as plain JSON in an object, since the phone does the form encoding that a
    // browser post needs done beforehand.
    expect(exec.mock.calls.map(([, , , action, args]) => [action, ...args])).toEqual([
      ['enableSSLPinning', true],
      [
        'post',
        'https://bank/mw',
        { parameters: JSON.stringify(request) },
        expect.objectContaining({ deviceOS: 'android' }),
      ],
    ])
  })

  it('nothing is sent where the bank has said neither yes nor no', async () => {
    // Neither a yes nor the 'N' of the other tests. The setup fails instead of choosing a way, and
    // the connection stays closed to calls.
    certPinning = 'on'
    const connection = create()
    await expect(connection.setupMbaasConnectivity()).rejects.toThrow('certPinning')
    await expect(connection.invokeService(request)).rejects.toEqual(UNREACHED)
    expect(bank).not.toHaveBeenCalled()
  })

  // An object with a status is passed on as it is. Nothing, a bare text or an Error is replaced by
  // the common record, so callers need not tell them apart.
  it.each([
    [{ status: 495 }, { status: 495 }],
    [undefined, UNREACHED],
    ['No network', UNREACHED],
    [new Error('No such service'), UNREACHED],
  ])('the failure %o of the phone rejects the call', async (failure, record) => {
    answer({ post: (_success, fail) => fail(failure) })
    await expect((await connect()).invokeService(request)).rejects.toEqual(record)
  })

  it('a picture has the time that a slow line takes to send it', async () => {
    // No action is answered, so both calls below can end by their time limit alone.
    answer({})
    const connection = await connect()
    vi.useFakeTimers()
    const failed = vi.fn()
    const send = (picture: string) =>
      connection.invokeService({ ...request, parameters: [picture] }).catch(() => failed(picture.length))
    // 2,800,000 characters of 8 bits are 22,400,000 bits, which take 400 s at 56,000 bits a
    // second. That time comes on top of the wait for an answer.
    void send('x'.repeat(2_800_000))
    void send('')
    await vi.advanceTimersByTimeAsync(121_000)
    // The failure is told with the length of the picture, so [[0]] means that the empty call has
    // ended and the large one still waits.
    expect(failed.mock.calls).toEqual([[0]])
    // At 56 kbit/s it has just left.
    await vi.advanceTimersByTimeAsync(400_000)
    expect(failed).toHaveBeenCalledOnce()
    // The longer limit must still be a limit: with all timers run, the large call ends too.
    await vi.runAllTimersAsync()
    expect(failed).toHaveBeenCalledTimes(2)
  })

  it('nothing leaves a phone that refuses', async () => {
    answer({ enableSSLPinning: (_success, fail) => fail() })
    await expect((await connect()).invokeService(request)).rejects.toEqual(UNREACHED)
    // The one exec is the refused enableSSLPinning. The call must not fall back to an ordinary
    // post either.
    expect(exec).toHaveBeenCalledOnce()
    expect(bank).not.toHaveBeenCalled()
  })
})

describe("a developer's address", () => {
  // A store in memory over the array it is given. Clearing empties that same array, and each added
  // document is wrapped as { json }, the form in which findAll hands it out.
  function storeOf(documents: object[]): DocumentStore {
    const collection = {
      clear: async () => void documents.splice(0),
      add: async (json: object) => void documents.push({ json }),
      findAll: async () => documents,
    }
    return { open: async () => {}, closeAll: async () => {}, collection: () => collection } as never
  }

  it.each([
    [true, 'https://mine'],
    [false, 'https://bank/mw'],
  ])('takes the calls in developer mode only (%s)', async (devMode, address) => {
    root.devMode = devMode
    window.device = android
    // An address is stored already, so the test also shows that a new one takes its place.
    window.documentStore = storeOf([{ json: { devServerUrl: 'https://old' } }])
    const connection = await connect()
    const answer = await new Promise((resolve, reject) =>
      connection.setServerUrl('https://mine', (...all) => resolve(all), reject),
    )
    expect(answer).toEqual([null, 'SUCCESS'])
    await connection.invokeService(request)
    expect(bank.mock.calls[0]?.[0].address).toBe(address)
    // The address is kept and read back in both modes. Only its use for calls depends on devMode.
    expect(await new Promise(resolve => connection.getServerUrl(resolve, vi.fn()))).toBe('https://mine')
  })

  it('is read when the phone is ready', async () => {
    root.devMode = true
    window.documentStore = storeOf([{ json: { devServerUrl: 'https://old' } }])
    // There is no device yet when the connection is made, so the stored address is not read before
    // the event below.
    const connection = await connect()
    window.device = android
    document.dispatchEvent(new Event('deviceready'))
    // The address arrives some time after the event, as its code is imported and the store is read
    // first. Each poll therefore makes another call and looks at the latest post.
    const addressAsked = () => connection.invokeService(request).then(() => bank.mock.lastCall?.[0].address)
    // Only the beginning is compared: the first reply sets the session to 'new', and later
    // addresses end in ;jsessionid=new.
    await expect.poll(addressAsked).toMatch(/^https:\/\/old/)
  })

  it('tells the caller when the store fails', async () => {
    const alert = vi.fn()
    vi.stubGlobal('alert', alert)
    window.documentStore = { open: () => Promise.reject(), closeAll: async () => {} } as never
    const connection = create()
    // The promise resolves through the failure callback, so a failure that is not passed on shows
    // as a test that runs out of time.
    await new Promise<void>(resolve => connection.setServerUrl('x', vi.fn(), resolve))
    await new Promise<void>(resolve => connection.getServerUrl(vi.fn(), resolve))
    expect(alert).toHaveBeenCalledWith('Failed to retrive')
  })
})

describe('the phone', () => {
  // The four results stand for Android, iPhone, iPad and mobile web. iOS is true for both iPhone
  // and iPad, since one test is made from the other.
  it.each([
    [undefined, 'browser', [false, false, false, true]],
    ['browser', 'browser', [false, false, false, true]],
    ['Android', 'Android', [true, false, false, false]],
    ['iOS', 'iOS', [false, true, true, false]],
  ])('%s counts as %s', (platform, environment, tests) => {
    if (platform) window.device = { ...android, platform }
    const phone = create()
    expect(phone.getEnvironment()).toBe(environment)
    expect([phone.isAndroidEnv(), phone.isIPhoneEnv(), phone.isIPadEnv(), phone.isMobileWEBEnv()]).toEqual(
      tests,
    )
  })

  // A missing device and a device without an address give different answers, but both leave the
  // placeholder address in the scope and ask for a later fetch.
  it.each([
    [undefined, 'Not found', '127.0.0.0', true],
    [android, undefined, '127.0.0.0', true],
    [{ ...android, ipAddress: '10.0.0.7' }, '10.0.0.7', '10.0.0.7', false],
  ])('tells its address, or is asked again', (device, answer, IPADDRESS, enableIPFetch) => {
    if (device) window.device = device
    expect(create().getIPInfo(root)).toBe(answer)
    expect(root).toMatchObject({ IPADDRESS, enableIPFetch })
  })

  it('is waited for at the start, but not for ever', async () => {
    vi.useFakeTimers()
    // A bridge without device facts is a phone that is still starting, so the setup has to wait.
    window.cordova = { exec: vi.fn() }
    const connected = vi.fn()
    void create().setupMbaasConnectivity().then(connected)
    await vi.advanceTimersByTimeAsync(100)
    expect(connected).not.toHaveBeenCalled()
    document.dispatchEvent(new Event('deviceready'))
    // No time passes here. It lets the promises that the event has settled run their followers.
    await vi.advanceTimersByTimeAsync(0)
    expect(connected).toHaveBeenCalledOnce()

    const late = vi.fn()
    // No event comes for this second connection, so its wait has to end by a timer.
    void create().setupMbaasConnectivity().then(late)
    await vi.runAllTimersAsync()
    expect(late).toHaveBeenCalledOnce()
  })

  it('hands its back key to the page that is open', () => {
    const phone = create()
    const [former, current] = [vi.fn(), vi.fn()]
    phone.overrideBackButton(former)
    phone.overrideBackButton(current)
    // Without cancelable, preventDefault would have no effect and the check below could not
    // succeed.
    const press = new Event('backbutton', { cancelable: true })
    // Connections of earlier tests listen on the same document, but they have no handler and do
    // nothing on the press.
    document.dispatchEvent(press)
    expect(press.defaultPrevented).toBe(true)
    expect(former).not.toHaveBeenCalled()
    expect(current).toHaveBeenCalledOnce()
  })

  it.each(['logoutFromQTBRealm', 'reloadApp'] as const)(
    '%s shows the sign-in page, signed out',
    operation => {
      // One mock serves both ways of opening a page: logoutFromQTBRealm uses goBack, while
      // reloadApp uses gotoPage because the current page is not the sign-in page.
      const open = vi.fn()
      Object.assign(services, {
        PageRoute: { goBack: open },
        ActionProcessor: { gotoPage: open, getCurrentPage: () => 'SettingsPage' },
        TemplateProcessor: { getUrlForPage: (name: string) => `/${name}` },
      })
      create()[operation]()
      expect(root.isUserLoggedIn).toBe(false)
      expect(open).toHaveBeenCalledWith('/RetailUserLoginPage')
    },
  )
})
