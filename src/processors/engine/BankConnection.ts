import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { DEV_MODE } from '@/developer/devMode'
import { askStubs } from '@/developer/stubMode'
import {
  TOO_LARGE,
  type AdapterRequest,
  type EngineReply,
  type FailureRecord,
} from '@/utils/connection/messages'
import { findRefusal, saysNo, tellFirst, type Refusal } from '@/utils/connection/refusals'
import { SIGN_IN, STEPUP, type EngineState } from './EngineState'
import type { BankSession } from './BankSession'
import type { RaisedEvent } from './events'
import { SIGN_OUT } from './findEvent'
import type { Messages } from './Messages'
import type { Navigator } from './Navigator'
import { asksForNewPassword, readReply } from './readReply'
import { LOGIN_LOAD } from './RealmSignIn'
import { tokenIn, type RequestParameters } from './RequestParameters'
import { NEW_CODE } from './stepup'

const CLIENT_START_LIMIT = 300_000
/** The codes of a bank that was not reached, or whose answer is late or can't be read. */
const NO_CONNECTION = ['UNRESPONSIVE_HOST', 'UNEXPECTED_ERROR', 'REQUEST_TIMEOUT']
/** The code of an adapter that broke down: it may have done its work before. */
const BROKEN_ADAPTER = 'PROCEDURE_ERROR'

/** What came of a request. The customer has been told of an error. */
export type Outcome =
  | { reply: EngineReply; isChallenge: boolean }
  /** `sent` is the reply as it came. In `reply` the first record tells of the error. */
  | { error: EngineReply | FailureRecord; isRefusal: boolean; reply?: EngineReply; sent?: EngineReply }
  /** The request has ended and the page has been decided. */
  | undefined

