import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { ONE_TIME_PASSWORD } from '../../activations'
import { Refusal, type OpenCall } from '../adapter'
import type { Challenge, Session } from '../Sessions'

const QUESTIONS = [
  { questionId: '100', questionDescription: 'What was the name of your first pet?', answer: 'Rex' },
  { questionId: '103', questionDescription: 'In which street did you grow up?', answer: 'Park' },
]

/** For every kind of challenge what the app shows, and the right answer as the app sends it. */
const CHALLENGES = {
  SMS_OTP: {
    params: {
      regenerateOTPTimeoutInSeconds: 30,
      SMSOTPMessage: 'Enter the one-time password that we sent to your phone.',
    },
    answer: ONE_TIME_PASSWORD,
  },
  SECURITY_QUESTIONS: {
    params: { Questions: QUESTIONS.map(question => ({ ...question, answer: '' })) },
    answer: QUESTIONS.map(({ questionId, answer }) => `${questionId},${answer}`).join('|'),
  },
}

/** Holds a request back until the customer has answered; `goOn` then gives the reply that was asked for first. */
export function challenge(
  session: Session,
  action: keyof typeof CHALLENGES,
  goOn: Challenge['goOn'],
): ResponseRecord[] {
  const { params, answer } = CHALLENGES[action]
  session.challenge = { isAnsweredBy: given => given.toLowerCase() === answer.toLowerCase(), goOn }
  return [{ action, actionDetails: [{ params }] }]
}

function answerChallenge(call: OpenCall, answer = ''): ResponseRecord[] {
  const session = call.bank.sessions.continue(call.sessKey, call.fields.mbparam)
  call.session = session
  const { challenge } = session
  if (!challenge?.isAnsweredBy(answer)) throw new Refusal('That is not right. Please try again.')
  session.challenge = undefined
  return challenge.goOn()
}

export const answerOneTimePassword = (call: OpenCall) => answerChallenge(call, call.fields.smsOTP)

/** The answers come as "id,answer" texts with "|" between them. */
export const answerSecurityQuestions = (call: OpenCall) => answerChallenge(call, call.fields.answers)
