import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createRootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import { successPageAfter } from '@/processors/engine/stepup'
import { stepupAuthenticators } from './authenticators'
import { StepupAuthenticateProcessor } from './StepupAuthenticateProcessor'

const PLUGINS = ['SMSOTPStepupAuthenticator', 'SetSecurityQuestionsStepupAuthenticator']

function setUp() {
  const root = createRootScope()
  const services = { Logger: { info: vi.fn(), fatal: vi.fn() } } as unknown as Services
  const processor = new StepupAuthenticateProcessor(root, services)
  services.StepupAuthenticateProcessor = processor
  Object.assign(services, stepupAuthenticators(root, services))
  return { root, services, processor }
}

function serve(document: unknown) {
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json(document)))
}

beforeEach(() => serve({ plugins: PLUGINS }))
afterEach(() => vi.unstubAllGlobals())

describe('a reply', () => {
  const action = { action: 'SMS_OTP', actionDetails: [{ params: {} }] }

  it.each([
    ['that names a challenge', { invocationResult: action }, 'StepupAuthenticateOTPPage'],
    ['that is the record itself', action, 'StepupAuthenticateOTPPage'],
    ['with details alone', { actionDetails: [{}] }, undefined],
    ['of a kind that nobody handles', { action: 'RETINA' }, undefined],
    [
      'with a challenge in its text',
      { response: JSON.stringify({ responsesList: [action] }) },
      'StepupAuthenticateOTPPage',
    ],
  ])('%s is a challenge', async (_, reply, pageName) => {
    const { root, processor } = setUp()
    await processor.init()
    await expect(processor.processRequest(reply)).resolves.toBe(root.stepupAuthentication)
    expect(root.stepupAuthentication).toMatchObject({ isEnabled: true, isCompleted: false })
    expect(root.stepupAuthentication.response).toEqual(
      'invocationResult' in reply ? reply.invocationResult : reply,
    )
    expect(root.stepupAuthentication.format?.successPage.pageName).toBe(pageName)
  })

  it.each([
    ['nothing', undefined],
    ['an ordinary record', { accounts: [] }],
    ['one that leaves the members empty', { action: '', actionDetails: [], authorization_action: '' }],
    ["an authorisation on the transaction's own page", { ...action, authorization_action: 'SMS_OTP' }],
    ['a record that holds another', { response: { responsesList: [action] } }],
    ['a text that is no reply', { response: 'action' }],
  ])('is no challenge when it is %s', async (_, reply) => {
    const { root, processor } = setUp()
    await processor.processRequest(action)
    await expect(processor.processRequest(reply)).rejects.toBeUndefined()
    expect(root.stepupAuthentication).toMatchObject({ isEnabled: false, response: null })
  })
})

it('a challenge delays the next page of an event, and leaves no trace on it', async () => {
  const { root, processor } = setUp()
  await processor.init()
  const page = (pageName: string) => Object.freeze({ pageName, subFeature: 'Any' })
  const entry = (eventName: string, next: string) => Object.freeze({ eventName, successPage: page(next) })
  const pay = entry('onPayClick', 'Paid')
  const submit = entry('onStepupAuthenticateOTPSubmitClick', 'Elsewhere')

  /** The page after a good reply, as the engine finds it out. */
  async function after(event: typeof pay, raisedIn: string, reply: object) {
    const isChallenge = 'action' in reply && Boolean(await processor.processRequest(reply))
    const next = successPageAfter(event, root.stepupAuthentication, raisedIn, isChallenge)
    return (next as typeof pay.successPage).pageName
  }

  for (const time of ['the first time', 'the next time']) {
    expect([time, await after(pay, 'Pay', { action: 'SMS_OTP' })]).toEqual([
      time,
      'StepupAuthenticateOTPPage',
    ])
    expect(await after(entry('onGenerateOTPClick', 'SamePage'), 'StepupAuth', {})).toBe('SamePage')
    const questions = { action: 'SET_SECURITY_QUESTIONS' }
    expect(await after(submit, 'StepupAuth', questions)).toBe('StepupAuthenticateSetQuestionPage')
    expect(await after(submit, 'StepupAuth', {})).toBe('Paid')
    expect(await after(pay, 'Pay', {})).toBe('Paid')
  }
})

describe('the framework', () => {
  it('starts the plug-ins that it knows, and gives them fresh models each time', async () => {
    const { root, services, processor } = setUp()
    serve({ plugins: { first: 'RetinaStepupAuthenticator', second: PLUGINS[0], third: PLUGINS[1] } })
    await processor.init()
    expect(services.Logger.fatal).toHaveBeenCalledOnce()
    expect(Object.keys(processor.template)).toEqual([
      'SMS_OTP',
      'SET_SECURITY_QUESTIONS',
      'SET_SECURITY_QUESTIONS_SUCCESS',
    ])
    root.stepupAuthentication.SMS_OTP!.smsOTP = '123456'
    await processor.init()
    expect(root.stepupAuthentication.SMS_OTP).toEqual({ smsOTP: '' })
  })

  it('starts again for a new step-up record', () => {
    const { root, processor } = setUp()
    processor._isInitialized = true
    expect(processor._isInitialized).toBe(true)
    root.stepupAuthentication = { isEnabled: false, isCompleted: false, isErrorPage: false, response: null }
    expect(processor._isInitialized).toBe(false)
  })
})