/** Hands requests to the bank's middleware and finds out what became of them. */
export class BankConnection {
  private isListening = false
  private unanswered = 0

  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<
      'Logger' | 'MBaaS' | 'UIControlsService' | 'UIStubsService' | 'StepupAuthenticateProcessor'
    >,
    private readonly state: EngineState,
    private readonly messages: Messages,
    private readonly navigator: Navigator,
    private readonly parameters: RequestParameters,
    private readonly session: BankSession,
  ) {}

  async invokeMFPHTTPService(request: AdapterRequest, event: RaisedEvent): Promise<Outcome> {
    const isForgotten = () => this.isForgotten(request, event)
    this.services.Logger.info(`The invocation data in global method is for ${request.adapter}`)
    // Without its fields: they hold what the customer has typed.
    this.root.prevRequest = { ...request, parameters: [] }
    if (DEV_MODE && this.root.isStubbedVersion) {
      const canned = await askStubs(this.root, this.services, request)
      this.state.isMbaasConnected = true
      return isForgotten() ? undefined : this.takeIn(canned, request, event)
    }

    let answer: unknown
    try {
      await this.startClient()
      await this.session.whenEnded()
      if (isForgotten() || event.isReplaced) return undefined
      if (!this.state.isMbaasConnected) return this.tellDisconnected()
      answer = await this.send(request, event)
    } catch (failure) {
      return isForgotten() || event.isReplaced ? undefined : this.fail(failure, event)
    }
    if (isForgotten()) return undefined
    this.state.isMbaasConnected = true
    // Without an answer the login realm has decided.
    return answer === undefined ? undefined : this.takeIn(answer, request, event)
  }

  /**
   * On a sign-in page without a connection an acknowledged alert loads the app anew. Not for developers, who may have
   * set a wrong server address, and reach the page that mends it from there.
   */
  noteLostConnection(): void {
    if (!DEV_MODE && this.state.currentPage === SIGN_IN.pageName) this.root.checkLoginPageNetworkDown = true
  }

  /** Nobody waits for the reply: the customer has signed out, or has left the sign-in page that asked for it. */
  private isForgotten({ adapter }: AdapterRequest, event: RaisedEvent): boolean {
    const { customer, eventName, page, isCancel } = event
    if (eventName === LOGIN_LOAD && page !== this.state.currentPage) return true
    // A reply that signs the customer out by itself still has to lead to the next page.
    return customer !== this.state.customer && (adapter !== SIGN_OUT || isCancel === true)
  }

  private startClient(): Promise<void> {
    const { Logger, MBaaS, UIControlsService } = this.services
    this.listenForDisconnection()
    return new Promise((resolve, reject) => {
      const onFailure = () => {
        Logger.fatal('Error initializing worklight in MFP')
        reject()
      }
      const options = { onSuccess: resolve, onFailure, timeout: CLIENT_START_LIMIT }
      MBaaS.platformInit(options, UIControlsService, this.root)
    })
  }

  private listenForDisconnection(): void {
    const { Logger, MBaaS } = this.services
    if (this.isListening || !MBaaS.isStepupRealmAvailable()) return
    this.isListening = true
    document.addEventListener(String(MBaaS.isServerConnected()), () => {
      Logger.info('Not Connected : ')
      // A customer's request may be moving money: it keeps its loader, and tells itself what became of it.
      if (!this.unanswered || !this.root.isUserLoggedIn) this.tellDisconnected()
    })
  }

  private tellDisconnected(): undefined {
    this.noteLostConnection()
    this.messages.showError(this.messages.texts.CON_ERROR)
    this.navigator.redirectToPreviousPageOnError()
  }

  private send(request: AdapterRequest, event: RaisedEvent): Promise<unknown> {
    const { Logger, MBaaS } = this.services
    const { fields } = this.root
    const { corvaneUserSessionId: session } = fields
    Logger.info(`Initialized worklight for MFP : ${this.state.isMbaasConnected}`)
    const answer = MBaaS.invokeService(request)
    this.unanswered += 1
    if (event.mayChange) this.session.keepFor(answer)
    return answer.finally(() => {
      this.unanswered -= 1
      event.isSilent ||= !event.mayChange && this.navigator.isLeft(event)
      // An error that comes without the session's key ends the session, but not for what nobody has asked for.
      if (event.isSilent) fields.corvaneUserSessionId ||= session
    })
  }

  private fail(reason: unknown, event: RaisedEvent): Outcome {
    const { Logger, MBaaS } = this.services
    let failure: FailureRecord = { ...(reason instanceof Error ? undefined : (reason as FailureRecord)) }
    if (tokenIn(failure)) this.parameters.setMbParam(failure, event.request)
    const refusal = isOwnWord(failure) ? findRefusal([failure], this.root.appLiterals.APP) : undefined
    if (refusal) {
      const { message } = refusal
      failure = tellFirst({ ...failure, isSuccessful: 'false', errorMsg: message }, message)
    } else failure.errorMsg = this.whyNoReply(failure, event)
    if (MBaaS.disconnectMbaas()) this.state.isMbaasConnected = false
    Logger.fatal('invokeMFPHTTPService Failure ')
    this.tell({ message: failure.errorMsg!, endsSession: refusal?.endsSession ?? false }, event)
    return { error: failure, isRefusal: Boolean(refusal) }
  }

  private whyNoReply({ errorCode, errorMsg, status }: FailureRecord, event: RaisedEvent): string {
    const { texts } = this.messages
    if (status === TOO_LARGE) return texts.TOO_LARGE
    if (errorCode === BROKEN_ADAPTER) {
      this.services.Logger.fatal('Procedure Invocation Error ')
      return event.mayChange ? this.messages.noResultOf(event) : texts.CUSTOM_PROCEDURE_INVOCATION_ERROR
    }
    if (!errorMsg || NO_CONNECTION.includes(errorCode ?? '')) {
      this.noteLostConnection()
      return this.messages.noReplyTo(event)
    }
    return event.mayChange || errorMsg === texts.NO_RESULT ? this.messages.noResultOf(event) : errorMsg
  }

  private async takeIn(answer: unknown, { adapter }: AdapterRequest, event: RaisedEvent): Promise<Outcome> {
    const read = readReply(answer, this.root.appLiterals, this.root.isStubbedVersion)
    this.services.Logger.info(`invokeMFPHTTPService success: ${read.kind}`)
    if ('reply' in read) this.parameters.setMbParam(read.reply, event.request, answer as EngineReply)
    // Of a reply that nobody wants only the token counts.
    if (event.isReplaced) return 'reply' in read ? { reply: read.reply, isChallenge: false } : undefined
    switch (read.kind) {
      case 'result':
        return read.mayChallenge
          ? this.lookForChallenge(read.reply, event)
          : { reply: read.reply, isChallenge: false }
      case 'refusal':
        return this.refuse(read.reply, read.refusal, event)
      case 'unreadable': {
        // A sign-out may come back without a record of its own: it has nothing to tell.
        if (adapter === SIGN_OUT && read.body) return { reply: read.body, isChallenge: false }
        const errorMsg = this.messages.noResultOf(event)
        this.messages.showError(errorMsg, event)
        return { error: { errorMsg }, isRefusal: false }
      }
    }
  }

  private refuse(reply: EngineReply, refusal: Refusal, event: RaisedEvent): Outcome {
    const { message, record } = refusal
    // What the customer hasn't asked for leads nowhere: the next request is told the same.
    if (record && !record.errors && asksForNewPassword(record) && !event.isSilent) {
      this.root.forcePasswordModel = record
      this.navigator.redirectToExpireLoginOnError()
      return undefined
    }
    this.tell(refusal, event)
    const error = tellFirst(reply, message)
    return { error, isRefusal: true, reply: error, sent: reply }
  }

  private tell({ message, endsSession }: Refusal, event: RaisedEvent): void {
    // By then the customer may have left in another way.
    const endSession = () => event.customer === this.state.customer && this.navigator.endSession()
    // Who leaves is out on this phone, whatever the bank says to it. Only why the session is over already is worth telling.
    const told = event.isCancel && !endsSession ? this.messages.noResultOf(event) : message
    this.messages.showError(told, event, endsSession ? endSession : undefined)
  }

  /** Nobody can answer a challenge that has no page in the app: the event ends there, with a message. */
  private async lookForChallenge(reply: EngineReply, event: RaisedEvent): Promise<Outcome> {
    const { StepupAuthenticateProcessor: framework } = this.services
    const { texts } = this.messages
    if (!framework._isInitialized) framework._isInitialized = await succeeds(framework.init())
    // A reply with a list names the challenge in its last record.
    const record = reply.responsesList?.at(-1) ?? reply
    // A new code begins no challenge and ends none. On the page of one it may come with the next.
    const isNext = event.subFeature === STEPUP && framework.isChallenge(record)
    const isNewCode = event.eventName === NEW_CODE && !isNext
    // It may have been replaced while the framework started.
    if (event.isReplaced || isNewCode) return { reply, isChallenge: false }
    if (!this.navigator.mayInterrupt(event)) {
      return framework.isChallenge(record) ? this.refuseChallenge(event) : { reply, isChallenge: false }
    }
    const isChallenge = await succeeds(framework.processRequest(record))
    const { pageName = '' } = this.root.stepupAuthentication.format?.successPage ?? {}
    if (!isChallenge || this.navigator.isKnown(pageName)) return { reply, isChallenge }
    this.messages.tellFailure(event, framework._isInitialized ? texts.PART_BROKEN : texts.CON_ERROR)
    this.navigator.leaveChallenge()
    return undefined
  }

  /** The request fails as if the bank had refused it. */
  private refuseChallenge(event: RaisedEvent): Outcome {
    const errorMessage = this.messages.texts.NEEDS_PROOF
    const reply = { responsesList: [{ errorMessage }], errorMsg: errorMessage }
    this.messages.showError(errorMessage, event)
    return { error: reply, isRefusal: true, reply }
  }
}

/** Only the bank itself can say that it has done nothing. A server in between doesn't know how far a request got. */
const isOwnWord = ({ responsesList, isSuccessful, errorCode = '', status }: FailureRecord) =>
  Boolean(responsesList) ||
  (saysNo(isSuccessful) &&
    ![BROKEN_ADAPTER, ...NO_CONNECTION].includes(errorCode) &&
    !(Number(status) >= 500))

const succeeds = (attempt: Promise<unknown>) =>
  attempt.then(
    () => true,
    () => false,
  )
