/*
 * Drives an engine from startEngine through the life of a customer's session: its timeout, the
 * ways of signing out, the start of the app and what the login realm reports. A typical case
 * raises an event, ends the recorded call by answer, fail or deliver when it chooses, awaits the
 * event and then compares the page, the dialog and the calls that went out. What happens between
 * raising and ending a call is often the point, so the order of these steps matters. The helpers
 * onPage, signedIn and onSignInPage each bring an engine to the state from which their group of
 * cases sets out.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { AdapterCalls } from './AdapterCalls'
import { settle, startEngine, texts } from '@tests/fixtures/engine'
import { SIGN_OUT_LIMIT } from '@/utils/connection/inTime'
import type { EventEntry } from '../workflow'

/** What the bank's answer to a sign-out does on its way to the engine. */
function signOut({ engine, root }: Awaited<ReturnType<typeof startEngine>>): void {
  // Tests call this before they end an open call, so that the reply finds the customer already
  // signed out.
  root.isUserLoggedIn = false
  engine.forget()
}

describe('the session', () => {
  const MINUTE = 60_000
  // The clock must be faked before a case starts its engine, or the engine's countdown would run
  // on the real one.
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  /** The phone's timers stand still meanwhile. */
  const sleep = () => vi.setSystemTime(Date.now() + 60 * MINUTE)
  // Setting the system time moves the date but fires no timer, so after sleep() the engine can
  // notice the lost hour only by an event such as this one, a tap or a timer that runs later.
  const wakeUp = () => document.dispatchEvent(new Event('visibilitychange'))
  const signInPage = { page: 'RetailUserLoginPage', title: 'Session Timeout' }

  // The page event "stay" comes first, so the minutes of each case count from it. What screen
  // returns is read afresh at each call, because both page and dialog change during a case.
  async function onPage() {
    const started = await startEngine()
    await started.engine.setEvent('stay')
    const screen = () => ({ page: started.page(), title: started.root.dialogBox?.title })
    return { ...started, screen }
  }

  // The limit is five minutes after the last page event. "stay" at minute 0 is renewed at minute
  // 4, which moves the end to minute 9. The global event at minute 8 leads to Home but moves
  // nothing, so one more minute is enough to end the session.
  it('is prolonged by page events only, and ends on the sign-in page', async () => {
    const { engine, root, screen } = await onPage()
    vi.advanceTimersByTime(4 * MINUTE)
    await engine.setEvent('stay')
    vi.advanceTimersByTime(4 * MINUTE)
    await engine.setGlobalEvent('home')
    expect(screen()).toEqual({ page: 'Home', title: undefined })
    vi.advanceTimersByTime(MINUTE)
    expect(screen()).toEqual(signInPage)
    expect(root.dialogBox!.message).toBe('Session has expired. Please login again.')

    // With the message closed, an event of the sign-in page must start no new countdown: 15
    // minutes are three times the limit and bring no dialog.
    root.dialogBox!.onOk()
    await engine.setEvent('onLoginLoad')
    vi.advanceTimersByTime(15 * MINUTE)
    expect(root.dialogBox).toBeNull()
  })

  it('leaves no question open that could still carry something out, and none that waits for its turn', async () => {
    const { engine, root, services, calls, screen } = await onPage()
    const { UIControlsService } = services
    // The three questions differ in how they could survive: this one is open and its "Yes" would
    // pay, the next waits until a dialog closes, and the last is an overlay with a flag of its
    // own.
    UIControlsService.showDialogBox('', 'Pay?', 'Yes', 'No', () => void engine.setEvent('pay'))
    UIControlsService.afterDialog(() => UIControlsService.showDialogBox('', 'Your balance is 5'))
    UIControlsService.showConfirmOverlay('Pay?')
    vi.advanceTimersByTime(5 * MINUTE)
    expect([screen(), root.showConfirmBoxFlag]).toEqual([signInPage, false])
    // Closing the timeout message is the moment at which a waiting dialog would get its turn. Both
    // the dialog and the calls must stay empty after it.
    root.dialogBox!.onOk()
    await settle()
    expect([root.dialogBox, calls]).toEqual([null, []])
  })

  // Each row is the first thing that happens after an hour of sleep. The two taps would normally
  // send something, so the empty list of calls shows that the timeout is checked before the event
  // is carried out.
  it.each<[string, (started: Awaited<ReturnType<typeof onPage>>) => unknown]>([
    ['is looked at', wakeUp],
    ['runs its timers', () => vi.advanceTimersByTime(5 * MINUTE)],
    ['takes a tap', ({ engine }) => engine.setEvent('pay')],
    ['takes a tap in its menu', ({ engine }) => engine.setGlobalEvent('limits')],
  ])('is over when a phone that has slept %s', async (_title, happen) => {
    const started = await onPage()
    // Being looked at without having slept must change nothing. Without this check the first row
    // could pass even if every wake-up ended the session.
    wakeUp()
    expect(started.screen().page).toBe('Pay')
    sleep()
    await happen(started)
    expect([started.screen(), started.calls]).toEqual([signInPage, []])
  })

  // The phone sleeps twice, once before the request and once while it is open. Neither may end
  // anything, as nobody is signed in yet. The countdown matters again from Home on, where five
  // minutes bring the timeout.
  it('lets a phone that has slept on the sign-in page sign in, also while the bank looks who is there', async () => {
    const { engine, raise, calls, page, screen } = await onPage()
    await engine.setGlobalEvent('signIn')
    sleep()
    wakeUp()
    const { event, call } = await raise('onLoginClick')
    expect(calls).toHaveLength(1)
    sleep()
    wakeUp()
    call.answer()
    await event
    expect(page()).toBe('Home')
    vi.advanceTimersByTime(5 * MINUTE)
    expect(screen()).toEqual(signInPage)
  })

  // Eight minutes exceed the limit of five, yet the page stays the loader: while the request is
  // open, the countdown must not take its result away from the customer.
  it('goes on while a large picture is on its way to the bank', async () => {
    const { raise, page, screen } = await onPage()
    const { event, call } = await raise('pay')
    vi.advanceTimersByTime(8 * MINUTE)
    expect(page()).toBe('the loader')
    call.answer()
    await event
    expect(screen()).toEqual({ page: 'Paid', title: undefined })
  })

  // Unlike an open request, one that was answered with a challenge waits for the customer and not
  // for the bank. The five minutes therefore count, although the event itself has not ended.
  it('ends while a challenge waits for its answer, whatever has met it', async () => {
    const { root, raise, page, screen } = await onPage()
    root.isUserLoggedIn = true
    const { call } = await raise('confirmQuietly')
    // The stub answers with a plugin list before the page for the code opens. It is removed once
    // that page is due, so that later cases get the real fetch back.
    vi.stubGlobal('fetch', async () => Response.json({ plugins: ['SMSOTPStepupAuthenticator'] }))
    // The record comes without a response member. That is the form which readReply passes on as a
    // result that may be a challenge, with the record itself as the first of responsesList.
    call.deliver({ invocationResult: { isSuccessful: true, action: 'SMS_OTP' } })
    await settle()
    vi.unstubAllGlobals()
    expect(page()).toBe('StepupAuthenticateOTPPage')
    vi.advanceTimersByTime(5 * MINUTE)
    expect(screen()).toEqual(signInPage)
  })

  // The bank's good answer comes only after the wake-up. By then the customer is on the sign-in
  // page, under the title of the timeout but with the text about a lost result, since the payment
  // may have gone through.
  it('tells who has slept over a payment to look what became of it', async () => {
    const { raise, screen, message } = await onPage()
    const { event, call } = await raise('pay')
    sleep()
    wakeUp()
    call.answer()
    await event
    expect([screen(), message()]).toEqual([signInPage, texts.CON_LOST])
  })

  it('says once more that a result is lost, in place of a message that nobody has read', async () => {
    const { root, raise, screen, message } = await onPage()
    // noteResult returns at once for a customer who is not signed in, so without this flag the
    // failed payment would not be kept in root.lostResult.
    root.isUserLoggedIn = true
    const { event, call } = await raise('pay')
    call.fail()
    await event
    vi.advanceTimersByTime(5 * MINUTE)
    expect([screen(), message()]).toEqual([signInPage, texts.CON_LOST])
  })

  // A countdown that outlived the sign-out would put a timeout message in front of somebody who
  // has already left.
  it('stops when the customer leaves', async () => {
    const started = await onPage()
    signOut(started)
    vi.advanceTimersByTime(15 * MINUTE)
    expect(started.root.dialogBox).toBeNull()
  })
})

