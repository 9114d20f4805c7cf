import { markRaw } from 'vue'
import { LOADER_PAGE } from '@/controllers/PageRoute'
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import { AdapterCalls } from './engine/AdapterCalls'
import { BankConnection } from './engine/BankConnection'
import { BankSession } from './engine/BankSession'
import { EngineState } from './engine/EngineState'
import { NotConfigured, type EventList, type RaisedEvent } from './engine/events'
import { ExternalCalls } from './engine/ExternalCalls'
import { FeatureWait } from './engine/FeatureWait'
import { globalEvent, LOG_OUT, pageEvents, pagesAfter } from './engine/findEvent'
import { COMMON, GlobalEventHandler } from './engine/GlobalEventHandler'
import { HelpPanel } from './engine/HelpPanel'
import { Messages } from './engine/Messages'
import { Navigator } from './engine/Navigator'
import { PageEventHandler } from './engine/PageEventHandler'
import { listenToRealm } from './engine/realmEvents'
import { RealmSignIn } from './engine/RealmSignIn'
import { RequestParameters } from './engine/RequestParameters'
import { SessionTimer } from './engine/SessionTimer'
import { startEngine } from './engine/start'
import type { EventEntry } from './workflow'

export type { EventList, Failure } from './engine/events'

type Reply = Promise<EngineReply | undefined>

interface RunningEvent {
  event: RaisedEvent
  reply: Reply
  /** Gives those who wait for the reply that of another event instead. */
  handOver(reply: Reply): void
}

/**
 * The workflow engine: turns an event into validation, a request and the next page, as the workflow documents say.
 * Every event settles, and leaves the customer on a page.
 */
export class ActionProcessor {
  private readonly root: RootScope
  private readonly services: Services
  private readonly state = new EngineState()
  private readonly underWay = new Map<string, RunningEvent>()
  private readonly messages: Messages
  private readonly navigator: Navigator
  private readonly parameters: RequestParameters
  private readonly session: BankSession
  private readonly sessionTimer: SessionTimer
  private readonly features: FeatureWait
  private readonly pageEvents: PageEventHandler
  private readonly globalEvents: GlobalEventHandler

  constructor(root: RootScope, services: Services) {
    const { state } = this
    this.root = root
    this.services = services
    const messages = (this.messages = new Messages(root, services))
    this.parameters = new RequestParameters(root, services)
    const session = (this.session = new BankSession(root, services, this.parameters))
    const navigator = (this.navigator = new Navigator(root, services, state, messages, session))
    this.sessionTimer = new SessionTimer(root, services, state, navigator, this.underWay)
    this.features = new FeatureWait(root, services, state, messages, navigator, this.parameters)

    const bank = new BankConnection(root, services, state, messages, navigator, this.parameters, session)
    const adapters = new AdapterCalls(root, services, this.parameters, bank, messages, navigator)
    const signIn = new RealmSignIn(root, services, state, navigator)
    this.pageEvents = new PageEventHandler(
      root,
      services,
      state,
      messages,
      navigator,
      adapters,
      new ExternalCalls(root, services, adapters),
      new HelpPanel(root, services),
      signIn,
    )
    this.globalEvents = new GlobalEventHandler(root, services, state, navigator, adapters)
    listenToRealm(root, services, { state, messages, navigator, bank, signIn })
  }

  /** Reads the documents and opens the start page. */
  init(): Promise<unknown> {
    this.forget()
    return startEngine(this.root, this.services, this.state, this.navigator)
  }

  isAppInitialized(): boolean {
    return this.state.appInitialized
  }

  isUserLoggedIn(): boolean {
    this.services.Logger.info('isUserLoggedIn in actionprocessor')
    if (this.root.isStubbedVersion) return this.root.isUserLoggedIn === true
    return this.services.singleStepAuthRealmChallengeHandler.isUserLoggedIn()
  }

  /** Has no effect: nothing tells the app of a network that comes back. @forBanks */
  registerNetworkReachability(callback?: () => void): void {
    if (callback) return
    this.services.Logger.info(
      'Signature for registerNetworkReachability is : registerNetworkReachability(callback). Error aborting.',
    )
  }

  /** Raises an event that every page has. */
  setGlobalEvent(
    eventName: string,
    _timeout?: number,
    _options?: unknown,
    _eventListlength?: number,
    callback?: string,
    list: EventList = { length: 1, replies: 0 },
  ): Reply {
    if (eventName === 'onErrorPageOKClick') {
      this.globalEvents.acknowledgeError()
      return Promise.resolve(undefined)
    }
    if (this.sessionTimer.endIfPast()) return Promise.resolve(undefined)
    const event = { eventName, ...this.here(), subFeature: COMMON, callback, list }
    const reply = this.raiseGlobal(event)
    if (eventName === LOG_OUT) this.leaveAfter(reply, event)
    return reply
  }

