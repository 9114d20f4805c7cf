import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import { AdapterCalls } from './engine/AdapterCalls'
import { BankConnection } from './engine/BankConnection'
import { EngineState } from './engine/EngineState'
import { NotConfigured, type EventList, type RaisedEvent } from './engine/events'
import { ExternalCalls } from './engine/ExternalCalls'
import { pageEvents, pagesAfter } from './engine/findEvent'
import { COMMON, GlobalEventHandler } from './engine/GlobalEventHandler'
import { HelpPanel } from './engine/HelpPanel'
import { Messages } from './engine/Messages'
import { Navigator } from './engine/Navigator'
import { PageEventHandler } from './engine/PageEventHandler'
import { listenToRealm } from './engine/realmEvents'
import { RequestParameters } from './engine/RequestParameters'
import { SessionTimer } from './engine/SessionTimer'
import { startEngine } from './engine/start'

export type { EventList } from './engine/events'

type Reply = Promise<EngineReply | undefined>

/**
 * The workflow engine: turns an event into validation, a request and the next page, as the workflow documents say.
 * Every event settles, and leaves the customer on a page.
 */
export class ActionProcessor {
  private readonly root: RootScope
  private readonly services: Services
  private readonly state = new EngineState()
  private readonly underWay = new Map<string, { event: RaisedEvent; reply: Reply }>()
  private readonly messages: Messages
  private readonly navigator: Navigator
  private readonly parameters: RequestParameters
  private readonly sessionTimer: SessionTimer
  private readonly pageEvents: PageEventHandler
  private readonly globalEvents: GlobalEventHandler

  constructor(root: RootScope, services: Services) {
    const { state } = this
    this.root = root
    this.services = services
    const messages = (this.messages = new Messages(root, services))
    const navigator = (this.navigator = new Navigator(root, services, state, messages))
    this.parameters = new RequestParameters(root, services)
    this.sessionTimer = new SessionTimer(root, services, state)

    const bank = new BankConnection(root, services, state, messages, navigator)
    const adapters = new AdapterCalls(root, services, this.parameters, bank, messages)
    this.pageEvents = new PageEventHandler(
      root,
      services,
      state,
      messages,
      navigator,
      adapters,
      new ExternalCalls(root, services, adapters),
      new HelpPanel(root, services),
    )
    this.globalEvents = new GlobalEventHandler(root, services, state, navigator, adapters)
    listenToRealm(root, services, { state, messages, navigator, bank })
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
    return this.services.singleStepAuthRealmChallengeHandler.isUserLoggedIn('SingleStepAuthRealm')
  }

  /** Nothing tells the app of a network that comes back. */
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
    return this.raise({ eventName, subFeature: COMMON, callback, list }, event =>
      this.globalEvents.handle(event),
    )
  }

  /** Raises an event of the current page. Resolves with the reply, also when that tells of an error. */
  setEvent(
    eventName: string,
    flag?: unknown,
    callback?: string,
    _eventListlength?: number,
    list: EventList = { length: 1, replies: 0 },
  ): Reply {
    this.sessionTimer.restart()
    const subFeature = this.state.currentSubFeature
    return this.raise({ eventName, subFeature, flag, callback, list }, event => this.pageEvents.handle(event))
  }

  getSuccessResponse(): EngineReply {
    return this.state.currentSuccessResponse
  }

  getErrorResponse(): unknown {
    return this.state.currentErrorResponse
  }

  getLocalizedLiterals(): { literals: object; direction: string } {
    return this.services.TemplateProcessor.getLocalizedLiterals()
  }

  getCurrentPage(): string {
    return this.state.currentPage
  }

  getHelpPageTemplate(pageName: string): string {
    return this.services.TemplateProcessor.getHelpPageTemplate(pageName)
  }

  setMbParam(reply: EngineReply): void {
    this.parameters.setMbParam(reply)
  }

  /** Pages that the current page's events can lead to, for loading them ahead. */
  getReachablePages(): string[] {
    const { currentPage, currentSubFeature } = this.state
    const workflow = this.services.TemplateProcessor.getWorkflowForSubFeature(currentSubFeature)
    return pagesAfter(pageEvents(workflow, currentPage) ?? [])
  }

  /** The customer has left: replies that are still on their way find nobody. */
  forget(): void {
    this.state.customer += 1
    this.state.currentSuccessResponse = {}
    this.state.currentErrorResponse = {}
    this.underWay.clear()
    this.sessionTimer.stop()
  }

  /** One tap, one request: an event that the same page raised and that has no reply yet is not raised again. */
  private raise(event: RaisedEvent, handle: (event: RaisedEvent) => Reply): Reply {
    const key = [event.subFeature, this.state.currentPage, event.eventName].join('/')
    const countDone = () => this.navigator.countDone(event.list)
    const running = this.underWay.get(key)
    if (running && !running.event.isAnswered) {
      running.reply.then(countDone, countDone)
      return running.reply
    }
    const reply = handle(event)
      .catch((reason: unknown) => this.refuse(reason))
      .finally(() => {
        if (this.underWay.get(key)?.event === event) this.underWay.delete(key)
        countDone()
        if (!this.underWay.size) this.navigator.endLoader()
      })
    this.underWay.set(key, { event, reply })
    return reply
  }

  private refuse(reason: unknown): Promise<never> {
    if (!(reason instanceof NotConfigured)) return Promise.reject(reason)
    this.services.Logger.fatal(reason.message)
    this.messages.showNotice(this.messages.texts.NOT_AVAILABLE)
    return Promise.reject({ error: 'Internal error' })
  }
}