describe('a sign-out', () => {
  // The second member is the name of the method that ends the call, and "as const" keeps it narrow
  // enough to index the call with it.
  it.each([
    ['a good reply', 'answer'],
    ['no connection', 'fail'],
  ] as const)('leads to the sign-in page after %s', async (_title, how) => {
    const started = await startEngine()
    const { engine, page, calls } = started
    const event = engine.setGlobalEvent('onLogoutClickOK')
    await settle()
    if (how === 'answer') signOut(started)
    calls[0]![how]()
    await event
    // The route and the engine's own state are compared separately, as a navigation could change
    // one and leave the other behind.
    expect([page(), engine.getCurrentPage()]).toEqual(['RetailUserLoginPage', 'RetailUserLoginPage'])
  })

  // The last member is the message expected, undefined for none. In readReply the first three rows
  // are all unreadable, but the first two bring a body, which is enough to confirm a sign-out. The
  // text of the third is no record, so it brings none and the customer is told that nothing was
  // confirmed.
  it.each([
    ['is confirmed by a reply that holds no record', { responsesList: [] }, undefined],
    ['is confirmed by an empty reply in a text', '{}', undefined],
    ['is not confirmed by what is no reply of the bank', '<html></html>', texts.SIGN_OUT_UNCONFIRMED],
    [
      'is not confirmed by a refusal',
      { responsesList: [{ errorMessage: 'Not now' }] },
      texts.SIGN_OUT_UNCONFIRMED,
    ],
    [
      'tells who has signed in on another phone so',
      { responsesList: [{ errorCode: 105, errorMessage: 'In elsewhere' }] },
      'In elsewhere',
    ],
  ])('%s', async (_title, response, told) => {
    const { engine, calls, page, message } = await startEngine()
    const event = engine.setGlobalEvent('onLogoutClickOK')
    await settle()
    calls[0]!.deliver({ invocationResult: { isSuccessful: true, response } })
    await event
    expect([page(), message()]).toEqual(['RetailUserLoginPage', told])
  })

  /** A customer is in, and the workflow of every page may be another bank's. */
  async function signedIn(edit = (_entries: EventEntry[]): unknown => undefined, texts?: object) {
    // The callback gets the services before the engine starts, so the engine never sees a workflow
    // that has not gone through the edit.
    const started = await startEngine(false, ({ TemplateProcessor }) => {
      const { getWorkflowForSubFeature } = TemplateProcessor
      TemplateProcessor.getWorkflowForSubFeature = name => {
        // The edit changes entries in place. It works on a fresh copy at each call, so that it is
        // not applied twice to the same entries and does not reach the workflows of other cases.
        const workflow = structuredClone(getWorkflowForSubFeature(name))
        if (workflow && name === 'CorvaneCommon') edit(workflow.pageNavigation[0]!.Common!)
        return workflow
      }
    })
    const { root, calls } = started
    root.isUserLoggedIn = true
    Object.assign(root.fields, { corvaneUserSessionId: 'hers', corvaneMbParam: 'token' })
    if (texts) Object.assign(root, { appLiterals: texts })
    const sessions = vi.spyOn(started.services.MBaaS, 'invokeService')
    // This matches LogoutService and SignOffService only. Cases whose sign-out uses another
    // adapter, such as EndService, look at the whole list of calls instead.
    const farewells = () => calls.filter(({ adapter }) => /Logout|SignOff/.test(adapter))
    // The position counts every request since the start, not only farewells: after one payment,
    // the farewell is at 1.
    const sessionOf = (at: number) => sessions.mock.calls[at]?.[1]?.corvaneUserSessionId
    return { ...started, farewells, sessionOf }
  }
  type SignedIn = Awaited<ReturnType<typeof signedIn>>

  /** After it the customer has nothing to go on with. The bank may have ended the session by itself. */
  const meetError =
    (session: string) =>
    async ({ root, raise }: SignedIn) => {
      // The session ID is replaced only once the payment is out, and the way out is complete only
      // with the tap on OK. The event has to be awaited before that, because its error opens the
      // dialog.
      const { event, call } = await raise('pay')
      root.fields.corvaneUserSessionId = session
      call.answer({ responsesList: [{ errorMessage: 'Sorry', errorCode: 101 }] })
      await event
      root.dialogBox!.onOk()
    }

  // The third member is how many farewells the bank should get, one unless stated. It is 0 where
  // the bank itself has ended the session and there is nothing left to tell it.
  const wayOut: [string, (started: SignedIn) => unknown, number?][] = [
    [
      'a phone that has slept',
      async ({ engine }) => {
        await engine.setEvent('stay')
        // Only the date is faked, so promises and timers go on as usual while an hour (3,600,000
        // ms) seems to have passed.
        vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 })
        document.dispatchEvent(new Event('visibilitychange'))
        vi.useRealTimers()
      },
    ],
    ['a navigation to the sign-in page', ({ engine }) => engine.setGlobalEvent('signIn')],
    [
      'a failure that leads there',
      async ({ raise }) => {
        const { event, call } = await raise('payOrLeave')
        call.answer({ errorMessage: 'Blocked' })
        await event
      },
    ],
    [
      'leaving a forced change of the password',
      ({ root, engine }) => {
        // Nobody counts as signed in during a forced change, yet the bank has opened a session,
        // whose key is in forcePasswordModel. The farewell must go out in spite of the flag.
        root.isUserLoggedIn = false
        root.forcePasswordModel = { sessKey: 'hers' }
        return engine.setGlobalEvent('signIn')
      },
    ],
    ['an error that ends all', meetError('hers')],
    ['an error with which the bank has ended it', meetError(''), 0],
    ['"Log out"', ({ engine }) => void engine.setGlobalEvent('onLogoutClickOK')],
    [
      'a session that is over',
      ({ services }) => services.singleStepAuthRealmChallengeHandler.trigger('authRequired', {}),
      0,
    ],
  ]
  it.each(wayOut)(
    'by %s tells the bank, where that has a session, and nobody hears how it went',
    async (title, leave, times = 1) => {
      const started = await signedIn()
      const { root, page, message, farewells } = started
      // "Log out" hands back no promise here, because its event may wait for the very reply that
      // is given further down.
      await leave(started)
      await settle()
      expect([farewells().length, root.isUserLoggedIn]).toEqual([times, false])
      // The message is noted before the farewell fails and compared afterwards, so a failure that
      // only replaces the text is found too. The last count shows that a failed farewell is not
      // sent again.
      const told = message()
      farewells()[0]?.fail()
      await settle()
      if (!title.includes('Log out')) expect([page(), message()]).toEqual(['RetailUserLoginPage', told])
      expect(farewells()).toHaveLength(times)
    },
  )

  // The session times out while the payment is open. The customer is out at once, but the farewell
  // is held back until the payment has its reply, since ending the session earlier could cut the
  // payment off.
  it('waits at the bank for a payment that is under way, and ends no session but its own', async () => {
    const { root, engine, raise, farewells, sessionOf } = await signedIn()
    const { call } = await raise('pay')
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 })
    await engine.setEvent('stay')
    vi.useRealTimers()
    await settle()
    expect([root.isUserLoggedIn, farewells()]).toEqual([false, []])
    // The next customer is in before the old payment is answered. The farewell has to carry the
    // session ID from the time of the timeout, "hers", and must not sign out the customer who is
    // there now.
    root.isUserLoggedIn = true
    root.fields.corvaneUserSessionId = 'of the next customer'
    call.answer()
    await settle()
    expect([farewells().length, sessionOf(1), root.isUserLoggedIn]).toEqual([1, 'hers', true])
    // The bank takes what comes under the same number for the same request.
    expect(farewells()[0]!.fields.USER_REQUEST_ID).not.toBe(call.fields.USER_REQUEST_ID)
  })

  // In the first half the sign-in is held until the farewell has its answer: LogoutService stands
  // alone in the list although onLoginClick has been raised.
  it('is over before the next customer asks for anything, where no address tells the sessions apart', async () => {
    const { root, engine, raise, calls, farewells } = await signedIn()
    const adapters = () => calls.map(({ adapter }) => adapter)
    await engine.setGlobalEvent('signIn')
    await settle()
    void raise('onLoginClick')
    await settle()
    expect(adapters()).toEqual(['LogoutService'])
    farewells()[0]!.answer()
    await settle()
    expect(adapters()).toEqual(['LogoutService', 'AuthenticationService'])

    // With this setting the sign-in no longer waits. Both calls are out although the second
    // farewell has not been answered.
    root.appVersionDetails.enableURLEncrypt = 'true'
    root.isUserLoggedIn = true
    await engine.setGlobalEvent('signIn')
    void raise('onLoginClick')
    await settle()
    expect(adapters().slice(2)).toEqual(['LogoutService', 'AuthenticationService'])
  })

  // Two waits meet here: the farewell waits for the payment, and the sign-in waits for the
  // farewell, but no longer than SIGN_OUT_LIMIT. Once the sign-in has gone ahead, the farewell has
  // to be dropped even when the payment ends at last.
  it('that comes too late for this never reaches the bank, where it would end the next session', async () => {
    const { engine, raise, calls, farewells } = await signedIn()
    const { call } = await raise('pay')
    vi.useFakeTimers()
    void engine.setGlobalEvent('signIn')
    // The asynchronous form also lets promises run between timers, so the farewell is already
    // waiting when the sign-in is raised.
    await vi.advanceTimersByTimeAsync(1)
    void engine.setEvent('onLoginClick')
    await vi.advanceTimersByTimeAsync(SIGN_OUT_LIMIT)
    vi.useRealTimers()
    expect(calls.at(-1)!.adapter).toBe('AuthenticationService')
    call.answer()
    await settle()
    expect(farewells()).toEqual([])
  })

  // The array belongs to the workflow, so it is emptied and refilled in place. Assigning a new one
  // to the parameter would change nothing there.
  const without = (name: string) => (entries: EventEntry[]) =>
    entries.splice(0, entries.length, ...entries.filter(({ eventName }) => eventName !== name))
  // A member given as undefined overwrites the entry's own, which is how a row takes away
  // errorPage or successPage.
  const asOther = (change: Partial<EventEntry>) => (entries: EventEntry[]) =>
    Object.assign(
      entries.find(({ eventName }) => eventName === 'onLogoutClickOK')!,
      change,
    )
  /** Another event ends with the customer signed out, too. */
  const besideOther = (change: Partial<EventEntry>) => (entries: EventEntry[]) => {
    // The added entry is of the kind confirmOK as well. An engine that knew the sign-out by its
    // kind alone would call GiveUpPhoneService, which no row expects.
    asOther(change)(entries)
    entries.push({ eventName: 'giveUpPhone', actionType: 'confirmOK', action: 'GiveUpPhoneService' })
  }
  // The last member lists the adapters that may be called. Whatever the workflow looks like, the
  // customer must end signed out on the sign-in page.
  it.each<[string, (entries: EventEntry[]) => unknown, string[]]>([
    ['has no event for it', without('onLogoutClickOK'), []],
    ['names its event otherwise', asOther({ eventName: 'signOff' }), ['LogoutService']],
    ['names its adapter otherwise', asOther({ action: 'SignOffService' }), ['SignOffService']],
    ['names no page for a failure', asOther({ errorPage: undefined }), ['LogoutService']],
    ['has it lead nowhere', asOther({ actionType: 'service', successPage: undefined }), ['LogoutService']],
    ['calls nothing', asOther({ action: 'none', successPage: { pageName: 'Home' } }), []],
    ['only navigates', besideOther({ action: undefined, actionType: 'navigation' }), []],
    [
      'has a service of its own',
      besideOther({ action: 'EndService', actionType: 'service' }),
      ['EndService'],
    ],
  ])('succeeds with the workflow of a bank that %s, and without any text', async (_title, edit, adapters) => {
    const { engine, root, calls, page } = await signedIn(edit, { APP: {} })
    // The event may be rejected under such a workflow. The rejection is swallowed, as the case
    // judges only the state that is left behind.
    engine.setGlobalEvent('onLogoutClickOK').catch(() => undefined)
    await settle()
    // The call fails on purpose, since being signed out must not depend on the bank's consent.
    // Rows that expect no adapter have no call to fail.
    calls[0]?.fail()
    await settle()
    expect([root.isUserLoggedIn, page(), calls.map(({ adapter }) => adapter)]).toEqual([
      false,
      'RetailUserLoginPage',
      adapters,
    ])
  })

  it.each([
    ['does not take place', () => undefined, [true, 'Home']],
    ['leads to the sign-in page if it has taken place all the same', signOut, [false, 'RetailUserLoginPage']],
  ])('%s when the bank refuses it, where the workflow names a page for that', async (_title, end, left) => {
    // With a page named for failures, a refusal keeps the customer signed in and leads to Home.
    // That holds only while the customer is still in: the second row signs out between the request
    // and the refusal, and then the sign-in page wins.
    const started = await signedIn(asOther({ errorPage: { pageName: 'Home' } }))
    const { engine, root, calls, page } = started
    const event = engine.setGlobalEvent('onLogoutClickOK')
    await settle()
    end(started)
    calls[0]!.answer({ errorMessage: 'Not now' })
    await event
    expect([root.isUserLoggedIn, page()]).toEqual(left)
  })

  // The entry keeps its kind and changes only name and adapter. Its refusal must be shown in the
  // bank's words and not be replaced by the text for an unconfirmed sign-out.
  it('is no other event that ends with the customer signed out: whoever is refused reads why', async () => {
    const { engine, calls, message } = await signedIn(
      asOther({ eventName: 'giveUp', action: 'GiveUpService' }),
    )
    const event = engine.setGlobalEvent('giveUp')
    await settle()
    calls[0]!.answer({ errorMessage: 'Not now' })
    await event
    expect(message()).toBe('Not now')
  })

  it('says nothing of an event that a bank has left out', async () => {
    const { engine, page, message } = await signedIn(without('onLogoutClickOK'))
    await engine.setGlobalEvent('onLogoutClickOK')
    expect([page(), message()]).toEqual(['RetailUserLoginPage', undefined])
  })

  it('drops the replies that come later, and keeps nothing', async () => {
    const started = await startEngine()
    const { engine, root, services, calls, page, message, raise } = started
    // Both events get the same list object, with a length of 2. One reply is in and the other
    // still open when the customer signs out, so a half-finished group is among the things to be
    // forgotten.
    const list = { length: 2, replies: 0 }
    const both = [engine.setEvent('pay', true, '', 2, list), engine.setEvent('balance', true, '', 2, list)]
    await settle()
    const failing = await raise('look', true, 'root.payee.receive')
    const callOf = (name: string) => calls.find(({ adapter }) => adapter === `${name}Service`)!
    callOf('pay').answer()
    await both[0]
    signOut(started)
    services.MBaaS.logoutFromQTBRealm()

    // This reply carries a session key and a token. If it were still taken in, they would land in
    // the fields that the next customer uses.
    callOf('balance').answer({ sessKey: 'of the former customer', mbParam: 'token' })
    failing.call.fail()
    // Late events resolve with undefined, the failed one included, so callers need no handling for
    // a session that has gone.
    expect(await Promise.all([both[1], failing.event])).toEqual([undefined, undefined])
    expect([page(), message(), engine.getSuccessResponse()]).toEqual(['RetailUserLoginPage', undefined, {}])
    expect(root.fields.corvaneMbParam).toBeUndefined()
  })
})

