import type { RootScope, SessionRecord } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type {
  AdapterRequest,
  InvocationResponse,
  InvocationResult,
  ResponseRecord,
  ServerReply,
} from '@/utils/connection/messages'
import { asksForProof, asOne, isRecord, readRecord } from '@/utils/connection/records'
import { findRefusal } from '@/utils/connection/refusals'
import { noResult } from './failures'

const SIGN_IN = 'AuthenticationService'
const SIGN_OUT = 'LogoutService'
/** The adapters whose replies end a step-up, unless they bring the next challenge. */
const STEPUP_ANSWERS = ['SMSOTPStepupAuthenticatorService', 'SecurityQuestionsStepupAuthenticatorService']

/** A sign-in reply holds at least one of these, or it is none. */
const SIGN_IN_MEMBERS = ['sessKey', 'customerName', 'Cust_Id', 'MenuOptionList', 'action', 'actionDetails']

const DELIVERED = { isSuccessful: true, statusCode: 200, statusReason: 'OK' }

type Root = Pick<
  RootScope,
  'appLiterals' | 'isUserLoggedIn' | 'stepupAuthentication' | 'dashboard' | 'fields'
>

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
    const { responsesList: records = [], invocationResult: table } = reply
    const [first] = records
    const refusal = findRefusal([reply, table], this.root.appLiterals.APP)
    if (refusal) reply.errorMsg = refusal.message

    if (reply.isSuccessful === 'false') {
      if (first) session.corvaneUserSessionId = asOne(records).sessKey
      throw reply
    }
    const record = refusal?.record
    if (adapter === SIGN_IN && record && concernsPassword(record)) {
      this.services.singleStepAuthRealmChallengeHandler.trigger('authFailure', {
        responseJSON: { result: record },
        invocationResult: DELIVERED,
      })
      return undefined
    }
    const isSignedOut = adapter === SIGN_OUT && reply.isSuccessful === 'true'
    if (isSignedOut && session === this.root.fields) this.root.isUserLoggedIn = false
    // A reply without records leaves the session as it is.
    if (first) session.corvaneUserSessionId = asOne(records).sessKey
    if (refusal) return envelope({ response: JSON.stringify(reply), ...DELIVERED })
    // A sign-out needs to tell no more than that.
    if (!first && isSignedOut) return envelope({ response: {}, ...DELIVERED })
    if (!first && adapter !== SIGN_IN && isTable(table)) return envelope({ ...table, ...DELIVERED })
    if (!first) throw noResult(this.root)
    // That of a sign-in is read as a single record, but only the first can ask for a proof.
    const { action, actionDetails } = first
    const main = adapter === SIGN_IN ? { ...asOne(records), action, actionDetails } : first
    if (adapter === SIGN_IN && !isSignIn(main)) throw noResult(this.root)
    if (adapter === SIGN_IN && reply.isSuccessful === 'true') {
      this.root.isUserLoggedIn = true
      this.root.dashboard.getMenuOptionDetails(main)
    }
    return envelope({ ...this.result(reply, main, adapter), ...DELIVERED })
  }

  private result(reply: ServerReply, first: ResponseRecord, adapter: string): InvocationResult {
    const isChallenge = asksForProof(first)
    if (adapter === SIGN_IN) return isChallenge ? first : { response: first }
    if (isChallenge && !first.authorization_action) return first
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

/** Whether an error is about the password. The engine then tells a forced change from a refused sign-in. */
function concernsPassword({ errors, errorMessage, forceLoginPassword }: ResponseRecord): boolean {
  return !errors && Boolean(errorMessage && forceLoginPassword)
}

/** Whether a reply without records holds the rows of a table. Anything else is nonsense. */
const isTable = (result: unknown): result is InvocationResult =>
  isRecord<InvocationResult>(result) && Array.isArray(result.resultSet)

function isSignIn(item: ResponseRecord): boolean {
  return SIGN_IN_MEMBERS.some(member => item[member] !== undefined)
}

/** Nothing when the text is no reply at all. */
function readReply(text: string): ServerReply | undefined {
  const reply = readRecord(text) as ServerReply | undefined
  if (!reply?.responsesList) return reply
  if (!Array.isArray(reply.responsesList)) return undefined
  // The first item says what became of the request. One that is missing further on keeps its place.
  const items = reply.responsesList.map((item, at) => (at > 0 && item === null ? {} : item))
  if (!items.every(isRecord)) return undefined
  const [first, ...others] = items.map(withoutNulls)
  // It may stand for the whole reply, and then brings the token that stood beside it.
  const responsesList = first ? [{ ...first, mbParam: first.mbParam || reply.mbParam }, ...others] : []
  return { ...reply, responsesList }
}

/** Some members count by being there: a null must not pass for a challenge or an error. */
function withoutNulls(item: ResponseRecord): ResponseRecord {
  return Object.fromEntries(Object.entries(item).filter(([, value]) => value !== null))
}
