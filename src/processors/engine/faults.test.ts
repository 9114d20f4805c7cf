/*
 * Checks what is left when a request to the bank goes wrong: the message, the page on screen, the
 * recorded failure and the calls that went out. Each test starts an engine of its own; typically
 * it raises an event from the page Pay, then settles the captured bank call by hand with a reply
 * or a rejection. The expectations read the outcome from the root, the route and the list of
 * calls. Later groups cover a request held up before it is sent, events without a known target,
 * and which OK ends the session.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { settle, startEngine, texts } from '@tests/fixtures/engine'
import literals from '@/locale/English.json'

const deliver = (invocationResult: unknown) => ({ deliver: { invocationResult } })
/**
 * The response travels as JSON text here, whereas record() hands over the object itself. The
 * engine has to find the same refusal in both forms.
 */
const errorReply = (reply: object) => deliver({ isSuccessful: true, response: JSON.stringify(reply) })
const records = (...responsesList: object[]) => errorReply({ responsesList })
const record = (reply: object) => deliver({ isSuccessful: true, response: reply })
/**
 * The mark is the text 'false', which is truthy in JavaScript: a plain truth check would take this
 * refusal for a success. It also carries a record with a harmless message, so a filled list is no
 * proof of success either.
 */
const declined = { isSuccessful: 'false', error: 'Declined', responsesList: [{ message: 'Sent' }] }

// Stubs of fetch, cordova and device are global and would otherwise last into the tests that
// follow.
afterEach(() => vi.unstubAllGlobals())

