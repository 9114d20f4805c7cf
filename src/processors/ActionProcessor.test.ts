/*
 * Drives the engine against a bank whose calls the test answers by hand, and checks what reaches
 * the page. The usual order is to raise an event, answer, fail or deliver its `call`, and then
 * await its `event`; events raised directly on the engine need `settle` before their request can
 * be read from `calls`. Each case starts an engine of its own, so the state on `root` and the
 * success response carry over between the steps of a case but not between cases. The cases go from
 * single events to repeated and joined ones, and then to global events, authorisation and step-up
 * challenges.
 */
import { describe, expect, it, vi, type Mock } from 'vitest'
import { pathOf, settle, startEngine, texts, type BankCall } from '@tests/fixtures/engine'

describe('a page event', () => {
  it('sends its fields under the loader and opens the next page with the reply', async () => {
    const { engine, page, raise } = await startEngine()
    const { event, call } = await raise('pay')
    expect(call).toMatchObject({ adapter: 'payService', fields: { AMOUNT: '125' } })
    expect(page()).toBe('the loader')

    const reply = { responsesList: [{ reference: 'R1' }], mbParam: 'token' }
    call.answer(reply)
    // `toBe` asks for the very object the bank answered with, not an equal copy. The request
    // fields above are matched in part, so further fields may go along.
    expect(await event).toBe(reply)
    expect([page(), engine.getCurrentPage(), engine.getSuccessResponse()]).toEqual(['Paid', 'Paid', reply])
  })

  it('sends what the fields held when it was raised', async () => {
    const { engine, root, calls } = await startEngine()
    // Not awaited: the amount is emptied in the same turn, before `settle` lets the request go
    // out. Were the fields read at sending, AMOUNT would be '' instead of '125'.
    void engine.setEvent('pay')
    Object.assign(root.payee, { amount: '' })
    await settle()
    expect(calls[0]!.fields).toMatchObject({ AMOUNT: '125' })
  })

  it('hands its reply to the call-back, and goes on when that fails', async () => {
    const { root, page, raise } = await startEngine()
    const receive = vi.fn(() => {
      throw new Error('no such member')
    })
    Object.assign(root.payee, { receive })
    // The second argument makes the event a quiet one: the page stays 'Pay' while the call is
    // pending, where the plain event above shows the loader. The call-back is given as a path, so
    // it is found on `root.payee`, where the test has just put it.
    const { event, call } = await raise('pay', true, 'root.payee.receive')
    expect(page()).toBe('Pay')
    call.answer()
    // The argument is awaited before the matcher runs, so the call-back has had its turn by then.
    // The event has to resolve although the call-back throws.
    expect(receive).toHaveBeenCalledExactlyOnceWith(await event)
    expect(page()).toBe('Paid')
  })

  it('takes the cover from the page before its call-back, which may need one of its own', async () => {
    const { root, raise } = await startEngine()
    const covered: boolean[] = []
    const receive = () => {
      // Records the flag as the call-back finds it, then raises a cover of its own. Clearing the
      // cover first gives [false, true]; clearing it after the call-back would give [true, false]
      // and take away the new cover.
      covered.push(root.showOverlayFlag)
      root.showOverlayFlag = true
    }
    Object.assign(root.payee, { receive })
    root.showOverlayFlag = true
    const { event, call } = await raise('look', true, 'root.payee.receive')
    call.answer()
    await event
    expect([...covered, root.showOverlayFlag]).toEqual([false, true])
  })

  // Later targets win: with `isPaid: true` and `isRefused: 1` both hold, and 'Refused' is opened.
  // Booleans come in several spellings, so true, 'true', 1 and '1' count as holding. The text
  // 'false' does not, although it is truthy in JavaScript, which is why 'settle' with `isRefused:
  // 'false'` still ends at 'Paid'.
  it.each([
    ['decide', { isPaid: 'true', isRefused: false }, 'Paid'],
    ['decide', { isPaid: true, isRefused: 1 }, 'Refused'],
    ['decide', { isPaid: 'false', isRefused: '1' }, 'Refused'],
    ['decide', { isPaid: 'yes', isRefused: 'true' }, 'Refused'],
    ['settle', { isRefused: 'false' }, 'Paid'],
    ['settle', { isRefused: 'true' }, 'Refused'],
  ])('follows the last target of “%s” whose condition holds: %o', async (name, reply, next) => {
    const { page, raise } = await startEngine()
    const { event, call } = await raise(name)
    call.answer(reply)
    await event
    expect(page()).toBe(next)
  })

  it.each([
    ['goHome', 'Home', 1],
    ['stay', 'Pay', 0],
  ])('needs no request to navigate: %s', async (eventName, next, opened) => {
    const { engine, page, route, calls } = await startEngine()
    const { visit } = route
    await engine.setEvent(eventName)
    // `opened` is how far the visit count moves: going home adds 1, while staying adds 0, so the
    // page is not opened a second time. Neither sends a call.
    expect([page(), engine.getCurrentPage(), route.visit, calls]).toEqual([next, next, visit + opened, []])
  })

  it.each([
    ['answer', 'before'],
    ['answer', 'after'],
    ['fail', 'before'],
    ['fail', 'after'],
  ] as const)(
    'that a page raised quietly for itself calls nobody back to it: %s %s a payment is done',
    async (how, when) => {
      const { engine, page, raise } = await startEngine()
      const refresh = await raise('refresh', true)
      // Raised second and not quietly, so the loader belongs to the payment. The end of the quiet
      // refresh must neither take that loader away nor, once the payment is done, lead back from
      // 'Paid' to 'Pay'.
      const pay = await raise('pay')
      if (when === 'after') {
        pay.call.answer()
        await pay.event
      }
      refresh.call[how]()
      await refresh.event
      expect(page()).toBe(when === 'after' ? 'Paid' : 'the loader')
      // In the 'after' rows the payment has been answered already and its event is done, so this
      // must change nothing. In the 'before' rows it is the first answer, and shows that the
      // refresh has not spoilt the payment.
      pay.call.answer()
      await pay.event
      expect([page(), engine.getCurrentPage()]).toEqual(['Paid', 'Paid'])
    },
  )

  it('that changes no page publishes how it goes', async () => {
    const { root, page, raise } = await startEngine()
    const { event, call } = await raise('look')
    // Published while the call is still open, so that a page can show progress: `response` stays
    // null and `isSuccess` false until the answer comes.
    expect(root.popoverObject).toEqual({
      eventName: 'look',
      response: null,
      isSuccess: false,
      isInProgress: true,
    })
    call.answer({ found: 1 })
    await event
    expect(root.popoverObject).toMatchObject({ response: { found: 1 }, isSuccess: true, isInProgress: false })
    expect(page()).toBe('Pay')
  })

  it('shows what is wrong with a field and sends nothing', async () => {
    const { engine, root, services, calls, message } = await startEngine()
    // Stands in for the check of the fields: it marks the first field it is given and returns
    // false. The event then rejects without a value, as the customer is told by the message and
    // the caller has nothing left to report.
    vi.mocked(services.ValidationService.performValidation).mockImplementation(fields => {
      root.pageErrorCode = { [fields[0]!]: 'required' }
      return false
    })
    await expect(engine.setEvent('payChecked')).rejects.toBeUndefined()
    expect([message(), calls]).toEqual([texts.INVALID_SES, []])
  })

  it('toggles the help of a page', async () => {
    const { engine, root, page } = await startEngine()
    // The same event opens and closes the help. The first time it sets the path of the help page,
    // the second time it switches the flag back, and 'Pay' stays the current page throughout.
    await engine.setEvent('help')
    expect([root.toggleHelp, root.helpContent]).toEqual([true, { page: pathOf('Help') }])
    await engine.setEvent('help')
    expect([root.toggleHelp, root.showHelpIcon, page()]).toEqual([false, true, 'Pay'])
  })

  it('calls a server outside the bank and hands the reply to its service', async () => {
    const { engine, services } = await startEngine()
    const reply = await engine.setEvent('advertise')
    // The event's fields travel as they do to the bank, with two analytics entries beside them.
    // `expect.anything()` leaves their content open but refuses null and undefined.
    expect(services.HTTPConnector.invokeService).toHaveBeenCalledExactlyOnceWith({
      service: { protocol: 'https', host: 'ads.example', port: 443, apiEndpoint: '/v1/list' },
      method: 'GET',
      data: expect.objectContaining({ AMOUNT: '125', analytics: [expect.anything(), expect.anything()] }),
    })
    expect(services.CampaignProcessor.init).toHaveBeenCalledExactlyOnceWith(reply, 'list')
    await expect(engine.setEvent('advertiseNowhere')).rejects.toBeUndefined()
  })

  it('names the pages that can follow', async () => {
    const { engine } = await startEngine()
    expect(engine.getReachablePages()).toEqual(expect.arrayContaining(['Paid', 'Balance', 'Refused', 'Home']))
    // The marker for staying on the same page is a target in the configuration, not a page, so it
    // must not be listed among the pages to come.
    expect(engine.getReachablePages()).not.toContain('__currentPage__')
  })
})

