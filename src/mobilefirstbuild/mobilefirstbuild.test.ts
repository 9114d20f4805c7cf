/*
 * Tests the connection, the push subscription and the update offer against fake clients that hold
 * only what a test needs. The connection helper builds a QTBMBaaSImpl over a fresh reactive root
 * scope, and startPush builds a PushSubscription and lets it settle before the test goes on. Many
 * of the fakes log what they are asked in an array, so a test can compare the order of the calls
 * as well as their number.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { rootDefaults, type AppLiterals } from '@/controllers/RootScope'
import { settle, startEngine } from '@tests/fixtures/engine'
import type { ClientInitOptions } from '@/utils/connection/MBaaS'
import appLiterals from '@/locale/English.json'
import { offerUpdate } from './directUpdate'
import type { Callbacks, DialogButton, Environment, Invocation, MobileFirstClient } from './MobileFirstClient'
import { PushSubscription } from './PushSubscription'
import { QTBMBaaSImpl } from './QTBMBaaSImpl'

const PageRoute = { goBack: vi.fn() }
const TemplateProcessor = { getUrlForPage: (name: string) => `/${name}` }
/**
 * The cast to never fits whatever type a constructor asks for, so only a few services are given.
 * One object serves the whole file: what a test adds to it stays there for later tests.
 */
const services = { Logger: { info() {}, debug() {}, fatal() {} }, PageRoute, TemplateProcessor } as never

/**
 * The cast hides what is left out: a client function that a test reaches without having passed it
 * is undefined.
 */
function connection(client: Partial<MobileFirstClient>) {
  const root = reactive(rootDefaults())
  return { root, MBaaS: new QTBMBaaSImpl(root, services, client as MobileFirstClient) }
}

// Done here and not at the end of the test that fakes the timers, so that real time also returns
// when that test fails.
afterEach(() => void vi.useRealTimers())

describe('the connection', () => {
  it('invokes each of several requests once, after a start of its own', async () => {
    const starts: ClientInitOptions[] = []
    const invoked: string[] = []
    const { MBaaS } = connection({
      environment: 'desktop',
      disconnectionEvent: 'lost',
      start: options => starts.push(options),
      invokeProcedure: ({ adapter }) => invoked.push(adapter),
    })
    const { engine } = await startEngine(true, services => Object.assign(services, { MBaaS }))
    // Not awaited, because no start has been answered yet: the three events are under way
    // together.
    for (const name of ['pay', 'balance', 'look']) void engine.setEvent(name)
    await settle()
    expect(invoked).toEqual([])
    // The starts succeed last first, so the test does not lean on their being answered in the
    // order in which they were made.
    for (const { onSuccess } of starts.reverse()) onSuccess!()
    await settle()
    // Sorted because the order does not matter here. A request sent twice would show as a fourth
    // name.
    expect(invoked.sort()).toEqual(['balanceService', 'lookService', 'payService'])
  })

  it.each<[Environment, string]>([
    ['android', 'isAndroidEnv'],
    ['iphone', 'isIPhoneEnv'],
    ['ipad', 'isIPadEnv'],
    ['mobileweb', 'isMobileWEBEnv'],
    ['desktop', 'isMobileWEBEnv'],
    ['preview', 'isPreviewEnv'],
  ])('on %s is %s alone, and only a phone has an address', (environment, answer) => {
    const { root, MBaaS } = connection({
      environment,
      getNetworkInfo: tell => tell({ ipAddress: '10.0.0.7' }),
    })
    const tests = ['isAndroidEnv', 'isIPhoneEnv', 'isIPadEnv', 'isMobileWEBEnv', 'isPreviewEnv'] as const
    expect(tests.filter(test => MBaaS[test]())).toEqual([answer])
    MBaaS.getIPInfo(root)
    // The fake tells its address in every environment, so the fixed one shows that it was not
    // used. For example, desktop answers to isMobileWEBEnv, which matches WEB, while ipad answers
    // to isIPadEnv and gets the phone's address.
    expect(root.IPADDRESS).toBe(/WEB|Preview/.test(answer) ? '127.0.0.0' : '10.0.0.7')
  })

  it.each<[string, MobileFirstClient['logout']]>([
    ['fails', (_realm, { onFailure }) => onFailure({})],
    ['is never answered', () => {}],
  ])(
    'loads the app anew when a sign-out %s, once the message is read, and sends nothing meanwhile',
    async (_title, logout) => {
      vi.useFakeTimers()
      const [reloadApp, start] = [vi.fn(), vi.fn()]
      const { root, MBaaS } = connection({ reloadApp, start, logout })
      Object.assign(root, { showAlertFlag: true, isUserLoggedIn: true })
      MBaaS.logoutFromQTBRealm()
      MBaaS.platformInit({})
      expect(start).not.toHaveBeenCalled()
      expect([root.isUserLoggedIn, PageRoute.goBack.mock.lastCall]).toEqual([false, ['/RetailUserLoginPage']])
      // Runs every pending timer, so the sign-out that is never answered has also been dealt with
      // by now. The reload still waits, as showAlertFlag says that the message is open, but the
      // overlay is already gone.
      await vi.runAllTimersAsync()
      expect([reloadApp.mock.calls.length, root.showProcessingOverlay]).toEqual([0, false])
      root.showAlertFlag = false
      await vi.runAllTimersAsync()
      expect(reloadApp).toHaveBeenCalledOnce()
    },
  )
})