describe('a request that fails', () => {
  it.each<[string, { deliver: unknown } | { fail: unknown }, string]>([
    ['no connection', { fail: { errorMsg: 'x', errorCode: 'UNRESPONSIVE_HOST' } }, texts.CON_LOST],
    [
      'the client has waited long enough, and says no',
      {
        fail: { errorCode: 'REQUEST_TIMEOUT', errorMsg: 'No reply of http://10.0.0.7', isSuccessful: false },
      },
      texts.CON_LOST,
    ],
    ['no reason', { fail: undefined }, texts.CON_LOST],
    ['an exception', { fail: new TypeError('x is undefined') }, texts.CON_LOST],
    ['the adapter broke down', { fail: { errorCode: 'PROCEDURE_ERROR' } }, texts.NO_RESULT],
    [
      'the adapter broke down, and says no',
      { fail: { errorCode: 'PROCEDURE_ERROR', errorMsg: 'Failed', isSuccessful: false } },
      texts.NO_RESULT,
    ],
    ['a server in between has words', { fail: { errorMsg: 'Failed', status: 502 } }, texts.NO_RESULT],
    [
      'pictures too large to be sent',
      { fail: { status: 413, errorCode: 'UNEXPECTED_ERROR' } },
      texts.TOO_LARGE,
    ],
    ['the bank refused', { fail: { errorMsg: 'Closed today', isSuccessful: 'false' } }, 'Closed today'],
    ['no list, with a reason', { deliver: { errorMsg: 'Closed today' } }, 'Closed today'],
    ['no list', { deliver: { status: 'fine' } }, texts.NO_RESULT],
    ['no JSON', { deliver: '<html>' }, texts.NO_RESULT],
    ['a text that is no JSON', deliver({ isSuccessful: true, response: '<html>' }), texts.NO_RESULT],
    ['nothing in it', deliver({ isSuccessful: true, response: null }), texts.NO_RESULT],
    ['an empty list', deliver({ isSuccessful: true, response: { responsesList: [] } }), texts.NO_RESULT],
    ['an empty list as text', records(), texts.NO_RESULT],
    ['errors', records({ errors: ['E1'] }, { errorMessage: 'Later' }), texts.INT_SYS_ERROR],
    ['a message', records({ genericErrorMsg: '' }, { errorMessage: 'Too much' }), 'Too much'],
    ['a message that is no text', records({ errorMessage: {} }), texts.INT_SYS_ERROR],
    ['a general message', records({ genericErrorMsg: 'Too late' }), 'Too late'],
    ['a code', records({ genericErrorMsg: '', errorCode: 101 }), literals.APP.GENERIC_ERRORS[101]],
    ['a record with a message', record({ responsesList: [{}, { errorMessage: 'Too much' }] }), 'Too much'],
    ['a record that is marked as a refusal', record(declined), 'Declined'],
    ['a text that is marked as a refusal', errorReply(declined), 'Declined'],
    [
      'a good reply in a result that is marked as a refusal',
      deliver({ isSuccessful: 'FALSE', error: 'Declined', response: { responsesList: [{}] } }),
      'Declined',
    ],
    ['a message in place of a reply', deliver({ isSuccessful: true, errorMessage: 'Declined' }), 'Declined'],
    ['a status of failure, with a reason', { fail: { ...declined, isSuccessful: false } }, 'Declined'],
    ['a status of failure, with a record', { fail: { responsesList: [{ errorMessage: 'No' }] } }, 'No'],
    ['a status of failure of another server', { fail: { error: 'Bad gateway' } }, texts.CON_LOST],
    ['a reply that is not marked as good', deliver({ action: 'SMS_OTP' }), texts.INT_SYS_ERROR],
    ['a challenge that has no page', deliver({ isSuccessful: true, action: 'IRIS_SCAN' }), texts.CON_ERROR],
  ])('%s: the customer is told, and keeps the page as it was', async (_title, what, message) => {
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
    const { root, page, route, message: shown, raise } = await startEngine()
    // The number is copied before the event is raised. The route object is live, so reading
    // route.visit afterwards alone would leave nothing to compare with.
    const { visit } = route
    const { event, call } = await raise('pay')
    // The test asks for the key and not for its value: the row 'no reason' is { fail: undefined },
    // and a truth check would send it to deliver instead.
    if ('fail' in what) call.fail(what.fail)
    else call.deliver(what.deliver)
    await event
    // Pay is also the error page of this event, so the name alone would fit a page that had been
    // opened anew. The unchanged visit shows that the customer's page has stayed.
    expect([shown(), page(), route.visit]).toEqual([message, 'Pay', visit])
    expect(root.lastFailure?.eventName).toBe('pay')
  })

  // Two things must come together: the bank has said no, and the request held a proof.
  // confirmQuietly sends a field listed as sensitive, but a lost connection or an unreadable reply
  // is no refusal; look is refused, but lists no sensitive field.
  it.each<[string, { deliver: unknown } | { fail: unknown }, boolean]>([
    ['confirmQuietly', records({ errorMessage: 'Wrong code' }), true],
    ['confirmQuietly', { fail: { isSuccessful: 'false', errorMsg: 'Wrong code' } }, true],
    ['confirmQuietly', { fail: undefined }, false],
    ['confirmQuietly', { deliver: '<html>' }, false],
    ['look', records({ errorMessage: 'Too much' }), false],
  ])('%s with %j refuses secrets: %s', async (name, what, refusesSecrets) => {
    const { root, raise } = await startEngine()
    const { event, call } = await raise(name)
    if ('fail' in what) call.fail(what.fail)
    else call.deliver(what.deliver)
    await event
    expect(root.lastFailure).toMatchObject({ eventName: name, refusesSecrets })
  })

  it('is not told to a page that has opened since', async () => {
    const { engine, root, raise } = await startEngine()
    const { event, call } = await raise('confirmQuietly')
    // The page changes while the request is still open. When the refusal comes, the page that
    // raised the event is gone, and Home must not find a failure that isn't its own.
    await engine.setEvent('goHome')
    call.deliver(records({ errorMessage: 'Wrong code' }).deliver)
    await event
    expect(root.lastFailure).toBeNull()
  })

  // One failure gets different words depending on what the event may have changed. Without any
  // reason, pay yields CON_LOST and balance CON_ERROR; with the text NO_RESULT, pay keeps that
  // text while balance gets INT_SYS_ERROR, since a lost balance can simply be asked for again.
  it.each([
    ['may have moved money', 'pay', undefined, texts.CON_LOST],
    ['was sent with a proof', 'confirmQuietly', undefined, texts.CON_LOST],
    ['may have been carried out late', 'pay', { errorMsg: texts.NO_RESULT }, texts.NO_RESULT],
    ['only reads', 'balance', undefined, texts.CON_ERROR],
    ['only reads, with a proof', 'lookWithCode', undefined, texts.CON_ERROR],
    [
      'only reads, where the adapter breaks down',
      'balance',
      { errorCode: 'PROCEDURE_ERROR' },
      texts.CUSTOM_PROCEDURE_INVOCATION_ERROR,
    ],
    ['only reads, and a server says why', 'balance', { errorMsg: 'Busy', status: 503 }, 'Busy'],
    [
      'only reads, and the client has waited',
      'balance',
      { errorCode: 'REQUEST_TIMEOUT', errorMsg: 'No reply' },
      texts.CON_ERROR,
    ],
    ['only reads, too slowly', 'balance', { errorMsg: texts.NO_RESULT }, texts.INT_SYS_ERROR],
  ])('and %s: who is signed in is told what to do first', async (_title, name, failure, shown) => {
    const { root, message, raise } = await startEngine()
    root.isUserLoggedIn = true
    const { event, call } = await raise(name)
    call.fail(failure)
    await event
    expect(message()).toBe(shown)
  })

  it('and was confirmed: who is signed in is told what to do first, and so is the page that opens', async () => {
    const { engine, root, message, page, route, calls } = await startEngine()
    root.isUserLoggedIn = true
    // The callback drops the promise of the event, so there is nothing to await here; settle()
    // gives the request its turns instead.
    engine.confirm(() => void engine.setEvent('payPlainly'))
    await settle()
    calls[0]!.fail()
    await settle()
    // Unlike a plain pay, which stays on Pay, a confirmed event moves on to Paid even though its
    // result is lost. The reason is therefore told twice, in the dialog and in the route for the
    // new page.
    expect([message(), page(), route.whyFailed]).toEqual([texts.CON_LOST, 'Paid', texts.CON_LOST])
  })

  it('before the sign-in may have changed a password: who sends it again is reminded once', async () => {
    const { message, raise, root, calls } = await startEngine()
    const { event, call } = await raise('changeSecret')
    call.fail()
    await event
    expect(message()).toBe(texts.TRY_NEW_SECRET)
    root.dialogBox!.onOk()
    // The second attempt is turned down with undefined as its reason, and shows the reminder in
    // place of sending.
    await expect((await raise('changeSecret')).event).rejects.toBeUndefined()
    // Still one call, the first: the reminder came before anything went out. Once its OK is
    // pressed the third attempt is sent, which makes two.
    expect([message(), calls.length]).toEqual([texts.LAST_RESULT_LOST, 1])
    root.dialogBox!.onOk()
    await raise('changeSecret')
    expect(calls).toHaveLength(2)
  })

  it('is told of also when another message is open', async () => {
    const { root, message, raise } = await startEngine()
    // The flag keeps the loader page away, so Pay stays usable and a second event can be raised
    // while balance is still open.
    const { call: first } = await raise('balance', true)
    const { event, call } = await raise('pay')
    first.fail()
    call.fail({ errorMsg: 'Closed today', isSuccessful: 'false' })
    await event
    expect(message()).toBe(texts.CON_ERROR)
    // Dialogs queue in the order of the failures. Closing the one for balance brings up the
    // refusal of pay, which would be lost if a new message replaced or yielded to an open one.
    root.dialogBox!.onOk()
    expect(message()).toBe('Closed today')
  })

  it('after the bank has answered never looks as if nothing had been sent', async () => {
    const { services, page, message, raise } = await startEngine()
    const { event, call } = await raise('pay')
    // Replaced after the request has gone out, so that the fault strikes between the bank's reply
    // and the opening of Paid. The payment may have been made by then, hence NO_RESULT and not a
    // message that invites another try.
    services.TemplateProcessor.getUrlForPage = () => {
      throw new TypeError('x is undefined')
    }
    call.answer()
    await expect(event).rejects.toEqual({ error: 'Internal error' })
    expect([message(), page()]).toEqual([texts.NO_RESULT, 'Pay'])
  })

  it('that no page follows is told of', async () => {
    const { page, message, raise } = await startEngine()
    // Nobody has to wait for what a page does quietly.
    await raise('look')
    const { event, call } = await raise('decide')
    // Neither condition of decide fits: isPaid is the text 'false', and isRefused isn't in the
    // reply. No target page is left, yet the event resolves, and the customer hears that the
    // result is unknown.
    call.answer({ isPaid: 'false', somethingNew: true })
    await event
    expect([message(), page()]).toEqual([texts.NO_RESULT, 'Pay'])
  })

  it('gives its error to the page that comes back, which keeps the reply that led to it', async () => {
    const { engine, raise } = await startEngine()
    const looked = await raise('look')
    looked.call.answer({ found: 1 })
    await looked.event
    const { event, call } = await raise('pay')
    call.deliver(records({ errorMessage: 'Too much' }).deliver)
    // The event resolves with the very object that the engine keeps as its error response, while
    // the success response is still the one from look. A page can thus show the error beside the
    // data it was opened with.
    expect(await event).toBe(engine.getErrorResponse())
    expect(engine.getErrorResponse()).toMatchObject({ responsesList: [{ errorMessage: 'Too much' }] })
    expect(engine.getSuccessResponse()).toMatchObject({ found: 1 })
  })

  it('before it can be sent leaves the customer on the page', async () => {
    const { engine, root, page, message, calls } = await startEngine()
    // Without these details the engine breaks down while it builds the request. No call has been
    // made, so the message needn't leave the payment in doubt as NO_RESULT would.
    root.appVersionDetails = {} as never
    await expect(engine.setEvent('pay')).rejects.toThrow()
    expect([message(), page(), calls]).toEqual([texts.CUSTOM_PROCEDURE_INVOCATION_ERROR, 'Pay', []])
  })
})