// Each row puts the new token in another place of the reply. `deliver` hands over the whole
// envelope with its `invocationResult`, which is needed where the token stands outside the
// response; `answer` gives just the response.
it.each<[string, (call: BankCall) => void]>([
  [
    'beside a challenge, also one that has no page',
    call => call.deliver({ mbParam: 'new', invocationResult: { isSuccessful: true, action: 'VOICE' } }),
  ],
  ['in the first record', call => call.answer({ responsesList: [{ mbParam: 'new' }] })],
  [
    'beside the response',
    call => call.deliver({ invocationResult: { isSuccessful: true, mbParam: 'new', response: { a: 1 } } }),
  ],
  [
    'beside the record that asks for a new password',
    call =>
      call.answer({ mbParam: 'new', responsesList: [{ errorMessage: 'Old', forceLoginPassword: 'TRUE' }] }),
  ],
  ['in a refusal that fails the call', call => call.fail({ isSuccessful: 'false', mbParam: 'new' })],
])('the token is kept that stands %s', async (_title, reply) => {
  const { root, raise } = await startEngine()
  root.fields.corvaneMbParam = 'old'
  const { event, call } = await raise('pay')
  reply(call)
  // Holds for the row that fails the call too: a failure of the bank resolves the event, and a
  // rejection would end the test here.
  await event
  expect(root.fields.corvaneMbParam).toBe('new')
})