describe('the start', () => {
  it('opens the start page', async () => {
    const { engine, page } = await startEngine()
    expect([engine.isAppInitialized(), page()]).toEqual([true, 'Pay'])
  })

  const failure = new Error('404')
  it('resolves with the failure when there are no texts', async () => {
    // Here init resolves with the error instead of being rejected, and the engine's own init hands
    // it on in the same way. A caller has to look at the value, as a catch would not see it.
    // Unreadable workflows, in the next case, do reject.
    const { engine, route } = await startEngine(false, services => {
      services.LocaleProcessor.init = async () => failure
    })
    expect([engine.isAppInitialized(), route.path]).toEqual([false, ''])
    expect(await engine.init()).toBe(failure)
  })

  it('is rejected when workflows or pages can’t be read', async () => {
    const { engine, services } = await startEngine()
    services.TemplateProcessor.init = () => Promise.reject(failure)
    await expect(engine.init()).rejects.toBe(failure)
  })
})

describe('the login realm', () => {
  const refuse = (result: object) => ({ responseJSON: { result } })

  // In authFailure the first row yields a refusal with its own message, while the second yields
  // none and falls back to CON_ERROR. In the third, forceLoginPassword is "TRUE", so no message is
  // shown even though the record has one, and the page for a new password opens.
  it.each([
    ['a refused sign-in', { errorMessage: 'Wrong password' }, 'Wrong password', 'RetailUserLoginPage'],
    ['no valid record', {}, texts.CON_ERROR, 'RetailUserLoginPage'],
    [
      'a new password is due',
      { errorMessage: 'Old', forceLoginPassword: 'TRUE' },
      undefined,
      'ForcePasswordLoginTransaction',
    ],
  ])('%s: the message and the page', async (_title, record, shown, next) => {
    const { root, services, page, message, raise } = await startEngine()
    root.fields.corvaneUserPassword = 'typed'
    const { event, call } = await raise('pay')
    services.singleStepAuthRealmChallengeHandler.trigger('authFailure', refuse(record))
    call.deliver(undefined)
    expect(await event).toBeUndefined()
    expect([message(), page()]).toEqual([shown, next])
    // authFailure empties the password after a refusal or a lost connection, but returns no such
    // change for a forced one: there the typed password stays.
    expect(root.fields.corvaneUserPassword).toBe('forceLoginPassword' in record ? 'typed' : '')
  })

  it('that asks for a sign-in ends the session, but not on a page that needs none', async () => {
    const { engine, services, page, message } = await startEngine()
    const realm = services.singleStepAuthRealmChallengeHandler
    // An open question about the account must not remain over the sign-in page. No result is lost
    // here, so authRequired drops it before it shows its own message.
    services.UIControlsService.showDialogBox('', 'Delete the payee Ravi?', 'Yes', 'No')
    realm.trigger('authRequired', {})
    expect([message(), page(), engine.getCurrentPage()]).toEqual([
      texts.INVALID_SES,
      'RetailUserLoginPage',
      'RetailUserLoginPage',
    ])
    // Only the route moves to Pay. The engine's current page is still the sign-in page, which
    // needs no customer, so authRequired lets the request fail and does not navigate: the route
    // stays where it is.
    services.PageRoute.go('/navigation/test/resources/Pay')
    realm.trigger('authRequired', {})
    expect(page()).toBe('Pay')
  })

  it('that asks a signed-in customer ends the session on every page, so that no request waits for ever', async () => {
    const { engine, root, services, message } = await startEngine(true)
    await engine.setGlobalEvent('signIn')
    // A signed-in customer skips both early returns of authRequired. Even on the sign-in page,
    // where the request would otherwise just fail, the session ends with a message.
    root.isUserLoggedIn = true
    services.singleStepAuthRealmChallengeHandler.trigger('authRequired', {})
    expect(message()).toBe(texts.INVALID_SES)
  })

  it('is not asked again by the page that opens after it refused', async () => {
    const { engine, services, calls, page } = await startEngine(true)
    services.singleStepAuthRealmChallengeHandler.trigger('authFailure', refuse({ errorMessage: 'Wrong' }))
    await engine.setEvent('onLoginLoad')
    expect([page(), calls]).toEqual(['RetailUserLoginPage', []])
  })

  it('leaves a request that may be moving money to tell of the lost connection itself', async () => {
    const { root, raise, page, message } = await startEngine(true)
    root.isUserLoggedIn = true
    const { event, call } = await raise('pay')
    // While the payment is open, the lost connection is left for it to report, with the stronger
    // text that its result is unknown. Once nothing is open, the same event shows the plain
    // connection error.
    document.dispatchEvent(new Event('disconnected'))
    expect([page(), message()]).toEqual(['the loader', undefined])
    call.fail()
    await event
    expect(message()).toBe(texts.CON_LOST)

    root.dialogBox!.onOk()
    document.dispatchEvent(new Event('disconnected'))
    expect(message()).toBe(texts.CON_ERROR)
  })

  it('is left to load the app anew after an error that ends the session: it does not start twice', async () => {
    const { engine, root, raise, services } = await startEngine(true)
    const logout = vi.spyOn(services.MBaaS, 'logoutFromQTBRealm')
    const { event, call } = await raise('pay')
    call.fail({ errorMsg: 'Wrong three times', responsesList: [{ errorCode: 101 }] })
    await event
    root.dialogBox!.onOk()
    expect([logout.mock.calls.length, engine.isAppInitialized()]).toEqual([1, true])
  })

  it('is listened to once, however many requests go out', async () => {
    // The spy has to be in place before the engine starts, or a listener added during the start
    // would not be counted.
    const listen = vi.spyOn(document, 'addEventListener')
    const { engine, raise } = await startEngine(true)
    for (let i = 0; i < 3; i += 1) {
      const { event, call } = await raise('balance')
      call.fail()
      await event
    }
    expect(listen.mock.calls.filter(([name]) => name === 'disconnected')).toHaveLength(1)
    expect(engine.getCurrentPage()).toBe('Pay')
    listen.mockRestore()
  })
})