describe('a phone that is slow to seal a request', () => {
  afterEach(() => void vi.useRealTimers())

  async function sealing() {
    // The clock is faked before the engine starts, so that its timers obey the test. Promises are
    // not affected, and settle() goes on working.
    vi.useFakeTimers()
    const seal = vi.fn<(success: (sealed: string) => void) => void>()
    vi.stubGlobal('cordova', { exec: seal })
    vi.stubGlobal('device', { platform: 'Android', version: '14' })
    const started = await startEngine()
    // Changed once the engine has started as in a browser: from here on the request passes through
    // the stubbed cordova bridge before it reaches the bank.
    started.services.MBaaS.isMobileWEBEnv = () => false
    // The catch is attached at once, so a rejection is handled whenever it comes. It also tells
    // two endings apart: 'refused' for an event given up, undefined for one dropped quietly.
    const event = started.engine.setEvent('pay').catch(() => 'refused')
    await settle()
    // Nothing else can be tapped meanwhile.
    expect(started.page()).toBe('the loader')
    // The first argument of cordova.exec is its success callback. Handing it out lets a test seal
    // the request late, or after the customer has left.
    return { ...started, event, answer: seal.mock.calls[0]![0] }
  }

  it('keeps nobody waiting, and sends nothing later', async () => {
    const { event, answer, page, message, calls } = await sealing()
    vi.advanceTimersByTime(30_000)
    expect(await event).toBe('refused')
    // The sealed text arrives after the event has been given up. Sending it now would carry out a
    // payment that the customer has been told came to nothing.
    answer('a:b')
    await settle()
    expect([page(), message(), calls]).toEqual(['Pay', texts.CUSTOM_PROCEDURE_INVOCATION_ERROR, []])
  })

  it('sends nothing for a customer who has left', async () => {
    const { engine, event, answer, calls } = await sealing()
    engine.forget()
    answer('a:b')
    expect([await event, calls]).toEqual([undefined, []])
  })
})

