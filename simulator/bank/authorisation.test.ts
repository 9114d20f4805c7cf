// @vitest-environment node
import { afterAll, beforeEach, describe, expect, it, vi } from 'vitest'
import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { ONE_TIME_PASSWORD } from '../activations'
import type { Adapter } from './adapter'
import { adapters, type AdapterName } from './adapters'
import { waitingFor } from './approvals/waiting'
import { askToAuthorise, authorises, confirms, type Request } from './authorisation'
import { Bank } from './Bank'
import { DROPPED } from './failures'
import { TOKEN_CODE, TRANSACTION_PASSWORD } from './proofs'
import { formOf } from './wire'

const carryOut = vi.fn(() => 'Paid.')

/** A transaction, as features add them. */
const PAY = 'PaySubmitService' as AdapterName
const known: Record<string, Adapter> = adapters
known.PayService = call => {
  const auth = (call.fields.auth ?? 'SMS OTP') as Request['auth']
  const answer = (message: string) => [{ message }]
  const matter: Request['matter'] = { type: 'SR', title: 'Payment' }
  return askToAuthorise(
    call,
    {
      kind: 'pay',
      auth,
      rules: ['DIRECTOR', 'IN_TURN'],
      matter,
      carryOut,
      answer,
      isCodeLater: call.fields.isCodeLater === 'true',
    },
    {},
  )
}
known.PayConfirmService = confirms('pay')
known[PAY] = authorises('pay')
known.DeleteSubmitService = authorises('delete')
afterAll(() =>
  ['PayService', 'PayConfirmService', PAY, 'DeleteSubmitService'].forEach(name => delete known[name]),
)

let bank: Bank
let sessKey: string
beforeEach(() => {
  bank = new Bank()
  sessKey = ''
  carryOut.mockClear()
})

/** The first record of the reply, or nothing when that is lost. */
async function ask(adapter: string, fields: object = {}): Promise<ResponseRecord | undefined> {
  const request = formOf({ adapter, parameters: [JSON.stringify(fields)] })
  const reply = await bank.answer(request, sessKey)
  if (reply === DROPPED) return undefined
  const [first] = (JSON.parse(reply.body) as ServerReply).responsesList!
  sessKey = first!.sessKey ?? sessKey
  return first
}

const signIn = (userId: string) =>
  ask('AuthenticationService', { userId, password: `${userId[0]!.toUpperCase()}${userId.slice(1)}@123` })

const RIGHT = { Mode: ONE_TIME_PASSWORD }
const refusal = (text: string) => ({ errorMessage: expect.stringContaining(text) })

describe('a transaction', () => {
  beforeEach(async () => {
    await signIn('retail')
    await ask('PayService')
  })

  it('takes its own proof at its own adapter, and no other', async () => {
    for (const fields of [{}, { Mode: TRANSACTION_PASSWORD }]) {
      expect(await ask(PAY, fields)).toMatchObject(refusal('OTP is not right'))
    }
    expect(await ask('DeleteSubmitService', RIGHT)).toMatchObject(refusal('no longer open'))
    expect(carryOut).not.toHaveBeenCalled()
    expect(await ask(PAY, RIGHT)).toMatchObject({ message: 'Paid.' })
  })

  it('is dropped after three wrong tries', async () => {
    await ask(PAY)
    await ask(PAY)
    expect(await ask(PAY)).toMatchObject(refusal('3 times'))
    expect(await ask(PAY, RIGHT)).toMatchObject(refusal('no longer open'))
    expect(carryOut).not.toHaveBeenCalled()
  })

  it('is carried out once when it is confirmed again after a lost reply', async () => {
    bank.failNext(PAY, 'replyLost')
    expect(await ask(PAY, { ...RIGHT, USER_REQUEST_ID: '1' })).toBeUndefined()
    expect(carryOut).toHaveBeenCalledOnce()
    for (const Mode of [ONE_TIME_PASSWORD, '1', '2', '3']) {
      expect(await ask(PAY, { Mode })).toMatchObject({ message: 'Paid.' })
    }
    expect(carryOut).toHaveBeenCalledOnce()
  })

  it('is told of, once, to who asks for the same before its result has arrived', async () => {
    bank.failNext(PAY, 'replyLost')
    await ask(PAY, RIGHT)
    expect(await ask('PayService')).toMatchObject(refusal('You have done this already: Paid.'))
    expect(await ask('PayService')).toHaveProperty('auth')
    const { mbParam: mbparam } = (await ask(PAY, RIGHT))!
    expect(carryOut).toHaveBeenCalledTimes(2)
    expect(await ask('PayService', { mbparam })).toHaveProperty('auth')
  })

  it('loses one try to a form that is posted three times', async () => {
    const post = () => ask(PAY, { Mode: '000000', USER_REQUEST_ID: '1' })
    const first = await post()
    expect([await post(), await post()]).toEqual([first, first])
    expect(await ask(PAY, RIGHT)).toMatchObject({ message: 'Paid.' })
  })

  it('waits for the answer to a challenge, which may come twice', async () => {
    bank.challengeNext(PAY, 'RSA_SECURE_ID')
    expect(await ask(PAY, RIGHT)).toMatchObject({ action: 'RSA_SECURE_ID' })
    const otherKind = await ask('TermsConditionsStepupAuthenticatorService', { acceptTerms: 'Y' })
    expect(otherKind).toMatchObject({ action: 'RSA_SECURE_ID' })
    expect(carryOut).not.toHaveBeenCalled()
    for (const _time of [1, 2]) {
      const reply = await ask('RSATokenStepupAuthenticatorService', { tokenCode: TOKEN_CODE })
      expect(reply).toMatchObject({ message: 'Paid.' })
    }
    expect(carryOut).toHaveBeenCalledOnce()
  })
})