describe('a sign-in through the realm', () => {
  async function onSignInPage() {
    const started = await startEngine(true)
    const realm = started.services.singleStepAuthRealmChallengeHandler
    const answer = vi.fn<(invocation: { parameters: unknown[] }) => void>()
    // This client only records answers. The test decides through realmAsks when the realm asks and
    // when it accepts.
    realm.client = { isUserAuthenticated: () => false, reportSuccess() {}, reportFailure() {}, answer }
    const logout = vi.spyOn(started.services.MBaaS, 'logoutFromQTBRealm')
    await started.engine.setGlobalEvent('signIn')
    // The request of the sign-in page is left open on purpose: the realm's question belongs to it,
    // and the cases differ in when it ends.
    return {
      ...started,
      logout,
      load: await started.raise('onLoginLoad', true),
      // With true the realm asks who is there, with false it reports that the sign-in is accepted.
      realmAsks: (authRequired = true) => realm.handleChallenge({ responseJSON: { authRequired } }),
      signIn(password: string) {
        started.root.fields.corvaneUserPassword = password
        return started.raise('onLoginClick')
      },
      passwords: () =>
        answer.mock.calls.map(([{ parameters }]) => JSON.parse(String(parameters[0])).password),
    }
  }

  // "first" is typed before any question, and the request it was meant for fails, so it must be
  // forgotten. "second" is sent as soon as the question comes. Acceptance alone does not open
  // Home: that takes the reply to calls[1].
  it('gives no answer before the question, nor one that was meant for a request that has failed', async () => {
    const { load, signIn, realmAsks, passwords, page, calls } = await onSignInPage()
    await signIn('first')
    load.call.fail()
    await settle()
    expect([passwords(), page()]).toEqual([[], 'RetailUserLoginPage'])

    await signIn('second')
    realmAsks()
    expect([passwords(), page()]).toEqual([['second'], 'the loader'])
    realmAsks(false)
    calls[1]!.answer()
    await settle()
    expect([calls.length, page()]).toEqual([2, 'Home'])
  })

  type SignInPage = Awaited<ReturnType<typeof onSignInPage>>
  // In each row the realm accepts the password but the sign-in can't lead on. The realm would then
  // hold a session that the app does not show, so it has to be closed, exactly once.
  it.each<[string, (started: SignInPage) => Promise<unknown>]>([
    [
      'the reply that leads on is lost',
      async ({ realmAsks, load }) => {
        realmAsks(false)
        load.call.fail()
      },
    ],
    [
      'another page has opened before that reply',
      async ({ realmAsks, load, engine }) => {
        realmAsks(false)
        await engine.setGlobalEvent('home')
        load.call.answer()
      },
    ],
    [
      'the page’s request has ended before the realm has decided',
      async ({ realmAsks, load }) => {
        load.call.fail()
        await load.event
        realmAsks(false)
      },
    ],
  ])('leaves nobody signed in when %s', async (_title, happen) => {
    const started = await onSignInPage()
    started.realmAsks()
    await started.signIn('right')
    await happen(started)
    await settle()
    expect(started.logout).toHaveBeenCalledOnce()
  })

  // Acceptance without an answer from this page is ignored altogether: it neither signs anybody in
  // nor causes a logout.
  it('lets in nobody who has not answered', async () => {
    const { realmAsks, root, logout } = await onSignInPage()
    realmAsks(false)
    expect([Boolean(root.isUserLoggedIn), logout.mock.calls.length]).toEqual([false, 0])
  })

  it('keeps no password for later when the page is left while it is encrypted', async () => {
    const { engine, signIn, realmAsks, passwords, message, page } = await onSignInPage()
    let release = () => {}
    const build = vi.spyOn(AdapterCalls.prototype, 'buildParameters')
    // The promise stays pending until release is called, which holds the sign-in in the middle of
    // preparing its answer. The customer leaves for Home meanwhile. When the answer is ready at
    // last, it must be thrown away and not kept for the realm's next question.
    build.mockReturnValueOnce(new Promise(resolve => (release = () => resolve(['{}']))))
    await signIn('right')
    build.mockRestore()
    expect(page()).toBe('the loader')
    await engine.setGlobalEvent('home')
    release()
    await settle()
    await engine.setGlobalEvent('signIn')
    realmAsks()
    expect([passwords(), page(), message()]).toEqual([[], 'RetailUserLoginPage', undefined])
  })

  // The first question is taken for the sign-in page, so the loader of "limits" stays. The second
  // finds nobody to take it, and as the engine is still on an open page, authRequired reports a
  // failure so that the request does not wait for ever.
  it('leaves another request its loader, and lets it fail when the realm challenges that too', async () => {
    const { engine, realmAsks, page, root } = await onSignInPage()
    void engine.setGlobalEvent('limits')
    realmAsks()
    expect(page()).toBe('the loader')
    expect(root.setSingleStepRealmAuthFailure).not.toHaveBeenCalled()
    realmAsks()
    expect(root.setSingleStepRealmAuthFailure).toHaveBeenCalledOnce()
  })

  // Home is no open page, so a question that was not taken would end in a redirect and the message
  // of an invalid session. It has to be recognised as the one for the page that was left.
  it('does not trouble a customer who has gone on to another page', async () => {
    const { engine, load, realmAsks, page, message } = await onSignInPage()
    await engine.setGlobalEvent('home')
    realmAsks()
    load.call.fail()
    await load.event
    expect([page(), message()]).toEqual(['Home', undefined])
  })
})
