import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { ChallengeParams } from '../../../src/viewModels/StepupAuthenticate'
import { noteActivity } from '../activities/activities'
import { Refusal, type Adapter, type Call, type Fields } from '../adapter'
import type { Customer } from '../customers'
import { isIdOf } from '../identity/people'
import { answersIn, proofs, QUESTIONS, TRIES, type Proof } from '../proofs'
import { IDLE, type Session } from '../Sessions'
import type { Sent } from '../sparse'
import { customerInfo } from './customerInfo'

/** What a customer has to answer before an interrupted request goes on. */
export interface Challenge {
  action: ChallengeKind
  /** Gives the reply that was asked for first. */
  goOn(): ResponseRecord[]
  wrongTries?: number
  /** What `goOn` has given: an answer that is sent again gets the same. */
  result?: ResponseRecord[]
  /** The request whose own result `result` is. */
  tells?: Session['tells']
}

const TERMS = `<h6>Mobile banking</h6>
<p>These terms hold between you and <b>Dravelin Bank</b> whenever you use this app.</p>
<ol>
  <li>Keep your passwords to yourself. The bank never asks for them by phone or SMS.</li>
  <li>Tell the bank at once when your phone is lost or stolen.</li>
  <li>Check the payee and the amount before you confirm: a transfer can't be called back.</li>
</ol>`

const FEWEST_QUESTIONS = 2

interface Kind extends Pick<Proof, 'params'> {
  /** Whether the request's fields hold the right answer. */
  takes(fields: Fields, customer: Customer): boolean
}

const asksFor = ({ params, isRight }: Proof, field: string): Kind => ({
  params,
  takes: (fields, customer) => isRight(fields[field] ?? '', customer),
})

const KINDS = {
  SMS_OTP: asksFor(proofs.SMS_OTP, 'smsOTP'),
  SECURITY_QUESTIONS: asksFor(proofs.SECURITY_QUESTIONS, 'answers'),
  RSA_SECURE_ID: asksFor(proofs.RSA_SECURE_ID, 'tokenCode'),
  PASSWORD_CHALLENGE: {
    params: () => ({ isUserIdUpdated: 'Y' }),
    takes: ({ userId, password }, customer) => isIdOf(customer, userId) && password === customer.password,
  },
  TERMS_AND_CONDITIONS: {
    params: () => ({ TermsAndConditionsContent: TERMS }),
    takes: ({ acceptTerms }) => acceptTerms === 'Y',
  },
  SET_SECURITY_QUESTIONS: {
    params: () => ({ Questions: QUESTIONS }),
    takes({ answers = '' }, customer) {
      const given = answersIn(answers)
      const chosen = QUESTIONS.flatMap(({ questionId }) => (given[questionId] ? questionId : []))
      if (chosen.length < FEWEST_QUESTIONS) {
        throw new Refusal(`Please choose and answer at least ${FEWEST_QUESTIONS} questions.`)
      }
      customer.securityAnswers = Object.fromEntries(chosen.map(id => [id, given[id]!]))
      return true
    },
  },
} satisfies Record<string, Kind>

export type ChallengeKind = keyof typeof KINDS

const ask = (action: ChallengeKind, customer: Customer, told?: Sent<ChallengeParams>): ResponseRecord[] => [
  { action, actionDetails: [{ params: { ...KINDS[action].params(customer), ...told } }] },
]

/** Holds a request back until the customer has answered. `told` replaces the usual words. */
export function challenge(
  session: Session,
  action: ChallengeKind,
  goOn: Challenge['goOn'],
  told?: Sent<ChallengeParams>,
): ResponseRecord[] {
  session.challenge = { action, goOn }
  return ask(action, session.user, told)
}

/** Sends a code for a page that asks for it by itself, and leads to the dashboard. */
export function sendCode({ session }: Call): ResponseRecord[] {
  challenge(session, 'SMS_OTP', () => [customerInfo(session)])
  return [{ message: 'An OTP was sent.' }]
}

/** Lets a customer `enter` who has the right password, after the challenge that is due. */
export function challengeSignIn(session: Session, enter: Challenge['goOn']): ResponseRecord[] {
  const { user } = session
  if (!user.stepUp) return enter()
  return challenge(session, user.stepUp, () => {
    if (user.stepUp === 'TERMS_AND_CONDITIONS') user.stepUp = undefined
    if (user.stepUp !== 'SET_SECURITY_QUESTIONS') return enter()
    user.stepUp = 'SECURITY_QUESTIONS'
    noteActivity(user, 'New security questions')
    const setSecQuestMessage = 'Your security questions are saved. Please log in again.'
    return [{ action: 'SET_SECURITY_QUESTIONS_SUCCESS', setSecQuestMessage }]
  })
}

/** Goes on with the request that was held back. What is wrong from here on is not the answer. */
function goOnAfter({ goOn }: Challenge): ResponseRecord[] {
  try {
    return goOn()
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    throw new Refusal({ ...error.record, isAnswerAccepted: 'Y' })
  }
}

/** The adapter that takes the answer to one kind. Who answers again, because the reply was lost, gets the same reply. */
export function answers(action: ChallengeKind): Adapter {
  return {
    open(call) {
      const session = call.bank.sessions.continue(call)
      const { user } = session
      const challenge = call.shown?.challenge
      if (!challenge || (challenge !== session.challenge && !challenge.result)) {
        throw new Refusal('The bank has not asked for this.')
      }
      if (challenge.action !== action) return ask(challenge.action, user)
      if (KINDS[action].takes(call.fields, user)) {
        challenge.result ??= goOnAfter(challenge)
        session.tells = challenge.tells ??= session.tells
        return challenge.result
      }

      challenge.wrongTries = (challenge.wrongTries ?? 0) + 1
      if (challenge.wrongTries < TRIES) throw new Refusal('That is not right. Please try again.')
      session.endCode = IDLE
      throw new Refusal({
        errorCode: IDLE,
        genericErrorMsg: `That was wrong ${TRIES} times. Please log in again.`,
      })
    },
  }
}