it('lets the bank end its session before the realm is left, after which no request gets through', async () => {
  const steps: string[] = []
  const { root, MBaaS } = connection({
    environment: 'desktop',
    start: ({ onSuccess }) => onSuccess!(),
    invokeProcedure: ({ adapter }, { onSuccess }) => {
      steps.push(adapter)
      // The third argument of setTimeout is handed to onSuccess: an empty reply, 10 ms after the
      // request was logged.
      setTimeout(onSuccess, 10, {})
    },
    logout: (realm, { onSuccess }) => {
      steps.push(realm)
      onSuccess(realm)
    },
    reloadApp: () => steps.push('reload'),
  })
  const { engine, root: engineRoot } = await startEngine(true, services => Object.assign(services, { MBaaS }))
  // The connection and the engine each have a root scope of their own here, so the customer must
  // be signed in on both.
  const signIn = () => (root.isUserLoggedIn = engineRoot.isUserLoggedIn = true)
  signIn()
  // This is the object that the connection was built with, not the engine's services of the same
  // name in the callback above. The engine can be added only now, since it needed the connection
  // first.
  Object.assign(services, { ActionProcessor: engine })
  // The app is about to be loaded anew with newer content.
  await MBaaS.leave()
  // Reading with splice(0) also empties the log, so the list below holds only what follows the
  // second sign-in.
  expect(steps.splice(0)).toEqual(['LogoutService', 'SingleStepAuthRealm'])
  signIn()
  void engine.setGlobalEvent('signIn')
  // No adapter for signIn turns up in the log: the attempt ends in another sign-out and the
  // reload. The check is repeated until it holds, because the replies take real time.
  await vi.waitFor(() => expect(steps).toEqual(['LogoutService', 'SingleStepAuthRealm', 'reload']))
})

describe('the push subscription', () => {
  /** A server that knows the status, and a customer who presses `answer` when asked. */
  async function startPush(status: unknown, answer = '', failures = 0) {
    const steps: string[] = []
    // Answers in a microtask, after the calling code has run on, so no reply arrives in the middle
    // of a call.
    const later = (action: () => void) => void Promise.resolve().then(action)
    const client = {
      push: {
        whenReadyToSubscribe: later,
        registerEventSource() {},
        unsubscribe: (_alias: string, { onSuccess }: Callbacks<void>) => later(onSuccess),
        isPushSupported: () => true,
        isSubscribed: () => true,
        subscribe(_alias: string, { onSuccess, onFailure }: Callbacks<void>) {
          steps.push('subscribe')
          // The count drops with each answer: with failures at 1, the first subscription fails and
          // the second succeeds.
          later(() => (failures-- > 0 ? onFailure({}) : onSuccess()))
        },
      },
      invokeProcedure({ parameters: [, wanted] }: Invocation, { onSuccess }: Callbacks<never>) {
        // Only writes are logged. An empty second parameter is a question, answered with the
        // status; '2' is logged as "record 2" and comes back as the result.
        if (wanted) steps.push(`record ${wanted}`)
        later(() => onSuccess({ invocationResult: { result: wanted || status } } as never))
      },
      showDialog(_title: string, _text: string, buttons: DialogButton[]) {
        steps.push('ask')
        buttons.find(({ text }) => text === answer)!.handler()
      },
    }
    // The real English texts are used, which is why 'Yes' and 'No' find a button in the dialog.
    const push = new PushSubscription(
      { ...rootDefaults(), appLiterals: appLiterals as AppLiterals },
      services,
      client,
    )
    push.initPush()
    await settle()
    return { push, steps }
  }

  // Status 0, as text or number, leads to the question. "No" still subscribes the phone but
  // records 2, so the switch is off. A subscription that fails records nothing. Status 1
  // subscribes again without asking, and status 2 does nothing at all.
  it.each<[Parameters<typeof startPush>, string, boolean]>([
    [['0', 'Yes'], 'ask, subscribe, record 1', true],
    [[0, 'No'], 'ask, subscribe, record 2', false],
    [['0', 'Yes', 1], 'ask, subscribe', false],
    [[1], 'subscribe, record 1', true],
    [['2'], '', false],
  ])('%j: %s', async (start, expected, isOn) => {
    const { push, steps } = await startPush(...start)
    expect([steps.join(', '), push.getSubscriptionStatus()]).toEqual([expected, isOn])
  })

  it('is off at once, before the server has answered, and stays so when it was just being turned on', async () => {
    const { push, steps } = await startPush('1')
    push.doSubscribe()
    push.doTempUnSubscribe()
    // Read before anything is awaited, so no reply to either call can have arrived. After
    // settling, the late success of the subscription must not turn the switch on again.
    expect(push.getSubscriptionStatus()).toBe(false)
    await settle()
    expect([steps.at(-1), push.getSubscriptionStatus()]).toEqual(['record 2', false])
  })

  it('is off once the phone is unsubscribed, and leaves the record of the server alone', async () => {
    const { push, steps } = await startPush('1')
    push.doUnsubscribe()
    await settle()
    // The last step is still the record made during the start: unsubscribing has added none.
    expect([steps.at(-1), push.getSubscriptionStatus()]).toEqual(['record 1', false])
  })

  it('does not take a "No" that never reached the server for the answer to the switch', async () => {
    // The one failure is spent on the subscription after "No", so that answer is never recorded.
    // The next subscription succeeds and must record 1, not the earlier 2.
    const { push, steps } = await startPush('0', 'No', 1)
    push.doSubscribe()
    await settle()
    expect(steps.at(-1)).toBe('record 1')
  })
})

it('an update is taken without a word by an app that can’t start', async () => {
  const root = reactive(rootDefaults())
  const [start, showDialog] = [vi.fn(), vi.fn()]
  offerUpdate(root, { showDialog }, { start })
  expect(start).not.toHaveBeenCalled()
  root.startFailed = true
  // Vue runs a watcher after the change and not during it, hence the tick before the check.
  await nextTick()
  expect([start.mock.calls.length, showDialog.mock.calls.length]).toEqual([1, 0])
})
