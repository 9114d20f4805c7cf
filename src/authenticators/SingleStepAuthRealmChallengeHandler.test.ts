/*
 * Drives the login realm's handler with made-up server answers and records each event it raises.
 * The tests cover which answers count as challenges, how a sign-in moves from refused to accepted,
 * and how the handler turns to a platform client once one is set.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { SingleStepAuthRealmChallengeHandler, type RealmEvent } from './SingleStepAuthRealmChallengeHandler'

const services = { Logger: { info: vi.fn(), fatal: vi.fn() } as never }
/**
 * What the handler falls back on while it has no client.
 */
const root = { isUserLoggedIn: true }
let handler: SingleStepAuthRealmChallengeHandler
let raised: unknown[]

beforeEach(() => {
  // A new handler for each test, because `bind` only adds listeners and there is no way to take
  // them off.
  handler = new SingleStepAuthRealmChallengeHandler(root, services).initialize()
  raised = []
  for (const event of ['authRequired', 'authFailure', 'authSuccess'] satisfies RealmEvent[]) {
    // The event's name is kept with its payload, so one list shows both order and content.
    handler.bind(event, payload => raised.push([event, payload]))
  }
})

describe('the login realm', () => {
  it.each([
    [undefined, false],
    [{}, false],
    [{ responseJSON: { authStatus: 'required' } }, false],
    [{ responseJSON: { authRequired: true }, responseText: null }, false],
    [{ responseJSON: { authRequired: false } }, true],
    [{ responseJSON: { authRequired: 'true' } }, true],
  ])('takes %o for a challenge: %s', (response, isChallenge) => {
    // It is enough that `authRequired` is present: `false` and the text `'true'` count too. A
    // `responseText` of null rules the answer out even when `authRequired` is true.
    expect(handler.isCustomResponse(response)).toBe(isChallenge)
  })

  it('stays open after a wrong answer, and closes after the right one', () => {
    // A `result` beside `authRequired: true` marks a sign-in that was tried and refused, so this
    // one answer raises `authRequired` and then `authFailure`.
    const refused = { responseJSON: { authRequired: true, result: { errorMessage: 'Wrong' } } }
    const accepted = { responseJSON: { authRequired: false } }
    handler.handleChallenge(refused)
    expect(handler.isChallengeInProgress).toBe(true)
    // The text `'true'` is neither of the two booleans that `handleChallenge` compares with, so it
    // raises no event and leaves the challenge open. The list below has no entry for it.
    handler.handleChallenge({ responseJSON: { authRequired: 'true' } })
    handler.handleChallenge(accepted)
    expect(handler.isChallengeInProgress).toBe(false)
    // Payloads differ: `authFailure` gets the whole response, the other two only its
    // `responseJSON`.
    expect(raised).toEqual([
      ['authRequired', refused.responseJSON],
      ['authFailure', refused],
      ['authSuccess', accepted.responseJSON],
    ])
  })

  it("asks the platform's client, or the app where there is none", () => {
    expect(handler.isUserLoggedIn()).toBe(true)
    const client = {
      isUserAuthenticated: vi.fn(() => false),
      reportSuccess: vi.fn(),
      reportFailure: vi.fn(),
      answer: vi.fn(),
    }
    // From here the client decides: it says no although `root` still says yes.
    handler.client = client
    expect(handler.isUserLoggedIn()).toBe(false)
    expect(client.isUserAuthenticated).toHaveBeenCalledWith('SingleStepAuthRealm')

    handler.respondChallenge(['{}'])
    // The parameters are passed on as they came, under the realm's fixed adapter and procedure.
    expect(client.answer).toHaveBeenCalledWith(
      { adapter: 'AuthenticationService', procedure: 'submitAuthentication', parameters: ['{}'] },
      {},
    )
    // Acceptance is reported to the client by `handleChallenge` itself, but failure only through
    // `respondFailure`.
    handler.handleChallenge({ responseJSON: { authRequired: false } })
    handler.respondFailure()
    expect(client.reportSuccess).toHaveBeenCalledOnce()
    expect(client.reportFailure).toHaveBeenCalledOnce()
  })
})
