import type { RootScope, SessionRecord } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type {
  AdapterRequest,
  InvocationResponse,
  InvocationResult,
  ResponseRecord,
  ServerReply,
} from '@/utils/connection/messages'
import { isRecord, readRecord } from '@/utils/connection/records'
import { noResult } from './failures'

const SIGN_IN = 'AuthenticationService'
const SIGN_OUT = 'LogoutService'
/** Their replies end a step-up, unless they bring the next challenge. */
const STEPUP_ANSWERS = ['SMSOTPStepupAuthenticatorService', 'SecurityQuestionsStepupAuthenticatorService']

/** A sign-in reply holds at least one of these, or it is none. */
const SIGN_IN_MEMBERS = ['sessKey', 'MenuOptionList', 'action', 'actionDetails']

const DELIVERED = { isSuccessful: true, statusCode: 200, statusReason: 'OK' }

type Root = Pick<RootScope, 'appLiterals' | 'isUserLoggedIn' | 'stepupAuthentication' | 'dashboard'>

/** Brings every reply into the one form that the engine reads, and keeps the session that comes with it. */
export class ReplyProcessor {
  private readonly root: Root
  private readonly services: Uses<'singleStepAuthRealmChallengeHandler'>

  constructor(root: Root, services: Uses<'singleStepAuthRealmChallengeHandler'>) {
    this.root = root
    this.services = services
  }

  /**
   * Throws the failure record of a reply that was refused or can't be understood. Answers nothing when the customer
   * must change the password first: the realm event decides the page then. `session` is that in which the request
   * was made: a late reply must not bring it back for the next customer.
   */
  process(text: string, { adapter }: AdapterRequest, session: SessionRecord): InvocationResponse | undefined {
    const reply = readReply(text)
    if (!reply) throw noResult(this.root)
    const items = reply.responsesList ?? []
    const [first] = items
    const error = items.find(item => this.errorText(item))
    if (error) reply.errorMsg = this.errorText(error)

    if (reply.isSuccessful === 'false') {
      if (first) session.corvaneUserSessionId = first.sessKey
      throw reply
    }
    if (error && asksForNewPassword(error)) {
      this.services.singleStepAuthRealmChallengeHandler.trigger('authFailure', {
        responseJSON: { result: error },
        invocationResult: DELIVERED,
      })
      return undefined
    }
    if (adapter === SIGN_OUT && reply.isSuccessful === 'true') this.root.isUserLoggedIn = false
    // A plain table comes without records. It leaves the session as it is.
    const { invocationResult: table } = reply
    if (!first && !reply.errorMsg && adapter !== SIGN_IN && this.isTable(table)) {
      return envelope({ ...table, ...DELIVERED })
    }
    if (!first || (adapter === SIGN_IN && !reply.errorMsg && !isSignIn(first))) {
      throw reply.errorMsg ? reply : noResult(this.root)
    }
    if (adapter === SIGN_IN && reply.isSuccessful === 'true' && !reply.errorMsg) {
      this.root.isUserLoggedIn = true
      this.root.dashboard.getMenuOptionDetails(first)
    }
    session.corvaneUserSessionId = first.sessKey
    return envelope({ ...this.result(reply, first, adapter), ...DELIVERED })
  }

  /** The text to show for an item that tells of an error. */
  private errorText(item: ResponseRecord): string | undefined {
    const { ERROR_MESSAGE, GENERIC_ERRORS } = this.root.appLiterals.APP
    if (item.errors) return ERROR_MESSAGE.INT_SYS_ERROR
    if (item.errorMessage || item.genericErrorMsg) return item.errorMessage || item.genericErrorMsg
    // The empty text leaves it to the code. Clean items may carry that text too, but no code or 0.
    if (item.genericErrorMsg !== '' || Number(item.errorCode ?? 0) === 0) return undefined
    const texts: Record<string, string | undefined> = GENERIC_ERRORS
    return texts[String(item.errorCode)] ?? ERROR_MESSAGE.INT_SYS_ERROR
  }

  /** Only rows make one: anything else without records may be a refusal, or nonsense. */
  private isTable(result: unknown): result is InvocationResult {
    if (!isRecord<InvocationResult>(result) || !Array.isArray(result.resultSet)) return false
    return String(result.isSuccessful ?? true) === 'true' && !this.errorText(result)
  }

  private result(reply: ServerReply, first: ResponseRecord, adapter: string): InvocationResult {
    if (reply.errorMsg) return { response: JSON.stringify(reply) }
    const isChallenge = 'action' in first || 'actionDetails' in first
    if (adapter === SIGN_IN) return isChallenge ? first : { response: first }
    if (isChallenge && !('authorization_action' in first)) return first
    const { stepupAuthentication: stepup } = this.root
    if (STEPUP_ANSWERS.includes(adapter)) Object.assign(stepup, { isCompleted: true, isEnabled: false })
    else if (!stepup.isEnabled) return { response: reply }
    // An answer brings the reply that was held back: a sign-in's is read as its first record, any other as a list.
    return { response: { ...reply, ...first } }
  }
}

const envelope = (invocationResult: InvocationResult): InvocationResponse => ({
  status: 200,
  invocationContext: null,
  invocationResult,
})

/** Such an item counts whatever the mark says: the engine tells a forced change from a refused sign-in. */
function asksForNewPassword({ errors, errorMessage, forceLoginPassword }: ResponseRecord): boolean {
  return !errors && Boolean(errorMessage && forceLoginPassword)
}

function isSignIn(item: ResponseRecord): boolean {
  return SIGN_IN_MEMBERS.some(member => member in item)
}

/** Nothing when the text is no reply at all. */
function readReply(text: string): ServerReply | undefined {
  const reply = readRecord(text) as ServerReply | undefined
  if (!reply?.responsesList) {
    if (reply?.error && typeof reply.error === 'string') reply.errorMsg = reply.error
    return reply
  }
  if (!Array.isArray(reply.responsesList)) return undefined
  // The first item says what became of the request. One that is missing further on keeps its place.
  const items = reply.responsesList.map((item, at) => (at > 0 && item === null ? {} : item))
  return items.every(isRecord) ? { ...reply, responsesList: items.map(withoutNulls) } : undefined
}

/** Some members count by being there: a null must not pass for a challenge or an error. */
function withoutNulls(item: ResponseRecord): ResponseRecord {
  return Object.fromEntries(Object.entries(item).filter(([, value]) => value !== null))
}