  /** Raises a global event that the customer hasn't asked for: whatever comes of it, they go on as if nothing were. */
  raiseUnasked(eventName: string): Reply {
    const list = { length: 1, replies: 0 }
    return this.raiseGlobal({ eventName, ...this.here(), subFeature: COMMON, list, isSilent: true })
  }

  /** Raises an event of the current page. Resolves with the reply, also when that tells of an error. */
  setEvent(
    eventName: string,
    flag?: unknown,
    callback?: string,
    _eventListlength?: number,
    list: EventList = { length: 1, replies: 0 },
  ): Reply {
    if (this.sessionTimer.endIfPast()) return Promise.resolve(undefined)
    this.sessionTimer.restart()
    const event = { eventName, ...this.here(), flag, callback, list, isCancel: this.takeCancelMark() }
    return this.raise(event, () => this.pageEvents.handle(event))
  }

  /** Sends what the customer has just confirmed: `send` raises the event at once. */
  confirm(send: () => void): void {
    this.state.isConfirming = true
    try {
      send()
    } finally {
      this.state.isConfirming = false
    }
  }

  /** Opens the page of a route, in a sub-feature that answers its events. Not while a request or a challenge is open. */
  gotoPage(path: string): void {
    const { PageProcessor, FeatureProcessor, FeatureLoader } = this.services
    if (path === LOADER_PAGE || this.root.isBusy() || this.root.stepupAuthentication.isEnabled) return
    const pageName = PageProcessor.getPageAt(path)
    if (!pageName) return this.messages.showNotice(this.messages.texts.PART_BROKEN)
    const homes = FeatureProcessor.getSubFeaturesOfPage(pageName)
    if (homes.includes(this.state.currentSubFeature)) return this.navigator.open({ pageName })
    // The first one listed counts, and it may not be here yet.
    const again = () => this.gotoPage(path)
    const feature = FeatureLoader.featureOf(path)
    if (!FeatureLoader.isLoaded(feature)) return this.waitFor(FeatureLoader.loadFeature(feature), again)
    if (!homes.length && !FeatureLoader.isComplete()) return this.waitFor(FeatureLoader.loadAll(), again)
    this.navigator.open({ pageName, subFeature: homes[0] })
  }

  /** Has the customer wait for features before it goes on, unless they have turned to something else meanwhile. */
  waitFor(loading: Promise<unknown>, goOn: () => void): void {
    const { visit, customer } = this.here()
    const end = (next: () => void) => {
      const now = this.here()
      if (visit !== now.visit || customer !== now.customer) return
      this.navigator.endLoader()
      next()
    }
    this.navigator.showLoader()
    loading.then(
      () => end(goOn),
      (failure: unknown) => end(() => this.messages.tellNotLoaded(failure)),
    )
  }

  getSuccessResponse(): EngineReply {
    return this.state.currentSuccessResponse
  }

  /** What the page on screen has opened with, whatever it has asked for since. */
  getOpeningResponse(): EngineReply {
    return this.state.openingResponse
  }

  getErrorResponse(): unknown {
    return this.state.currentErrorResponse
  }

  /** @forBanks */
  getLocalizedLiterals(): { literals: object; direction: string } {
    return this.services.TemplateProcessor.getLocalizedLiterals()
  }

  getCurrentPage(): string {
    return this.state.currentPage
  }

  getHelpPageTemplate(pageName: string): string {
    return this.services.TemplateProcessor.getHelpPageTemplate(pageName)
  }

  /** Keeps the request token of a reply. The engine does so with every reply of its own. @forBanks */
  setMbParam(reply: EngineReply): void {
    this.parameters.setMbParam(reply)
  }

  /** Pages that the current page's events can lead to, for loading them ahead. */
  getReachablePages(): string[] {
    return pagesAfter(this.eventsHere())
  }

  /** The current page's events, wherever a bank's documents keep them. */
  readEvents(): Promise<void> {
    return this.services.FeatureProcessor.readWorkflowOf(this.state.currentSubFeature)
  }

  /** Whether the current page has this event itself. */
  isOnPage(eventName: string): boolean {
    return this.eventsHere().some(entry => entry.eventName === eventName)
  }

  /** Whether a global event opens a page and does nothing else: such a one may also come from outside the app. */
  leadsToPage(eventName: unknown): eventName is string {
    const workflow = this.services.TemplateProcessor.getWorkflowForSubFeature(COMMON)
    const { actionType = '', successPage } = globalEvent(workflow, String(eventName)) ?? {}
    return ['navigation', 'service'].includes(actionType) && successPage !== undefined
  }