it('the late reply to an older request does not take the token back', async () => {
  const { root, raise } = await startEngine()
  const photo = await raise('look', true)
  const payment = await raise('balance')
  // Answers in the reverse order of raising. The payment, raised last, brings 'new'; the photo,
  // raised first, then brings 'old', which has to be ignored. Taking the token from whichever
  // reply comes last would leave 'old'.
  for (const [{ event, call }, mbParam] of [
    [payment, 'new'],
    [photo, 'old'],
  ] as const) {
    call.answer({ responsesList: [{}], mbParam })
    await event
    expect(root.fields.corvaneMbParam).toBe('new')
  }
})

describe('one tap, one request', () => {
  it.each(['setEvent', 'setGlobalEvent'] as const)(
    '%s sends a raised event once until it is done',
    async raise => {
      const { engine, calls } = await startEngine()
      const name = raise === 'setEvent' ? 'balance' : 'limits'
      const first = engine[raise](name)
      // The repeated tap gets the same promise, not a second one with an equal result. It is tried
      // twice: at once, before the request has gone out, and again after `settle`, while the call
      // is open.
      expect(engine[raise](name)).toBe(first)
      await settle()
      expect(engine[raise](name)).toBe(first)
      await settle()
      expect(calls).toHaveLength(1)

      // A failure frees the name as well. Were it released on success alone, the customer could
      // not try again, and the count would stay at 1.
      calls[0]!.fail()
      await first
      void engine[raise](name)
      await settle()
      expect(calls).toHaveLength(2)
    },
  )

  // What makes a request the same differs by event. 'pay' and 'confirmQuietly' are held back
  // although the amount has changed to '999', since a second one could pay twice. For 'look' the
  // fields count, but not the token, which changes from reply to reply.
  it.each([
    ['what the customer waits for', 'pay', { amount: '999' }],
    ['a confirmation in the background', 'confirmQuietly', { amount: '999' }],
    ['the same choice, although the token has rolled on', 'look', {}],
  ])('never sends twice %s', async (_title, name, change) => {
    const { root, calls, raise } = await startEngine()
    const first = await raise(name)
    Object.assign(root.payee, change)
    root.fields.corvaneMbParam = 'next'
    expect((await raise(name)).event).toBe(first.event)
    expect(calls).toHaveLength(1)
  })

  it.each([
    ['answer', 'before'],
    ['answer', 'after'],
    ['fail', 'before'],
    ['fail', 'after'],
  ] as const)('lets the last choice win, when the first is to %s %s it', async (how, when) => {
    const { engine, root, message, raise } = await startEngine()
    const { receive } = root.payee as unknown as { receive: Mock }
    const first = await raise('look', true, 'root.payee.receive')
    Object.assign(root.payee, { amount: '999' })
    // The changed amount makes this another request, unlike the repeated 'look' above, so both
    // calls are open at once.
    const last = await raise('look', true, 'root.payee.receive')
    expect([first.call.fields.AMOUNT, last.call.fields.AMOUNT]).toEqual(['125', '999'])
    const endFirst = () => (first.call[how]({ of: '125' }), settle())

    if (when === 'before') await endFirst()
    // In the 'before' rows the first call has ended by now, yet progress must still show, because
    // the choice that counts has no reply so far.
    expect(root.popoverObject?.isInProgress).toBe(true)
    const reply = { of: '999' }
    last.call.answer(reply)
    // Both events resolve with the reply to the last choice, so whoever awaits the first gets
    // '999' and not '125'. The call-back runs once, and a failure of the overtaken call leaves
    // neither a message nor a `lastFailure`.
    expect(await Promise.all([first.event, last.event])).toEqual([reply, reply])
    if (when === 'after') await endFirst()
    expect(receive.mock.calls).toEqual([[reply]])
    expect([root.popoverObject?.response, engine.getSuccessResponse()]).toEqual([reply, reply])
    expect([message(), root.lastFailure]).toEqual([undefined, null])
  })
})

