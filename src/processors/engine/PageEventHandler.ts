import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import { asOne, tellsOfError } from '@/utils/connection/records'
import { evaluate } from '@/utils/expressions/expressions'
import type { EventEntry, PageTarget } from '../workflow'
import type { AdapterCalls } from './AdapterCalls'
import type { Outcome } from './BankConnection'
import { SIGN_IN, STEPUP, type EngineState } from './EngineState'
import { NotConfigured, othersAreLookedUp, type RaisedEvent } from './events'
import type { ExternalCalls } from './ExternalCalls'
import { pageEvents } from './findEvent'
import type { HelpPanel } from './HelpPanel'
import type { Messages } from './Messages'
import type { Navigator } from './Navigator'
import { getNextActionSequenceObject, getNextActionSequenceObjectForServiceCall } from './nextPage'
import { planEvent } from './planEvent'
import { LOGIN_LOAD, type RealmSignIn } from './RealmSignIn'
import { errorPageAfterAnswer, successPageAfter } from './stepup'

type Reply = Promise<EngineReply | undefined>

/** Carries out the events of the current page. */
export class PageEventHandler {
  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<
      'FeatureLoader' | 'Logger' | 'MBaaS' | 'PageRoute' | 'TemplateProcessor' | 'ValidationService'
    >,
    private readonly state: EngineState,
    private readonly messages: Messages,
    private readonly navigator: Navigator,
    private readonly adapters: AdapterCalls,
    private readonly externalServers: ExternalCalls,
    private readonly help: HelpPanel,
    private readonly signIn: RealmSignIn,
  ) {}

  async handle(event: RaisedEvent): Reply {
    const { Logger, MBaaS } = this.services
    const { eventName } = event
    Logger.info(`The event called was ${eventName} in ${this.state.currentPage}`)
    if (this.isSkipped(eventName)) {
      Logger.fatal('Will not execute this event')
      return undefined
    }
    if (eventName === 'onProfileClick' && !MBaaS.isStepupRealmAvailable()) {
      this.state.currentSubFeature = SIGN_IN.subFeature
    }
    const entry = planEvent(this.find(eventName), this.root, event.hasProof)
    if (!this.isValid(entry) || this.mustLookFirst(event)) return Promise.reject()
    Logger.info(`The action to invoke is ${entry.action} with type : ${entry.actionType}`)

    switch (entry.actionType) {
      case 'navigation':
        return this.navigate(entry, event)
      case 'helpNavigation':
        return this.help.toggle(getNextActionSequenceObject(entry.successPage, this.state))
      case 'serviceExternal':
        return this.externalServers.call(entry, event)
      case 'serviceNoNavigation':
        return this.callQuietly(entry, event)
      case 'challengeresponse':
        if (MBaaS.isStepupRealmAvailable()) return this.answerRealm(entry, event)
    }
    const reply = this.callAdapter(entry, event)
    return eventName === LOGIN_LOAD ? this.signIn.follow(reply) : reply
  }

  /** The sign-in page asks the realm for nothing where there is none, nor right after the realm has refused. */
  private isSkipped(eventName: string): boolean {
    const afterRefusal = this.state.invokedFromLoginFlow
    this.state.invokedFromLoginFlow = false
    return eventName === LOGIN_LOAD && (afterRefusal || !this.services.MBaaS.onLoadLoginCallReqd())
  }

  private find(eventName: string): EventEntry {
    const { currentPage, currentSubFeature } = this.state
    const workflow = this.services.TemplateProcessor.getWorkflowForSubFeature(currentSubFeature)
    const events = pageEvents(workflow, currentPage)
    if (!events) {
      throw new NotConfigured(
        `Serious error. A page that was present in the configs has gone missing:${currentPage}`,
      )
    }
    const entry = events.find(candidate => candidate.eventName === eventName)
    if (!entry) throw new NotConfigured(`The page ${currentPage} has no event ${eventName}`)
    const known = { ...this.services.FeatureLoader.factsOf(currentPage, eventName), ...entry }
    if (!events.some(other => other.eventName === known.sentBy)) return known
    // Nothing is done yet: the page stays for that, wherever a workflow would lead.
    const actionType = known.actionType === 'service' ? 'serviceNoNavigation' : known.actionType
    return { ...known, actionType, changes: false }
  }

  private isValid(entry: EventEntry): boolean {
    if (entry.validation !== 'true' || !entry.validationParams) return true
    this.services.Logger.info(`Validations enabled for page: ${this.state.currentPage}`)
    if (this.services.ValidationService.performValidation(entry.validationParams)) return true
    const [fault] = Object.values(this.root.fieldFaults)
    if (fault) {
      this.messages.showInvalid(fault)
      return false
    }
    for (const failed of Object.values(this.root.pageErrorCode)) {
      for (const texts of entry.validationErrorMessage ?? []) {
        const path = texts[failed]
        if (path) this.messages.showInvalid(String(evaluate(this.root.appLiterals, path)))
      }
    }
    return false
  }

  /** Who has been told that a request may have been carried out is reminded once when they send it again. */
  private mustLookFirst(event: RaisedEvent): boolean {
    const { unanswered } = this.state
    if (unanswered?.eventName !== event.eventName || unanswered.visit !== event.visit) return false
    this.state.unanswered = undefined
    this.messages.tellFailure(event, this.messages.texts.LAST_RESULT_LOST)
    return true
  }

  private async navigate(entry: EventEntry, { list }: RaisedEvent): Promise<undefined> {
    await othersAreLookedUp()
    const next = getNextActionSequenceObject(entry.successPage, this.state)
    this.navigator.moveOn(this.navigator.require(next), list)
  }

  /** The realm's events tell what became of the answer. */
  private async answerRealm(entry: EventEntry, event: RaisedEvent): Promise<undefined> {
    if (this.state.isMbaasConnected) this.navigator.cover(event)
    const parameters = await this.adapters.buildParameters(entry, event)
    if (event.page === this.state.currentPage) await this.signIn.respond(parameters)
  }

  private async callAdapter(entry: EventEntry, event: RaisedEvent): Reply {
    const { successPage, errorPage } = entry
    // Nothing is sent for a journey that could not go on.
    if (successPage && !Array.isArray(successPage)) this.navigator.require(successPage)
    if (event.flag === undefined && this.state.isMbaasConnected) this.navigator.cover(event)
    const outcome = await this.ask(entry, event)
    if (!outcome) return undefined
    const isAskedHere = event.flag && [successPage].flat().every(next => next?.pageName === event.page)
    if (isAskedHere && 'isChallenge' in outcome && outcome.isChallenge) return this.replyAfterChallenge(event)
    if ('error' in outcome) this.followError(errorPage, event, outcome.reply)
    else this.followReply(entry, event, outcome)
    return outcome.reply
  }

  private followError(errorPage: PageTarget | undefined, event: RaisedEvent, reply: EngineReply = {}): void {
    const { openingResponse, openedPage } = this.state
    const interrupted = errorPageAfterAnswer(event, this.root.stepupAuthentication, reply)
    // Who was signing in is still out.
    if (interrupted?.pageName === SIGN_IN.pageName) return this.navigator.logoutFromMFPRealm()
    const isNewPage = this.navigator.giveUp(interrupted ?? errorPage, event)
    // A page that comes back still stands on the reply that led to it.
    if (isNewPage) this.state.openWith(interrupted?.pageName === openedPage ? openingResponse : reply)
  }

  private followReply(
    entry: EventEntry,
    event: RaisedEvent,
    { reply, isChallenge }: { reply: EngineReply; isChallenge: boolean },
  ): void {
    const { page: pageName, subFeature } = event
    // A page that stays after a failure is back after a refused challenge, too.
    const errorPage = this.navigator.isKnown(entry.errorPage?.pageName ?? '') ? entry.errorPage : { pageName }
    const { stepupAuthentication: stepup } = this.root
    const successPage = successPageAfter({ ...entry, errorPage }, stepup, subFeature, isChallenge)
    const next = getNextActionSequenceObjectForServiceCall(successPage, this.withRecord(reply, event))
    if (isChallenge) this.navigator.keepPage(event)
    this.navigator.moveOnOrTell(next, event)
  }

  /** The way in depends on the customer's record, which a login realm delivers within the whole reply. */
  private withRecord(reply: EngineReply, { eventName, subFeature }: RaisedEvent): EngineReply {
    const isWayIn = eventName === LOGIN_LOAD || subFeature === STEPUP
    if (!isWayIn || !reply.responsesList) return reply
    return { invocationResult: { ...reply.invocationResult, ...asOne(reply.responsesList) } }
  }

  /** The page stays and watches the call in `popoverObject`. */
  private async callQuietly(entry: EventEntry, event: RaisedEvent): Reply {
    const { eventName } = event
    this.root.popoverObject = { eventName, response: null, isSuccess: false, isInProgress: true }
    let outcome: Outcome
    try {
      outcome = await this.ask(entry, event)
    } finally {
      // A call that came to nothing shows nothing; by now the popover may be about another one.
      const { popoverObject } = this.root
      if (popoverObject?.eventName === eventName && !event.isReplaced) popoverObject.isInProgress = false
    }
    if (!outcome) return undefined
    // On the page of a challenge it only brings a new code.
    const isChallenge = event.subFeature !== STEPUP && 'isChallenge' in outcome && outcome.isChallenge
    const response = isChallenge ? await this.replyAfterChallenge(event) : outcome.reply
    this.root.popoverObject = { eventName, response, isSuccess: true, isInProgress: false }
    return response
  }

  /** The page comes back as it was, with the reply that it has asked for. */
  private async replyAfterChallenge(event: RaisedEvent): Reply {
    const { page: pageName, subFeature, callback } = event
    const { stepupAuthentication: stepup } = this.root
    stepup.currentState = stepup.errorPage = { pageName, subFeature }
    delete stepup.event?.callback
    const reply = await this.navigator.interrupt(stepup.format!.successPage)
    if (callback && reply && !tellsOfError(reply.responsesList?.[0]))
      this.adapters.callBack(callback, event, reply)
    return reply
  }

  private async ask(entry: EventEntry, event: RaisedEvent): Promise<Outcome> {
    const outcome = await this.adapters.call(entry, event)
    if (!outcome) return undefined
    if (event.mayChange && !this.root.isUserLoggedIn) {
      this.state.unanswered = 'error' in outcome && !outcome.isRefusal ? event : undefined
    }
    if ('error' in outcome) this.state.currentErrorResponse = outcome.error
    else this.state.currentSuccessResponse = outcome.reply
    const { aside } = this.services.PageRoute
    if (aside) aside.reply = outcome.reply
    return outcome
  }
}
