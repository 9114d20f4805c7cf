/*
 * Feeds reply texts to the processor and fixes how each may end: as a result for the engine, as a
 * result whose response is a JSON text with an errorMsg, as a thrown record that fails the call,
 * or, for a sign-in with a password to change, as an event with no result. The adapter name
 * matters throughout, because sign-in, sign-out and step-up replies are shaped and judged in their
 * own ways. The tests also watch what a reply does to the scope: the session id, the sign-in mark
 * and the step-up state.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { ResponseRecord } from '@/utils/connection/messages'
import { ReplyProcessor } from './ReplyProcessor'

/**
 * This text and the next one repeat literals of the scope below and have to change together with
 * them.
 */
const UNREADABLE = { errorMsg: 'Check first' }
const SYSTEM_ERROR = { errorMsg: 'System error' }

const getMenuOptionDetails = vi.fn()
const trigger = vi.fn()
let root: RootScope
let replies: ReplyProcessor

beforeEach(() => {
  vi.clearAllMocks()
  // The sign-in mark starts as an empty text, neither true nor false, so a test can tell a mark
  // left alone from a customer signed out. The code FINE has an empty text, which makes it a code
  // that means no error.
  root = {
    appLiterals: {
      APP: {
        ERROR_MESSAGE: { INT_SYS_ERROR: 'System error', NO_RESULT: 'Check first' },
        GENERIC_ERRORS: { 101: 'Over', FINE: '' },
      },
    },
    isUserLoggedIn: '',
    fields: { corvaneUserSessionId: 'old' },
    stepupAuthentication: { isEnabled: false, isCompleted: false },
    dashboard: { getMenuOptionDetails },
  } as unknown as RootScope
  replies = new ReplyProcessor(root, {
    singleStepAuthRealmChallengeHandler: { trigger },
  } as unknown as Services)
})

/**
 * A text goes in unchanged, which allows replies that are not JSON; anything else is serialised
 * first. The session is the current one unless a test passes another, as for a reply that belongs
 * to an earlier customer.
 */
function process(reply: unknown, adapter = 'AccountService', session = root.fields) {
  const text = typeof reply === 'string' ? reply : JSON.stringify(reply)
  return replies.process(text, { adapter, procedure: 'processRequest', parameters: [] }, session)
}
const success = (...responsesList: ResponseRecord[]) => ({ isSuccessful: 'true', responsesList })

/**
 * Returns what was thrown, so that it can be compared by its content.
 */
function thrownBy(action: () => unknown): unknown {
  try {
    action()
  } catch (thrown) {
    return thrown
  }
  // Stands outside the try, so it is not caught above. An action that wrongly succeeds fails the
  // test.
  throw new Error('Nothing was thrown')
}