it('two events at once have a request id each', async () => {
  const { engine, root, calls } = await startEngine()
  for (const [name, id] of [
    ['pay', '1'],
    ['balance', '2'],
  ] as const) {
    // The id is changed between two raises in the same turn, before either request goes out. It
    // therefore has to be taken when the event is raised; read at sending, both calls would carry
    // '2'.
    root.userRequestId = id
    void engine.setEvent(name)
  }
  await settle()
  expect(calls.map(({ fields }) => fields.USER_REQUEST_ID)).toEqual(['1', '2'])
})

it('a call-back can raise its own event anew', async () => {
  const { engine, root, calls, raise } = await startEngine()
  // Raises 'look' from within the end of 'look', with the same fields. The first must no longer
  // count as open when its call-back runs; otherwise the new one would be joined to it and one
  // call would remain.
  Object.assign(root.payee, { receive: () => void engine.setEvent('look') })
  const { event, call } = await raise('look', true, 'root.payee.receive')
  call.answer()
  await event
  await settle()
  expect(calls).toHaveLength(2)
})

describe('events that are raised together', () => {
  async function raiseTogether(...names: string[]) {
    const started = await startEngine()
    const list = { length: names.length, replies: 0 }
    // All events get the same `list` object and their number; this shared count of replies is what
    // ties them together.
    const events = names.map(name => started.engine.setEvent(name, undefined, '', names.length, list))
    // Attached in the same turn, so that an event that rejects does not become an unhandled
    // rejection before the test looks at it.
    const settled = Promise.allSettled(events)
    await settle()
    const answer = async (name: string, how: 'answer' | 'fail' = 'answer') => {
      started.calls.find(call => call.adapter === `${name}Service`)![how]()
      await settle()
    }
    return { ...started, settled, answer }
  }

  it('open one page, that of the last reply', async () => {
    const { root, page, route, answer, raise } = await raiseTogether('balance', 'pay')
    const { visit } = route
    // An event of its own, outside the pair. Its reply raises the overall response count to 3 but
    // must not pass for one of the two awaited, so the loader is still there after 'pay' is
    // answered.
    const { call } = await raise('look')
    call.answer()
    await answer('pay')
    expect(page()).toBe('the loader')
    await answer('balance')
    expect([page(), route.visit, root.currentResponseCount]).toEqual(['Balance', visit + 1, 3])
  })

  it.each([
    [
      'an error opens its page at once, and a later reply its own',
      ['pay', 'balance'],
      'pay',
      'Pay',
      'Balance',
    ],
    ['a reply does not open its page after an error', ['pay', 'balance'], 'none', 'the loader', 'Pay'],
    ['a quiet event can be the last', ['balance', 'look'], 'none', 'the loader', 'Balance'],
  ])('%s', async (_title, names, failing, between, end) => {
    const { page, answer } = await raiseTogether(...names)
    const second = names[1]!
    await answer(names[0]!, failing === 'pay' ? 'fail' : 'answer')
    expect(page()).toBe(between)
    // In the first row 'pay' fails and opens 'Pay' at once, then 'balance' is answered and opens
    // 'Balance'. In the second, 'pay' is answered under the loader and it is 'balance' that fails
    // here, so the page ends at 'Pay'. In the third, 'look' is answered last and the page of
    // 'balance' opens.
    await answer(second, failing === 'none' && second === 'balance' ? 'fail' : 'answer')
    expect(page()).toBe(end)
  })

  it('don’t wait for one that sends nothing', async () => {
    // The pair is announced as two, but the unknown event brings no reply. Unless its rejection is
    // counted as well, 'pay' would wait for the other and the loader would stay.
    const { page, answer, settled } = await raiseTogether('pay', 'unknownEvent')
    await answer('pay')
    expect((await settled).map(({ status }) => status)).toEqual(['fulfilled', 'rejected'])
    expect(page()).toBe('Paid')
  })
})