describe('what the documents don’t know', () => {
  // The constant assertion keeps the method names as literal types, without which engine[raise]
  // would not type-check. payLater asks the bank for something, yet its unknown target page is
  // noticed before the request goes out.
  it.each([
    ['an event', 'setEvent', 'unknownEvent'],
    ['the page after a navigation', 'setEvent', 'goNowhere'],
    ['the page after a request', 'setEvent', 'payLater'],
    ['a global event', 'setGlobalEvent', 'unknown'],
    ['the page after a global event', 'setGlobalEvent', 'nowhere'],
  ] as const)('is told of, and nothing is sent: %s', async (_title, raise, eventName) => {
    const { engine, services, page, message, calls } = await startEngine()
    // The menu raises its events under the loader.
    services.PageRoute.go('/navigation/common/resources/CorvaneLoaderPage')
    await expect(engine[raise](eventName)).rejects.toEqual({ error: 'Internal error' })
    expect([message(), page(), engine.getCurrentPage(), calls]).toEqual([texts.PART_BROKEN, 'Pay', 'Pay', []])
  })
})

describe('the OK of an error message', () => {
  // The type of the code counts as well as its value: the number 105 ends the session, the text
  // '105' doesn't. With code 1 it depends on the messages: the fifth row blanks both, while the
  // sixth keeps 'Sorry' from the test body and the session goes on.
  it.each([
    [{ errorCode: 101 }, true],
    [{ errorCode: 105 }, true],
    [{ errorCode: '109' }, true],
    [{ errorCode: '101324' }, true],
    [{ errorCode: 1, genericErrorMsg: '', errorMessage: '' }, true],
    [{ errorCode: 1, genericErrorMsg: '' }, false],
    [{ errorCode: '105' }, false],
    [{ errorCode: 100019 }, false],
  ])('after %o ends the session: %s', async (more, ends) => {
    const { engine, root, page, raise } = await startEngine()
    const { event, call } = await raise('pay')
    call.deliver(records({ errorMessage: 'Sorry', ...more }).deliver)
    await event
    root.dialogBox!.onOk()
    await settle()
    expect([engine.isAppInitialized(), page()]).toEqual(ends ? [false, 'RetailUserLoginPage'] : [true, 'Pay'])
  })

  const over = records({ errorMessage: 'Sorry', errorCode: 101 }).deliver
  const harmless = records({ errorMessage: 'Sorry' }).deliver

  it.each(['material', 'classic'])(
    'ends the session when it belongs to that error, and not when to another (%s)',
    async inputStyle => {
      const { engine, root, page, raise } = await startEngine()
      Object.assign(root, { inputStyle })
      // The two styles close an error in different ways: through the dialog's own handler, or
      // through a global event that the overlay raises.
      const pressOk = () =>
        inputStyle === 'material' ? root.dialogBox!.onOk() : engine.setGlobalEvent('onErrorPageOKClick')
      const fail = async (name: string, answer: unknown) => {
        const { event, call } = await raise(name)
        call.deliver(answer)
        await event
      }
      await fail('look', harmless)
      await fail('pay', over)
      // A harmless error comes last on purpose of the order: in the classic style the single OK
      // must still end the session because of pay, although balance failed after it.
      await fail('balance', harmless)
      // One overlay shows the latest error; dialogs wait for each other.
      if (inputStyle === 'material') {
        await pressOk()
        expect(page()).toBe('Pay')
      }
      await pressOk()
      // The dialog for balance was still waiting behind that of pay. The end of the session clears
      // it away, so nothing lies over the sign-in page.
      expect([page(), root.dialogBox, root.showAlertFlag]).toEqual(['RetailUserLoginPage', null, false])
    },
  )

  it('has nothing to do with a request that has failed unseen', async () => {
    const { engine, calls, page } = await startEngine()
    const event = engine.setGlobalEvent('lookAside')
    await settle()
    // Code 101 ends the session when its message is confirmed. Nobody has seen this one, so the OK
    // raised below must not act on it.
    calls[0]!.deliver(records({ errorMessage: 'Old', errorCode: 101, forceLoginPassword: 'TRUE' }).deliver)
    await event
    await engine.setGlobalEvent('onErrorPageOKClick')
    expect(page()).toBe('Pay')
  })
})