describe('a reply without an error', () => {
  const plain = { sessKey: 'new', balance: '5' }
  // An action or actionDetails makes a record a challenge.
  const challenge = { sessKey: 'new', action: 'SMS_OTP' }
  // With authorization_action the same record is an ordinary reply for AccountService, yet still a
  // challenge for AuthenticationService.
  const authorised = { ...challenge, authorization_action: 'x' }
  const ok = { isSuccessful: true, statusCode: 200, statusReason: 'OK' }

  // The adapter decides the form: the whole reply for ordinary services, the first record for a
  // sign-in, and both merged for a step-up. A challenge stands directly in the invocationResult,
  // without a response around it.
  it.each([
    ['the whole reply', 'AccountService', plain, { response: success(plain) }],
    ['its first record', 'AuthenticationService', plain, { response: plain }],
    [
      'both at once',
      'SMSOTPStepupAuthenticatorService',
      plain,
      { response: { ...success(plain), ...plain } },
    ],
    ['the next challenge', 'SecurityQuestionsStepupAuthenticatorService', challenge, challenge],
    ['the challenge', 'AccountService', challenge, challenge],
    [
      'the challenge',
      'AccountService',
      { actionDetails: [{ params: {} }], sessKey: 'new' },
      { actionDetails: [{ params: {} }], sessKey: 'new' },
    ],
    ['the whole reply', 'AccountService', authorised, { response: success(authorised) }],
    ['the challenge', 'AuthenticationService', authorised, authorised],
  ])('gives the engine %s of %s', (_form, adapter, record, result) => {
    expect(process(success(record), adapter)).toEqual({
      status: 200,
      invocationContext: null,
      invocationResult: { ...result, ...ok },
    })
    // The session id is taken over whichever form the engine gets.
    expect(root.fields.corvaneUserSessionId).toBe('new')
  })

  // mbParam stands next to the list, so it would be lost when one record is delivered alone. It is
  // copied into the challenge, or into the response of a sign-in.
  it('brings the token that stands beside a record which is delivered alone', () => {
    const next = { mbParam: 'next' }
    expect(process({ ...success(challenge), ...next })?.invocationResult).toMatchObject(next)
    const signedIn = process({ ...success(plain), ...next }, 'AuthenticationService')
    expect(signedIn?.invocationResult.response).toMatchObject(next)
  })

  it('reads the records of a sign-in as one', () => {
    const told = { ...plain, MenuOptionList: ['MBMOV'] }
    const offer = { action: 'OFFER', actionDetails: [{ params: {} }] }
    // The empty balance of the first record gives way to the '5' of the second, and the action of
    // the third neither makes a challenge nor appears in the result.
    const reply = process(success({ balance: '' }, told, offer), 'AuthenticationService')
    expect(reply?.invocationResult.response).toEqual(told)
    expect(root.fields.corvaneUserSessionId).toBe('new')
  })

  it('takes a null for neither a challenge nor an error, and a missing item for no more than itself', () => {
    // Members that are null are dropped, and a null item becomes an empty record, so the items
    // after it keep their places.
    const responsesList = [{ ...plain, action: null, errorMessage: null }, null, { fee: '1' }]
    expect(process({ isSuccessful: 'true', responsesList })?.invocationResult.response).toEqual({
      isSuccessful: 'true',
      responsesList: [plain, {}, { fee: '1' }],
    })
  })

  it('gives the engine a plain table, which has no records, and goes on with the session', () => {
    const table = { resultSet: [{ city: 'New Delhi' }], mbParam: 'next' }
    expect(process({ isSuccessful: 'true', invocationResult: table })?.invocationResult).toEqual({
      ...table,
      ...ok,
    })
    // A table brings no sessKey, and the id in use stays.
    expect(root.fields.corvaneUserSessionId).toBe('old')
    // A mark alone, a resultSet that is no list, or a list around the table is not enough to count
    // as a table.
    for (const nonsense of [{}, { isSuccessful: true }, { resultSet: 'none' }, [table]]) {
      expect(thrownBy(() => process({ isSuccessful: 'true', invocationResult: nonsense }))).toEqual(
        UNREADABLE,
      )
    }
  })

  it('signs the customer in and out', () => {
    process(success(plain), 'AuthenticationService')
    expect(root.isUserLoggedIn).toBe(true)
    expect(getMenuOptionDetails).toHaveBeenCalledWith(plain)
    // A copy with the same id but another identity. A sign-out for it leaves the present customer
    // signed in, so the object counts and not its values.
    const lastCustomer = { ...root.fields }
    process(success({}), 'LogoutService', lastCustomer)
    expect(root.isUserLoggedIn).toBe(true)
    // A sign-out that comes back with an error still signs the customer out.
    process(success({ errorMessage: 'Too late' }), 'LogoutService')
    expect(root.isUserLoggedIn).toBe(false)
  })

  // For the other adapters a missing or empty list fails the call.
  it.each([{ isSuccessful: 'true' }, success()])('needs no record to confirm a sign-out: %j', reply => {
    expect(process(reply, 'LogoutService')?.invocationResult).toMatchObject(ok)
  })

  it('ends a step-up that was answered rightly only', () => {
    const adapter = 'SMSOTPStepupAuthenticatorService'
    root.stepupAuthentication.isEnabled = true
    // A wrong answer returns normally and a refused one throws, but neither may end the step-up.
    // The check comes before the right answer, which changes both marks.
    process(success({ errorMessage: 'Wrong' }), adapter)
    thrownBy(() => process({ ...success(plain), isSuccessful: 'false' }, adapter))
    expect(root.stepupAuthentication).toEqual({ isEnabled: true, isCompleted: false })
    process(success(plain), adapter)
    expect(root.stepupAuthentication).toEqual({ isEnabled: false, isCompleted: true })
  })
})