describe('a global event', () => {
  it('is found from every page, and the last entry of its name counts', async () => {
    const { engine, root, page } = await startEngine()
    root.toggleHelp = true
    await engine.setGlobalEvent('home')
    expect([page(), engine.getCurrentPage(), root.toggleHelp]).toEqual(['Home', 'Home', false])
  })

  it('without an adapter only navigates', async () => {
    const { engine, page, calls } = await startEngine()
    await engine.setGlobalEvent('leave')
    expect([page(), calls]).toEqual(['Home', []])
  })

  it('asks on a page of its own, and can be taken back', async () => {
    const { engine, root, page, raise } = await startEngine()
    const balance = await raise('refresh')
    balance.call.answer({ responsesList: [{ balance: '125' }] })
    await balance.event
    const other = await raise('look')
    other.call.answer()
    await other.event
    root.toggleHelp = true
    await engine.setGlobalEvent('ask')
    expect(root.confirmationObj).toEqual({
      title: 'Leave',
      message: texts.ALERT,
      okText: 'Yes',
      cancelText: 'No',
    })
    expect(page()).toContain('CorvaneConfirmationPage')
    // Taking the question back restores the page, its open help and the reply of 'refresh'. The
    // later 'look' changed no page, so its reply must not take that place.
    await engine.setGlobalEvent('onLogoutClickCancel')
    expect([page(), root.toggleHelp]).toEqual(['Pay', true])
    expect(engine.getSuccessResponse().responsesList).toEqual([{ balance: '125' }])
  })

  it('that asks on a page of its own leaves the one of who is signed in as it is, with what it has asked for', async () => {
    const { engine, root, page, route, raise } = await startEngine()
    root.isUserLoggedIn = true
    const { visit } = route
    const { event, call } = await raise('look')
    call.answer({ responsesList: [{ balance: '125' }] })
    await event
    await engine.setGlobalEvent('ask')
    await engine.setGlobalEvent('onLogoutClickCancel')
    // The visit count is unchanged: the question has not closed the page, so there is nothing to
    // reopen, and the reply that 'look' fetched meanwhile is still there.
    expect([page(), route.visit]).toEqual(['Pay', visit])
    expect(engine.getSuccessResponse().responsesList).toEqual([{ balance: '125' }])
  })

  it('that has nothing to do with the page fails unseen, and leaves the next page its reply', async () => {
    const { engine, root, calls, message } = await startEngine()
    const ask = async (eventName: string, settleCall: (call: BankCall) => void) => {
      const event = engine.setGlobalEvent(eventName)
      await settle()
      // Settles the newest call, which is the one of the event just raised, as the events are
      // asked one after the other.
      settleCall(calls.at(-1)!)
      await event
    }
    await ask('lookAside', call => call.fail())
    expect([message(), root.lastFailure]).toEqual([undefined, null])
    await ask('look', call => call.answer({ responsesList: [{ balance: '125' }] }))
    await ask('lookAside', call => call.answer())
    expect(engine.getSuccessResponse().responsesList).toEqual([{ balance: '125' }])
  })

  it.each(['look', 'unknown to the bank'])(
    'that nobody has asked for ends no session, and is told to nobody: “%s”',
    async eventName => {
      const { engine, root, calls, message } = await startEngine()
      root.fields.corvaneUserSessionId = 'key'
      // Either outcome will do, so a rejection is swallowed. An event that sends no call leaves
      // the loop below without a turn, and the key is then simply expected to be untouched.
      const event = engine.raiseUnasked(eventName).catch(() => undefined)
      await settle()
      for (const call of calls) {
        // The connection has found no key in the error.
        root.fields.corvaneUserSessionId = undefined
        call.fail({ isSuccessful: 'false', responsesList: [{ errorMessage: 'No such service' }] })
      }
      await event
      // Where a call was made, the loop has emptied the session key just before failing it, so
      // finding 'key' here means that the engine has put it back.
      expect([message(), root.fields.corvaneUserSessionId]).toEqual([undefined, 'key'])
    },
  )

  it('that takes back a dialog leaves the page as it is', async () => {
    const { engine, page, route } = await startEngine()
    const { visit } = route
    await engine.setGlobalEvent('onLogoutClickCancel')
    expect([page(), route.visit]).toEqual(['Pay', visit])
  })
})