it('tells pages of a refusal in its first record, wherever the bank has told of it', async () => {
  const { raise } = await startEngine()
  const { event, call } = await raise('look')
  call.deliver(record({ ...declined, mbParam: 'token' }).deliver)
  // The refusal stood beside the list, not in it. Its error becomes errorMessage of the first
  // record and mbParam is copied there too, so a page that reads records finds both; the outer
  // fields stay.
  expect(await event).toEqual({
    ...declined,
    mbParam: 'token',
    responsesList: [{ message: 'Sent', errorMessage: 'Declined', mbParam: 'token' }],
  })
})

it('finds the record of a reply that has the form of a challenge, and asks for nothing', async () => {
  const { page, raise } = await startEngine()
  const { event, call } = await raise('pay')
  // The reply has an action field, as challenges do, but names no challenge. Its fields become the
  // first record, and the payment goes on to Paid.
  call.deliver({ invocationResult: { isSuccessful: true, action: '', fee: '5' } })
  expect([await event, page()]).toMatchObject([{ responsesList: [{ fee: '5' }] }, 'Paid'])
})

it.each([
  ['a reply', deliver({ isSuccessful: true, response: { sessKey: 'secret' } })],
  ['an error', records({ errorMessage: 'secret' })],
])('the log holds neither a request nor %s', async (_title, { deliver: answer }) => {
  const { root, log, raise } = await startEngine()
  // This amount is what pay sends as AMOUNT, so the request holds the word that the log is
  // searched for.
  Object.assign(root.payee, { amount: 'secret' })
  const { event, call } = await raise('pay')
  call.deliver(answer)
  await event
  // An empty log would pass the next check without proving anything.
  expect(log.length).toBeGreaterThan(5)
  expect(log.join()).not.toContain('secret')
})
