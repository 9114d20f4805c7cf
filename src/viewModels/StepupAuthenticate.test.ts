/*
 * Feeds replies to `initResponse` on a started context and checks which proofs are then asked for.
 * The outcome is read in two places, the modes on the view model and the flags on the root, which
 * have to agree. Later cases build on the reply given to `start`: they join the answers to its
 * questions, or rest the link for as long as its details say.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'

const details = (params: Record<string, unknown>) => [{ params }]
/**
 * Made anew on each call, since answers are written into question objects. Question 101 has no
 * answer, so it joins as "101,".
 */
const questions = () => ({
  action: 'SECURITY_QUESTIONS',
  actionDetails: details({
    Questions: [
      { questionId: '100', answer: 'Rex' },
      { questionId: '101' },
      { questionId: '103', answer: 'Park' },
    ],
  }),
})

async function start(reply: ResponseRecord | ResponseRecord[] = []) {
  const { root, page } = await startedContext()
  root.StepupAuthenticate.initResponse(reply)
  return { root, page, stepup: root.StepupAuthenticate }
}

afterEach(() => vi.useRealTimers())

describe('a reply', () => {
  const TOKEN = { authorization_action: 'RSA_SECURE_ID' }

  // In a list, the additional proof is sought in the first two records and the transaction's own
  // in the first three. In the third row both come one place too late, so nothing is asked.
  it.each<[ResponseRecord | ResponseRecord[], primary: string, secondary: string]>([
    [[TOKEN, { auth: 'Transaction Password' }], 'Transaction Password', 'RSA_SECURE_ID'],
    [[{}, TOKEN, { auth: 'SMS OTP' }], 'SMS OTP', 'RSA_SECURE_ID'],
    [[{}, {}, TOKEN, { auth: 'SMS OTP' }], '', ''],
    [
      [
        { auth: '', errorMessage: '' },
        { auth: 'SMS OTP', authorization_action: '' },
      ],
      'SMS OTP',
      '',
    ],
    [[{ authorization_action: '' }, { authentication: 'SMS OTP', ...TOKEN }], 'SMS OTP', 'RSA_SECURE_ID'],
    [{ auth: 'SMS OTP' }, 'SMS OTP', ''],
    [{ action: 'SMS_OTP' }, '', 'SMS_OTP'],
  ])('%j asks for "%s" and "%s"', async (reply, primary, secondary) => {
    const { root, stepup } = await start(reply)
    expect([stepup.primaryAuthMode, stepup.authorization_action]).toEqual([primary, secondary])
    expect(root).toMatchObject({
      isAuthorizationFlow: Boolean(primary),
      isSecondaryAuthModeVal: Boolean(secondary),
      secondaryAuthModeVal: secondary,
    })
  })

  it('that tells of an error empties what was typed, and leaves the modes', async () => {
    const { root, stepup } = await start([{ auth: 'SMS OTP', ...TOKEN }])
    Object.assign(stepup, { primaryAuthModeVal: '123456', RSAorOTP: '246810' })
    // The error sits in the second record, the last one that is searched for it.
    expect(stepup.initResponse([{}, { errorMessage: 'No' }])).toBe(false)
    expect(stepup).toMatchObject({ primaryAuthMode: 'SMS OTP', primaryAuthModeVal: '', RSAorOTP: '' })
    // Both flags were raised by the first reply. They are lowered before the error is looked for,
    // so the early return leaves them down.
    expect([root.isAuthorizationFlow, root.isSecondaryAuthModeVal]).toEqual([false, false])
  })
})

describe('answers', () => {
  it('are joined: those that are ticked, or all', async () => {
    const { stepup } = await start(questions())
    expect([stepup.selectedQuestionHandler(), stepup.loopcount]).toEqual(['', '0'])
    // Ticks go by position, not by `questionId`: the first and third give 100 and 103.
    stepup.selectedQuestions = [true, false, true]
    expect([stepup.selectedQuestionHandler(), stepup.loopcount]).toEqual(['100,Rex|103,Park', '2'])
    expect([stepup.onContinueClick(), stepup.loopcount]).toEqual(['100,Rex|101,|103,Park', '3'])
    // This reply asks for nothing, so the questions are gone and the string joined before is
    // returned.
    stepup.initResponse([{}])
    expect(stepup.onContinueClick()).toBe('100,Rex|101,|103,Park')
  })

  it('are not left in the reply that asked for them', async () => {
    const reply = { ...questions(), actionDetails: details({ Questions: [{ questionId: '100' }] }) }
    const { stepup } = await start(reply)
    // The answer must land on the copy that `read` made.
    stepup.questions[0]!.answer = 'Rex'
    stepup.reset()
    expect(JSON.stringify(reply)).not.toMatch(/Rex|Park/)
  })
})

// The first row waits 120 s although the bank says 30. Without details, the wait falls back to 1
// s.
it.each([
  ['disablePrimaryOTPClick', details({ regenerateOTPTimeoutInSeconds: 30 }), 120],
  ['disableOTPClick', details({ regenerateOTPTimeoutInSeconds: '30' }), 30],
  ['disableOTPClick', [], 1],
] as const)('%s with %j rests the link for %i s', async (disable, actionDetails, seconds) => {
  // Without an `action`, `initResponse` would drop the details and with them the 30 seconds.
  const { stepup } = await start({ action: 'SMS_OTP', actionDetails: [...actionDetails] })
  vi.useFakeTimers()
  stepup[disable]()
  vi.advanceTimersByTime(seconds * 1000 - 1)
  expect(stepup.otpLinkenable).toBe(false)
  vi.advanceTimersByTime(1)
  expect(stepup.otpLinkenable).toBe(true)
})

it('sends nothing while the terms are not accepted', async () => {
  const { root, page, stepup } = await start()
  const setEvent = vi.spyOn(page, 'setEvent')
  stepup.checkTermsAndConditionFlg()
  expect(root.dialogBox?.message).toContain('accept the terms')
  expect(setEvent).not.toHaveBeenCalled()
})
