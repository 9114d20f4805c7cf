import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import { evaluate } from '@/utils/expressions/expressions'
import { CURRENT_PAGE, type EventEntry, type PageTarget } from '../workflow'
import type { AdapterCalls } from './AdapterCalls'
import type { EngineState } from './EngineState'
import { NotConfigured, othersAreLookedUp, type EventList, type RaisedEvent } from './events'
import { callsAdapter, globalEvent, LOG_OUT } from './findEvent'
import type { Navigator } from './Navigator'
import { getNextActionSequenceObject } from './nextPage'
import { successPageAfter } from './stepup'

export const COMMON = 'CorvaneCommon'
/** The page in whose name the app knows of global events. */
const COMMON_PAGE = 'CorvaneCommonPage'

/** Events that only ask the customer something: the page comes back, and its help with it. */
const KEEPS_HELP: EventEntry['actionType'][] = ['show', 'confirmCancel']

/** Carries out the events that every page has: menu, confirmations, sign-out. */
export class GlobalEventHandler {
  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<
      | 'FeatureLoader'
      | 'Logger'
      | 'PageRoute'
      | 'TemplateProcessor'
      | 'ValidationService'
      | 'UIControlsService'
    >,
    private readonly state: EngineState,
    private readonly navigator: Navigator,
    private readonly adapters: AdapterCalls,
  ) {}

  async handle(event: RaisedEvent): Promise<EngineReply | undefined> {
    const { FeatureLoader, Logger, TemplateProcessor, ValidationService, UIControlsService } = this.services
    const { currentPage } = this.state
    Logger.info(`The event called was ${event.eventName} in ${currentPage}`)
    const found = globalEvent(TemplateProcessor.getWorkflowForSubFeature(COMMON), event.eventName)
    if (!found && event.eventName === LOG_OUT) return undefined
    if (!found) throw new NotConfigured(`There is no global event ${event.eventName}`)
    const entry = { ...FeatureLoader.factsOf(COMMON_PAGE, event.eventName), ...found }
    Logger.info(`Global event details : ${entry.action} with type : ${entry.actionType}`)
    if (entry.validation === 'true') {
      Logger.info(`Validations enabled for page: ${currentPage}`)
      if (!ValidationService.performValidation(entry.validationParams ?? [])) return Promise.reject()
    }

    if (!KEEPS_HELP.includes(entry.actionType)) this.root.toggleHelp = false

    switch (entry.actionType) {
      case 'show': {
        const { title = '', body = '', ok, cancel } = entry.message ?? {}
        this.navigator.keepPage(event)
        UIControlsService.showConfirmationScreen(this.textOf(title), this.textOf(body), ok, cancel)
        return undefined
      }
      case 'confirmCancel': {
        Logger.info(`Global confirmation Cancel touched : ${currentPage}`)
        const { openingResponse } = this.state
        const { aside, current } = this.services.PageRoute
        const isNewPage = this.navigator.goBack({ pageName: currentPage })
        // One that has waited goes on with what it has asked for since.
        if (isNewPage && current.visit !== aside?.visit) this.state.openWith(openingResponse)
        return undefined
      }
      case 'navigation':
        return this.navigate(entry, event.list)
      case 'confirmOK':
      case 'service':
      case 'serviceNoNavigation':
        Logger.info('Global confirmation OK touched')
        return callsAdapter(entry) ? this.callAdapter(entry, event) : this.navigate(entry, event.list)
    }
    return undefined
  }

  /** The OK of every error message. An overlay carries what it leads to. */
  acknowledgeError(): void {
    const { showAlertFlag, alertOverlayObj } = this.root
    this.services.UIControlsService.hideAlertOverlayScreen()
    if (showAlertFlag) alertOverlayObj.callback?.()
  }

  /** A document may write a text itself, or name one that every language has. */
  private textOf(text: string): string {
    return text.startsWith('APP.') ? String(evaluate(this.root.appLiterals, text)) : text
  }

  private async navigate(entry: EventEntry, list: EventList): Promise<undefined> {
    await othersAreLookedUp()
    this.navigator.moveOn(this.navigator.require(this.nextPage(entry.successPage)), list)
  }

  private nextPage(successPage: EventEntry['successPage']): PageTarget | undefined {
    return getNextActionSequenceObject(successPage, this.state)
  }

  private async callAdapter(entry: EventEntry, event: RaisedEvent): Promise<EngineReply | undefined> {
    const { actionType, successPage, errorPage } = entry
    // Nothing is sent for a journey that could not go on.
    if (actionType === 'service') this.navigator.require(this.nextPage(successPage))
    if (actionType !== 'serviceNoNavigation') {
      this.root.showLogoutConfirmationHide()
      this.navigator.cover(event)
    }
    const outcome = await this.adapters.call(entry, event)
    if (!outcome) return undefined
    if ('error' in outcome) {
      this.state.currentErrorResponse = outcome.error
      // The last good reply stays for pages to read, but it has not led here: what it was about may be done.
      if (this.navigator.giveUp(errorPage, event)) {
        this.state.openingResponse = outcome.reply ?? {}
        const isAskedFor = errorPage?.pageName === this.nextPage(successPage)?.pageName
        if (isAskedFor) this.services.PageRoute.current.askedBy = event.eventName
      }
      return outcome.error as EngineReply
    }
    const { reply, isChallenge } = outcome
    if (!entry.besidePage) this.state.currentSuccessResponse = reply
    const planned = {
      ...entry,
      successPage: this.nextPage(successPage),
      errorPage: this.nextPage(errorPage ?? { pageName: CURRENT_PAGE }),
    }
    const next = this.nextPage(
      successPageAfter(planned, this.root.stepupAuthentication, event.subFeature, isChallenge),
    )
    if (isChallenge) this.navigator.keepPage(event)
    if (actionType === 'confirmOK' && this.root.isStubbedVersion) this.navigator.leaveStubs(next)
    else if (actionType === 'confirmOK') this.navigator.logoutFromMFPRealm(true)
    else if (actionType === 'service') this.navigator.moveOnOrTell(next, event)
    else if (next) this.navigator.standOn(next)
    return reply
  }
}