describe('a reply that tells of an error', () => {
  // The first record with an error decides, even if a later one has a better text: the empty
  // errors list has none, so the plain text is used. An empty genericErrorMsg without a code is no
  // error, and the search goes on. Code 2000 must not pass for 200.
  it.each<[string, ResponseRecord[], string]>([
    ['its own text', [{ errorMessage: 'No money' }], 'No money'],
    ['the general text', [{ genericErrorMsg: 'Closed' }], 'Closed'],
    ['that of a later record', [{ balance: '5' }, { errorMessage: 'No money' }], 'No money'],
    ['that of the first record with one', [{ errors: [] }, { errorMessage: 'No money' }], 'System error'],
    ['the text of its code', [{ genericErrorMsg: '', errorCode: 101 }], 'Over'],
    ['a plain one for an unknown code', [{ genericErrorMsg: '', errorCode: 'E7' }], 'System error'],
    [
      'a plain one for a code like one of success',
      [{ genericErrorMsg: '', errorCode: 2000 }],
      'System error',
    ],
    ['that after a clean record', [{ genericErrorMsg: '' }, { errorMessage: 'No money' }], 'No money'],
  ])('resolves with %s', (_name, records, errorMsg) => {
    // The response is compared as text, so errorMsg has to come last, after the members of the
    // reply.
    const response = JSON.stringify({ ...success(...records), errorMsg })
    expect(process(success(...records), 'AuthenticationService')?.invocationResult.response).toBe(response)
    // The adapter is the sign-in one, yet a reply with an error leaves the mark as it was.
    expect(root.isUserLoggedIn).toBe('')
    expect(root.fields.corvaneUserSessionId).toBeUndefined()
  })

  // Has no error of its own, so a refusal in the rows below can come only from what surrounds it.
  const clean = { responsesList: [{ message: 'Sent' }] }
  const table = { resultSet: [{ city: 'New Delhi' }] }
  // These refusals still resolve, unlike the exact text 'false', which fails the call in the last
  // group. The error counts if it is a text; an object such as { code: 7 } gives way to the plain
  // message.
  it.each<[string, object, string]>([
    ['a truth value', { ...clean, isSuccessful: false, error: 'Closed' }, 'Closed'],
    ['a text in capitals', { ...clean, isSuccessful: 'FALSE', error: 'Closed' }, 'Closed'],
    ['an error in place of a list', { isSuccessful: 'true', error: 'Closed' }, 'Closed'],
    ['an error that is no text', { isSuccessful: 'False', error: { code: 7 } }, 'System error'],
    ['an error beside a table', { error: 'Closed', invocationResult: table }, 'Closed'],
    ['a mark in a table', { invocationResult: { ...table, isSuccessful: false } }, 'System error'],
    ['a result without rows', { invocationResult: { isSuccessful: false, error: 'Closed' } }, 'Closed'],
  ])('resolves with what the bank says when it refuses by %s', (_name, reply, errorMsg) => {
    const response = String(process(reply)?.invocationResult.response)
    // Compared after parsing, so the order of the members does not matter here.
    expect(JSON.parse(response)).toEqual({ ...reply, errorMsg })
  })

  // The same error would count if there were no records. Beside records without a fault it adds no
  // errorMsg and the reply passes unchanged.
  it('takes an error beside clean records for a remark', () => {
    const reply = { ...clean, isSuccessful: 'true', error: 'Slow today' }
    expect(process(reply)?.invocationResult.response).toEqual(reply)
  })

  // Numbers, capitals and spaces around the code make no difference: ' ok ' passes like SUCCESS.
  // FINE passes because its text in the scope is empty.
  it.each([...'0 000 200 202 SUCCESS Success S S000 N/A null FINE'.split(' '), 0, '', 200, ' ok '])(
    'takes the empty general text with the code %j for none',
    errorCode => {
      const reply = success({ genericErrorMsg: '', errorCode })
      expect(process(reply)?.invocationResult.response).toEqual(reply)
      // A code of success excuses the empty general text and nothing else. A message, an errors
      // list, even an empty one, or a false mark in the same record is still an error.
      for (const more of [{ errorMessage: 'Closed' }, { errors: [] }, { isSuccessful: false }]) {
        const { response } = process(success({ genericErrorMsg: '', errorCode, ...more }))!.invocationResult
        expect(JSON.parse(String(response)).errorMsg).toMatch(/Closed|System error/)
      }
    },
  )

  it('raises the realm event for a sign-in only when the password must be changed, whatever the mark says', () => {
    // The mark says 'FALSE' and still counts: that it is there is enough.
    const record = { errorMessage: 'Expired', forceLoginPassword: 'FALSE', sessKey: 'new' }
    expect(process(success(record), 'AuthenticationService')).toBeUndefined()
    expect(trigger).toHaveBeenCalledWith(
      'authFailure',
      expect.objectContaining({ responseJSON: { result: expect.objectContaining(record) } }),
    )
    // The record has a sessKey, but it is not taken over while the password waits to be changed.
    expect(root.fields.corvaneUserSessionId).toBe('old')

    // Cleared so that the second half can show that the same record raises no event for another
    // adapter and is an ordinary error there.
    trigger.mockClear()
    const response = JSON.stringify({ ...success(record), errorMsg: 'Expired' })
    expect(process(success(record))?.invocationResult.response).toBe(response)
    expect(trigger).not.toHaveBeenCalled()
  })
})