it.each([
  ['SMS_OTP', 'Transaction Password', { RSAorOTP: ONE_TIME_PASSWORD }],
  ['RSA_SECURE_ID', 'SMS OTP', { RSAorOTP: TOKEN_CODE }],
  ['Transaction Password', 'SMS OTP', { RSAorOTP: TRANSACTION_PASSWORD }],
  ['SECURITY_QUESTIONS', 'SMS OTP', { answers: '100,rex|103,Park' }],
] as const)('the second proof %s is needed beside the %s', async (secondProof, auth, second) => {
  bank.customers[0]!.secondProof = secondProof
  await signIn('retail')
  expect(await ask('PayService', { auth })).toMatchObject({ auth, authorization_action: secondProof })
  const first = { Mode: auth === 'SMS OTP' ? ONE_TIME_PASSWORD : TRANSACTION_PASSWORD }
  for (const half of [{ ...first, answers: '100,Rex' }, second]) {
    expect(await ask(PAY, half)).toMatchObject(refusal('not right'))
  }
  expect(await ask(PAY, { ...first, ...second })).toMatchObject({ message: 'Paid.' })
})

it('a company names approvers who fit the rule, and waits for them', async () => {
  await signIn('company')
  await ask('PayService')
  for (const [ruleId, approvers] of [
    ['', 'anita.rao'],
    ['DIRECTOR', ''],
    ['DIRECTOR', 'latha.das'],
    ['DIRECTOR', 'anita.rao|vikram.joshi'],
    ['IN_TURN', '-|anita.rao'],
    ['IN_TURN', 'anita.rao|latha.das'],
  ]) {
    expect(await ask(PAY, { ...RIGHT, ruleId, approvers })).toMatchObject(refusal('Please choose'))
  }
  const choice = { ...RIGHT, ruleId: 'IN_TURN', approvers: 'latha.das|anita.rao' }
  const reply = await ask(PAY, choice)
  expect(reply).toMatchObject({ message: expect.stringContaining('latha.das, then anita.rao') })
  // Sent once more after a lost reply, it waits once.
  expect(await ask(PAY, choice)).toMatchObject({ message: reply!.message })
  expect(waitingFor(bank, bank.customer('latha.das'))).toHaveLength(1)
  expect(carryOut).not.toHaveBeenCalled()
})

it('a code that is asked for later counts only after the confirmation, which has brought all else', async () => {
  bank.customer('company').secondProof = 'RSA_SECURE_ID'
  await signIn('company')
  const asking = await ask('PayService', { isCodeLater: 'true' })
  expect(asking).toMatchObject({ auth: '', authorization_action: 'RSA_SECURE_ID' })
  const choice = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  expect(await ask(PAY, RIGHT)).toMatchObject(refusal('Please choose'))
  expect(await ask(PAY, { ...RIGHT, ...choice })).toMatchObject(refusal('token code is not right'))
  const confirmation = { ...choice, RSAorOTP: TOKEN_CODE }
  // Sent once more after a lost reply, it is the same.
  for (const _time of [1, 2])
    expect(await ask('PayConfirmService', confirmation)).toMatchObject({ message: expect.any(String) })
  expect(await ask(PAY)).toMatchObject(refusal('OTP is not right'))
  expect(await ask(PAY, RIGHT)).toMatchObject({ message: expect.stringContaining('anita.rao') })
})

describe('a challenge at sign-in', () => {
  it.each([
    ['stepup', 'SMSOTP', { smsOTP: '654321' }, { smsOTP: ONE_TIME_PASSWORD }],
    ['questions', 'SecurityQuestions', { answers: '100,Rex' }, { answers: '100,rex|103,Park' }],
    ['token', 'RSAToken', { tokenCode: ONE_TIME_PASSWORD }, { tokenCode: TOKEN_CODE }],
    ['again', 'PasswordChallenge', { password: 'Again@123' }, { userId: 'again', password: 'Again@123' }],
    ['terms', 'TermsConditions', { acceptTerms: 'N' }, { acceptTerms: 'Y' }],
  ])('keeps %s out until it is answered', async (userId, kind, wrong, right) => {
    const adapter = `${kind}StepupAuthenticatorService`
    expect(JSON.stringify(await signIn(userId))).not.toMatch(/Rex|Park/)
    expect(await ask(adapter, wrong)).toMatchObject(refusal('not right'))
    expect(await ask('PayService')).toMatchObject({ errorCode: 101 })
    expect(await ask(adapter, right)).toHaveProperty('customerName')
    expect(await ask('PayService')).toHaveProperty('auth')
  })

  it('ends the session at the third wrong answer', async () => {
    await signIn('stepup')
    for (const smsOTP of ['1', '2', '3']) await ask('SMSOTPStepupAuthenticatorService', { smsOTP })
    const reply = await ask('SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD })
    expect(reply).toMatchObject({ errorCode: 101 })
  })
})