describe('an authorisation on the page', () => {
  it('is checked and sent until it succeeds, and then no more', async () => {
    const { root, services, raise } = await startEngine()
    Object.assign(root, {
      isAuthorizationFlow: true,
      isSecondaryAuthModeVal: true,
      secondaryAuthModeVal: 'SMS_OTP',
    })
    // Fails first, then succeeds. The second round shows that a failure does not use up the
    // authorisation: it is checked and sent again. The dialog of the failure is closed with `onOk`
    // in between; a success may have none, hence the optional call.
    for (const outcome of ['fail', 'answer'] as const) {
      const { event, call } = await raise('payAuthorised')
      expect(call.fields).toMatchObject({ AMOUNT: '125', Mode: 'Txn@1234' })
      expect(services.ValidationService.performValidation).toHaveBeenLastCalledWith([
        'StepupAuthenticate.primaryAuthModeVal',
        'StepupAuthenticate.RSAorOTP',
      ])
      call[outcome]()
      await event
      root.dialogBox?.onOk()
    }
    const { event, call } = await raise('payAgain')
    expect(call.fields).not.toHaveProperty('Mode')
    call.answer()
    await event
    expect((await raise('payAuthorised')).call.fields).not.toHaveProperty('Mode')
  })

  it.each([
    ['Txn@1234', 'goes along'],
    ['', 'is not sent as one where nobody typed any'],
  ])('%j from a dialog that closes while its event waits for a feature %s', async typed => {
    // With no feature complete, the event has to wait for loading before it can send, which opens
    // the gap in which the dialog closes.
    const { engine, root, services, calls } = await startEngine(false, ({ FeatureLoader }) =>
      Object.assign(FeatureLoader, {
        isComplete: () => false,
        mayBring: () => true,
        loadFeature: async () => {},
        loadAll: async () => {},
      }),
    )
    root.isAuthorizationFlow = true
    root.StepupAuthenticate.primaryAuthModeVal = typed
    void engine.setEvent('payAuthorised')
    // Closing the dialog clears the flag and the field while the event waits. What was typed must
    // have been taken when the event was raised, or the request would go out without it.
    root.isAuthorizationFlow = false
    root.StepupAuthenticate.primaryAuthModeVal = ''
    // Polls, because the number of turns that loading takes is not fixed and a single `settle`
    // might look too early.
    await vi.waitUntil(() => calls.length)
    expect(calls[0]!.fields.Mode).toBe(typed || undefined)
    expect(services.ValidationService.performValidation).not.toHaveBeenCalledWith([
      'StepupAuthenticate.primaryAuthModeVal',
    ])
  })

  it('is asked of nobody when the page has none: an event without fields to check goes out', async () => {
    const { services, raise } = await startEngine()
    expect((await raise('payUnlisted')).call.adapter).toBe('payUnlistedService')
    expect(services.ValidationService.performValidation).not.toHaveBeenCalled()
  })
})