describe('a reply that fails the call', () => {
  // Two kinds of failure: a refusal carries the bank's own words or the system text, while a reply
  // without a usable record gets the text that asks to check first. A null in the first place
  // makes the list unusable, though a null further on is accepted.
  it.each<[string, unknown, unknown]>([
    [
      'refused',
      { isSuccessful: 'false', error: 'Closed' },
      { isSuccessful: 'false', error: 'Closed', errorMsg: 'Closed' },
    ],
    [
      'refused with a record',
      { isSuccessful: 'false', responsesList: [{ errorMessage: 'No' }] },
      { errorMsg: 'No' },
    ],
    [
      'refused with a clean record',
      { isSuccessful: 'false', error: 'Closed', responsesList: [{ message: 'Sent' }] },
      { errorMsg: 'Closed' },
    ],
    ['refused without a word', { isSuccessful: 'false' }, SYSTEM_ERROR],
    ['no list', { isSuccessful: 'true' }, UNREADABLE],
    ['an empty list', success(), UNREADABLE],
    ['a list of something else', { responsesList: ['a', null] }, UNREADABLE],
    ['a null in the first place', { isSuccessful: 'true', responsesList: [null] }, UNREADABLE],
    ['no list in its place', { responsesList: 'a' }, UNREADABLE],
    ['a list alone', [{}], UNREADABLE],
    ['null', 'null', UNREADABLE],
    ['nothing', '', UNREADABLE],
    ['a page', '<html></html>', UNREADABLE],
  ])('%s', (_name, reply, failure) => {
    root.isUserLoggedIn = true
    // A partial match, since a refusal may carry members of the reply besides the errorMsg.
    expect(thrownBy(() => process(reply))).toMatchObject(failure as object)
  })

  // A sign-in record has to hold at least one known member. Otherwise the call fails and nobody is
  // signed in, although the reply says it was successful.
  it('holds a sign-in reply of unknown members for none', () => {
    const failure = thrownBy(() => process(success({ unheardOf: 1 }), 'AuthenticationService'))
    expect(failure).toEqual({ errorMsg: 'Check first' })
    expect(root.isUserLoggedIn).toBe('')
  })
})