  /** Tells the bank that the customer is gone, where the app is loaded anew without a sign-out. */
  leaveBank(): Promise<unknown> {
    return this.session.end()
  }

  /** The customer has left: nothing of theirs stays on screen, and replies that are still on their way find nobody. */
  forget(): void {
    this.state.customer += 1
    this.services.PageRoute.clear()
    this.state.openWith({})
    this.state.currentErrorResponse = {}
    this.underWay.clear()
    this.sessionTimer.stop()
  }

  /** Who has chosen to log out is out, whatever the workflow makes of it: it may also send back whom the bank has refused. */
  private leaveAfter(reply: Reply, event: RaisedEvent): void {
    const leave = () => {
      const isIn = event.customer === this.state.customer && this.root.isUserLoggedIn
      if (isIn) this.navigator.logoutFromMFPRealm()
    }
    reply.then(() => event.failure ?? leave(), leave)
  }

  private eventsHere(): EventEntry[] {
    const { currentPage, currentSubFeature } = this.state
    const workflow = this.services.TemplateProcessor.getWorkflowForSubFeature(currentSubFeature)
    return pageEvents(workflow, currentPage) ?? []
  }

  private raiseGlobal(event: RaisedEvent): Reply {
    return this.raise(event, () => this.globalEvents.handle(event))
  }

  private here(): Pick<RaisedEvent, 'page' | 'subFeature' | 'visit' | 'customer' | 'isConfirmed'> {
    const { currentPage, currentSubFeature, customer, isConfirming } = this.state
    const { visit } = this.services.PageRoute.current
    return { page: currentPage, subFeature: currentSubFeature, visit, customer, isConfirmed: isConfirming }
  }

  /** Set by the controls that leave a step-up just before they raise their event: it counts for that event alone. */
  private takeCancelMark(): boolean {
    const { stepupAuthentication: stepup } = this.root
    const isCancel = stepup.isErrorPage
    stepup.isErrorPage = false
    return isCancel
  }

  /**
   * One tap, one request: an event that the same page raised and that has no reply yet is not raised again. Only where
   * the customer has chosen something else meanwhile, the last choice takes the place of the one before.
   */
  private raise(event: RaisedEvent, handle: () => Reply): Reply {
    const key = [event.subFeature, event.page, event.eventName].join('/')
    const countDone = () => this.navigator.countDone(event.list)
    const last = this.underWay.get(key)
    const running = last?.event.isAnswered ? undefined : last
    if (running && !running.event.isOutdated?.()) {
      running.reply.then(countDone, countDone)
      return running.reply
    }
    if (running) running.event.isReplaced = true
    const own = this.features
      .whenReady(event, handle)
      .finally(countDone)
      .catch((reason: unknown) => this.refuse(reason, event))
      .finally(() => {
        if (this.underWay.get(key)?.event === event) this.underWay.delete(key)
        if (!this.isAwaited(event)) this.navigator.endLoader()
        this.tellPage(event)
      })
    let handOver!: RunningEvent['handOver']
    const reply: Reply = new Promise((resolve, reject) => {
      handOver = resolve
      own.then(resolve, reject)
    })
    running?.handOver(reply)
    this.underWay.set(key, { event, reply, handOver })
    return reply
  }

  /** A page that stays hears of its event's failure. One that opens instead finds the error in its controller. */
  private tellPage(event: RaisedEvent): void {
    const { failure, isBesidePage, customer } = event
    const now = this.here()
    const heard = [event, event.answersFor].find(one => one?.visit === now.visit)
    if (!failure || isBesidePage || !heard || customer !== now.customer) return
    const { eventName, hasSecrets = false } = heard
    const refusesSecrets = failure.isRefusal && hasSecrets
    this.root.lastFailure = markRaw({ eventName, ...failure, refusesSecrets })
  }

  /** Whether the loader stays when an event is done: for its list, or for others. Quiet ones don't prolong its own. */
  private isAwaited({ list, isCovering }: RaisedEvent): boolean {
    const others = [...this.underWay.values()]
    return Boolean(list.next) || others.some(({ event }) => event.isCovering || !isCovering)
  }

  /** What goes wrong after the bank has answered must not look as if nothing had been sent. */
  private refuse(reason: unknown, event: RaisedEvent): Promise<never> {
    const { messages } = this
    const { isAnswered } = event
    const isKnown = reason instanceof NotConfigured
    if (!isKnown && !isAnswered) return Promise.reject(reason)
    this.services.Logger.fatal(isKnown ? reason.message : 'The reply could not be followed')
    messages.tellFailure(event, isAnswered ? messages.noResultOf(event) : messages.texts.PART_BROKEN)
    return Promise.reject({ error: 'Internal error' })
  }
}
