import { markRaw } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { inTime, SIGN_OUT_LIMIT } from '@/utils/connection/inTime'
import type { EngineReply } from '@/utils/connection/messages'
import { comesInPart, openResult } from '@/utils/connection/records'
import { call } from '@/utils/expressions/expressions'
import type { EventEntry } from '../workflow'
import type { BankConnection, Outcome } from './BankConnection'
import { SIGN_IN } from './EngineState'
import type { RaisedEvent } from './events'
import { LOG_OUT, SIGN_OUT } from './findEvent'
import { COMMON } from './GlobalEventHandler'
import { noteResult } from './lostResult'
import type { Messages } from './Messages'
import type { Navigator } from './Navigator'
import type { RequestParameters } from './RequestParameters'
import { results } from './results'
import { LOGIN_LOAD } from './RealmSignIn'
import { holdsSecret } from './secrets'
import { answersChallenge, callbackAfter, completesSignIn } from './stepup'

/** A phone takes a moment to seal a request. One that never answers must not keep the customer waiting. */
const BUILD_LIMIT = 20_000

/** Carries an event to its adapter and back. The page that follows is the event's own matter. */
export class AdapterCalls {
  private requests = 0

  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<'Logger' | 'MBaaS' | 'PageProcessor'>,
    private readonly parameters: RequestParameters,
    private readonly bank: BankConnection,
    private readonly messages: Messages,
    private readonly navigator: Navigator,
  ) {}

  /** When the phone can't seal a request, nothing is sent. */
  async buildParameters(entry: EventEntry, event: RaisedEvent): Promise<unknown[]> {
    const encrypt = Boolean(entry.encryptionEnabled && this.services.MBaaS.enableEncryption())
    try {
      return await inTime(this.parameters.getModelParameters(entry, encrypt, event.values), BUILD_LIMIT)
    } catch (failure) {
      const { CUSTOM_PROCEDURE_INVOCATION_ERROR } = this.messages.texts
      if (!event.isCancel) this.messages.tellFailure(event, CUSTOM_PROCEDURE_INVOCATION_ERROR)
      throw failure
    }
  }

  call(entry: EventEntry, event: RaisedEvent): Promise<Outcome> {
    const { action, errorPage } = entry
    const endsSession = action === SIGN_OUT || event.eventName === LOG_OUT
    const { pageName = '' } = errorPage ?? {}
    // Who logs out stays signed in after a refusal only where the workflow names a page for that.
    const staysIn = event.eventName !== LOG_OUT || this.navigator.isKnown(pageName)
    event.isCancel ||= endsSession && (pageName === SIGN_IN.pageName || !staysIn)
    return event.isCancel ? this.signOut(entry, event) : this.ask(entry, event)
  }

  /** Who has chosen to leave sees nothing of the account any more, however long the bank takes to hear of it. */
  private async signOut(entry: EventEntry, event: RaisedEvent): Promise<undefined> {
    const answer = this.ask(entry, event)
    this.navigator.clearScreen(event)
    try {
      await inTime(answer, SIGN_OUT_LIMIT).catch(() => {
        this.messages.tellFailure(event, this.messages.noResultOf(event))
        event.isSilent = true
      })
    } finally {
      this.navigator.logoutFromMFPRealm(true)
    }
  }

  private async ask(entry: EventEntry, event: RaisedEvent): Promise<Outcome> {
    event.isStaying = entry.actionType === 'serviceNoNavigation'
    event.isBesidePage = entry.besidePage
    event.isSilent ||= entry.failsSilently
    event.hasSecrets = holdsSecret(entry)
    // Before the sign-in most secrets only prove who somebody is.
    const isProof = !this.root.isUserLoggedIn || completesSignIn(event, this.root.stepupAuthentication)
    const isAnswer = answersChallenge(event)
    if (isAnswer) event.answersFor = this.root.stepupAuthentication.event
    const isMeant = event.isConfirmed || event.hasSecrets || isAnswer
    event.mayChange = entry.changes ?? (!isProof && isMeant)
    // What the customer waits for, or has given a proof for, may be moving money: it is never sent twice.
    if (!event.isCovering && !event.hasSecrets) event.isOutdated = this.parameters.watch(entry)
    const outcome = await this.send(entry, event)
    if (event.isReplaced) return undefined
    if (!outcome) {
      event.list.next = undefined
      return undefined
    }

    event.isAnswered = true
    const { Logger } = this.services
    this.root.currentResponseCount += 1
    if ('error' in outcome) {
      const { error, isRefusal } = outcome
      event.failure = { error, isRefusal }
      Logger.fatal('Error in MFP invocation :')
      Logger.fatal('Service invocation returned an error')
    } else {
      if (event.mayChange) results.add(outcome.reply)
      const callback = callbackAfter(event, this.root.stepupAuthentication, outcome.isChallenge)
      if (callback) this.callBack(callback, event, outcome.reply)
      Logger.info('Service invocation was successful')
    }
    noteResult(this.root, event, outcome)
    return outcome
  }

  private async send(entry: EventEntry, event: RaisedEvent): Promise<Outcome> {
    try {
      const parameters = await this.buildParameters(entry, event)
      // The login realm holds this request back until the customer is in: the token of its reply is then the newest.
      if (event.eventName !== LOGIN_LOAD) event.request = this.requests += 1
      const request = { adapter: entry.action ?? '', procedure: 'processRequest', parameters } as const
      const outcome = this.inPart(await this.bank.invokeMFPHTTPService(request, event), entry)
      if (outcome?.reply) openResult(markRaw(outcome.reply))
      return outcome
    } finally {
      // Not later: the call-back may ask the bank something else, and cover the page for that.
      const isOfPage = event.subFeature !== COMMON
      if (isOfPage && !event.isReplaced) this.root.showOverlayFlag = false
    }
  }

  /** A page of several lists opens with those that have come. The customer has been told why the others haven't. */
  private inPart(outcome: Outcome, { successPage }: EventEntry): Outcome {
    if (!outcome || !('error' in outcome) || !successPage || Array.isArray(successPage)) return outcome
    const { sent: reply } = outcome
    const opens = this.services.PageProcessor.getPage(successPage.pageName)?.opensInPart
    const isEnough = reply && opens && comesInPart(reply, opens === true ? undefined : opens)
    return isEnough ? { reply, isChallenge: false } : outcome
  }

  /** A call-back that fails keeps nobody from the page that follows. */
  callBack(callback: string, { eventName }: RaisedEvent, reply: EngineReply): void {
    const { Logger } = this.services
    Logger.info(` call Back envoked ${callback} for Event  ${eventName}`)
    try {
      call(this.root, callback.replace(/^[^.]*\./, ''), reply)
    } catch {
      Logger.fatal(`The call back ${callback} failed`)
    }
  }
}