describe('a step-up challenge', () => {
  const challenge = { invocationResult: { isSuccessful: true, action: 'SMS_OTP', actionDetails: [] } }
  const OTP_PAGE = 'StepupAuthenticateOTPPage'

  // Brings the engine to the challenge page, the starting point of most cases here. `fetch`
  // answers with a plugin list naming the authenticator, and is restored once the event is done.
  // The page is asserted before returning, so a broken start fails here and not in the case
  // itself.
  async function challenged(callback?: string, name = 'pay') {
    vi.stubGlobal('fetch', async () => Response.json({ plugins: ['SMSOTPStepupAuthenticator'] }))
    const started = await startEngine()
    started.root.isUserLoggedIn = true
    const { event, call } = await started.raise(name, undefined, callback)
    call.deliver(challenge)
    await event
    vi.unstubAllGlobals()
    expect(started.page()).toBe(OTP_PAGE)
    return started
  }

  it('is answered on its own page, and the event then goes where it would have gone', async () => {
    const { engine, root, page, raise } = await challenged()
    const again = await raise('answerChallenge')
    // Another challenge in reply to the answer keeps the customer on the same page. The new code
    // after it succeeds, but that ends nothing either: `isEnabled` stays true until
    // 'answerChallenge' itself is answered, and then 'Paid' opens, the target of 'pay'.
    again.call.deliver(challenge)
    await again.event
    expect(page()).toBe(OTP_PAGE)

    const newCode = await raise('onGenerateOTPClick')
    newCode.call.deliver({ invocationResult: { isSuccessful: true, response: '{"responsesList":[{}]}' } })
    await newCode.event
    expect([page(), root.stepupAuthentication.isEnabled]).toEqual([OTP_PAGE, true])

    const { event, call } = await raise('answerChallenge')
    call.answer()
    await event
    expect([page(), root.stepupAuthentication.isEnabled]).toEqual(['Paid', false])

    await engine.setGlobalEvent('home')
    expect(root.stepupAuthentication).toMatchObject({ isCompleted: false, currentState: null })
  })

  it('keeps for the event its sub-feature and its call-back', async () => {
    const { engine, root, page, raise } = await challenged('root.payee.receive')
    const { receive } = root.payee as unknown as { receive: Mock }
    const { event, call } = await raise('answerChallenge')
    call.answer({ responsesList: [{ paid: '125' }] })
    await event
    // The call-back was given with 'pay', but runs once with the reply to 'answerChallenge', which
    // is the payment's real result.
    expect(receive.mock.calls).toEqual([[{ responsesList: [{ paid: '125' }] }]])
    expect([page(), engine.getReachablePages()]).toEqual(['Paid', expect.arrayContaining(['Pay'])])
  })

  it.each([
    ['that changes no page', 'look'],
    ['that the customer has left behind', 'refresh'],
  ])('to a request %s fails that request, and leaves nothing for the next', async (_title, name) => {
    vi.stubGlobal('fetch', async () => Response.json({ plugins: ['SMSOTPStepupAuthenticator'] }))
    const { engine, root, page, message, raise } = await startEngine()
    const background = await raise(name, true, 'root.payee.receive')
    const pay = await raise('pay')
    // The quiet request is challenged while 'pay' is under the loader. Opening the challenge page
    // would cut into the payment, so the request ends with an error record instead. The token that
    // comes with the challenge is kept all the same.
    background.call.deliver({ invocationResult: { ...challenge.invocationResult, mbParam: 'token' } })
    expect(await background.event).toMatchObject({ responsesList: [{ errorMessage: texts.NEEDS_PROOF }] })
    vi.unstubAllGlobals()
    expect([message(), page(), root.fields.corvaneMbParam]).toEqual([
      texts.NEEDS_PROOF,
      'the loader',
      'token',
    ])

    pay.call.answer({ paid: '125' })
    await pay.event
    expect([page(), engine.getSuccessResponse()]).toEqual(['Paid', { paid: '125' }])
    expect((root.payee as unknown as { receive: Mock }).receive).not.toHaveBeenCalled()
  })

  it('is not begun by a new code for the page on screen, whose reply repeats what it is for', async () => {
    vi.stubGlobal('fetch', async () => Response.json({ plugins: [] }))
    const { engine, root, message, calls } = await startEngine()
    const event = engine.setGlobalEvent('onGenerateOTPClick')
    await settle()
    calls[0]!.deliver(challenge)
    expect(await event).toMatchObject({ responsesList: [{ action: 'SMS_OTP' }] })
    vi.unstubAllGlobals()
    expect([message(), root.stepupAuthentication.isEnabled]).toEqual([undefined, false])
  })

  it.each([
    ['which is the error page', 'pay'],
    ['which stays after a failure', 'payHere'],
  ])(
    'leads back to its page, %s, when the bank takes the answer and refuses the request',
    async (_, name) => {
      const { engine, root, page, message, raise } = await challenged('root.payee.receive', name)
      const refuse = async (record: object) => {
        const { event, call } = await raise('answerChallenge')
        // The call itself succeeds, and it is the `errorMessage` in the record that makes it a
        // refusal. With `isAnswerAccepted: 'Y'` the answer was right and the request was refused,
        // so asking again is pointless and the challenge ends.
        const response = JSON.stringify({ responsesList: [{ errorMessage: 'No', ...record }] })
        call.deliver({ invocationResult: { isSuccessful: true, response } })
        await event
        root.dialogBox!.onOk()
      }
      await refuse({})
      expect([page(), root.stepupAuthentication.isEnabled]).toEqual([OTP_PAGE, true])
      await refuse({ isAnswerAccepted: 'Y' })
      expect([page(), root.stepupAuthentication.isEnabled]).toEqual(['Pay', false])
      // The failure is filed under the event that was challenged, not under 'answerChallenge', so
      // the page can tell what was refused.
      expect(root.lastFailure).toMatchObject({ eventName: name, isRefusal: true })
      expect(engine.getSuccessResponse()).toEqual({})

      // The same payment raised afresh must go straight to 'Paid', without a leftover of the ended
      // challenge or a late run of its call-back.
      const { event, call } = await raise('pay')
      call.answer({ paid: '125' })
      await event
      expect([page(), message()]).toEqual(['Paid', undefined])
      expect((root.payee as unknown as { receive: Mock }).receive).not.toHaveBeenCalled()
    },
  )

  it('signs the customer out when it is followed by one that the app has no page for', async () => {
    const { page, raise } = await challenged()
    const { event, call } = await raise('answerChallenge')
    call.deliver({ invocationResult: { isSuccessful: true, action: 'IRIS_SCAN' } })
    await event
    expect(page()).toBe('RetailUserLoginPage')
  })

  it('goes on when the control that leaves it could do nothing', async () => {
    const { engine, root, page, raise } = await challenged()
    root.stepupAuthentication.isErrorPage = true
    // The rejected event must leave the challenge open, so that the answer after it still leads to
    // 'Paid'.
    await expect(engine.setEvent('unknownEvent')).rejects.toBeDefined()
    const { event, call } = await raise('answerChallenge')
    call.answer()
    await event
    expect(page()).toBe('Paid')
  })

  it.each(['answer', 'fail'] as const)(
    'that is cancelled signs the customer out, once (%s)',
    async outcome => {
      const { engine, root, page, raise } = await challenged()
      root.stepupAuthentication.isErrorPage = true
      const cancelled = await raise('leaveChallenge')
      cancelled.call[outcome]()
      await cancelled.event
      expect([page(), engine.getCurrentPage()]).toEqual(['RetailUserLoginPage', 'RetailUserLoginPage'])

      // Checks that the sign-out is used up. If the cancellation were still pending, this sign-in
      // would end on the login page again instead of 'Home'.
      const { event, call } = await raise('onLoginClick')
      call.answer()
      await event
      expect(page()).toBe('Home')
    },
  )
})
