import type { Invocation } from '../../src/mobilefirstbuild/MobileFirstClient'
import type { InvocationResult, ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { asksForProof, isRecord, readRecord, tellsOfError } from '../../src/utils/connection/records'
import type { Bank } from '../bank/Bank'
import type { Customer } from '../bank/customers'
import { DROPPED, failures, raw, type RawReply } from '../bank/failures'
import { isIdOf } from '../bank/identity/people'
import { masterIdOf } from '../bank/identity/userIds'
import { formOf } from '../bank/wire'
import { Subscriptions } from './Subscriptions'

type Answer = RawReply | typeof DROPPED

/** One phone's session, which outlives the page: only the realm's logout ends it, or the bank. */
interface PhoneSession {
  sessKey: string
  /** The bank's reply to the sign-in: whoever asks for it is let in, also a page that was loaded anew. */
  signInResult?: InvocationResult
}

const SIGN_IN = 'AuthenticationService'
const FAILED = 'Something went wrong at the bank. Please try again later.'

/**
 * The MobileFirst server in front of the bank: it guards the adapters with the login realm, keeps the bank's session
 * for the phone, and brings the bank's replies into the forms that the app reads.
 */
export class Gateway {
  readonly subscriptions = new Subscriptions()
  private readonly sessions = new Map<string, PhoneSession>()

  constructor(private readonly bank: Bank) {}

  async invoke(id: string, invocation: Invocation): Promise<Answer> {
    const session = this.sessions.get(id) ?? { sessKey: '' }
    this.sessions.set(id, session)
    const { adapter, procedure } = invocation
    if (adapter === 'QTBNotificationService') return this.answerPush(id, invocation)
    if (adapter !== SIGN_IN) return this.forward(session, invocation)
    if (procedure === 'submitAuthentication') return this.signIn(session, invocation)
    return session.signInResult ? delivered(session.signInResult) : challenge()
  }

  logout(id: string): void {
    this.bank.sessions.end(this.sessions.get(id)?.sessKey ?? '')
    this.sessions.delete(id)
  }

  /** The master ID of who is signed in. */
  userOf(id: string): string | undefined {
    const user = this.customerOf(id)
    return user && masterIdOf(user)
  }

  private customerOf(id: string): Customer | undefined {
    const session = this.bank.sessions.find(this.sessions.get(id)?.sessKey ?? '')
    return session?.isSignedIn ? session.user : undefined
  }

  private async signIn(session: PhoneSession, invocation: Invocation): Promise<Answer> {
    const answer = await this.askBank(session, invocation)
    if (answer === DROPPED || answer.status !== 200) return answer
    const [record] = recordsOf(answer)
    const error = errorOf(answer)
    if (!record || error) return challenge({ errorMessage: error?.genericErrorMsg || FAILED, ...error })
    session.signInResult = isStepUp(record)
      ? { ...record, mbParam: tokenOf(answer) }
      : { response: readRecord(answer.body) }
    return raw(200, { authRequired: false })
  }

  private async forward(session: PhoneSession, invocation: Invocation): Promise<Answer> {
    const answer = await this.askBank(session, invocation)
    if (answer === DROPPED || answer.status !== 200) return answer
    const [first] = recordsOf(answer)
    const error = errorOf(answer)
    if (first && endsSession(first)) {
      session.signInResult = undefined
      return challenge()
    }
    // As text, the app looks through it for errors.
    if (error)
      return delivered({ response: first ? answer.body : JSON.stringify({ responsesList: [error] }) })
    const table = readRecord(answer.body)?.invocationResult
    if (!first) return delivered(isRecord<ResponseRecord>(table) ? table : { response: answer.body })
    if (isStepUp(first)) return delivered(first, tokenOf(answer))
    return delivered({ response: readRecord(answer.body) })
  }

  private async askBank(session: PhoneSession, invocation: Invocation): Promise<Answer> {
    const answer = await this.bank.answer(formOf(invocation), session.sessKey)
    if (answer !== DROPPED)
      session.sessKey = recordsOf(answer).find(({ sessKey }) => sessKey)?.sessKey ?? session.sessKey
    return answer
  }

  /** Customers read and set their own subscription, and nobody else's. */
  private answerPush(id: string, { procedure, parameters: [named, status] }: Invocation): Answer {
    const user = this.customerOf(id)
    if (!user || !isIdOf(user, String(named))) return failures.procedureError
    const userId = masterIdOf(user)
    if (procedure === 'setSubscriptionStatus') this.subscriptions.setStatus(userId, String(status))
    return delivered({ result: this.subscriptions.statusOf(userId) })
  }
}

const recordsOf = ({ body }: RawReply) => (readRecord(body) as ServerReply | undefined)?.responsesList ?? []

/** An empty text leaves it to the code, which may also be one of success. */
const endsSession = ({ genericErrorMsg, errorCode }: ResponseRecord) =>
  genericErrorMsg === '' && (errorCode || 'SUCCESS') !== 'SUCCESS'
const isError = (record: ResponseRecord) => tellsOfError(record) || !!record.errors || endsSession(record)
const isStepUp = (record: ResponseRecord) => asksForProof(record) && !record.authorization_action

/** The record that tells what went wrong. A reply without records may have words of its own. */
function errorOf(answer: RawReply): ResponseRecord | undefined {
  const { error } = readRecord(answer.body) ?? {}
  return typeof error === 'string' ? { errorMessage: error } : recordsOf(answer).find(isError)
}

/** The realm asks who is there. With a `result` it also tells why the last answer was no good. */
const challenge = (result?: ResponseRecord) => raw(200, { authRequired: true, result })

const tokenOf = ({ body }: RawReply) => (readRecord(body) as ServerReply | undefined)?.mbParam

/** The token may stand beside the result, which then has none. */
const delivered = (result: InvocationResult, mbParam?: string) =>
  raw(200, {
    status: 200,
    invocationContext: null,
    mbParam,
    invocationResult: { ...result, isSuccessful: true },
  })
