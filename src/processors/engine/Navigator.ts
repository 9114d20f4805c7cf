import { forgetCustomer } from '@/controllers/forgetCustomer'
import { LOADER_PAGE } from '@/controllers/PageRoute'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import type { PageTarget } from '../workflow'
import type { BankSession } from './BankSession'
import { NEW_PASSWORD, SIGN_IN, STEPUP, type EngineState } from './EngineState'
import { NotConfigured, type EventList, type RaisedEvent } from './events'
import { COMMON } from './GlobalEventHandler'
import type { Messages } from './Messages'
import { LOGIN_LOAD } from './RealmSignIn'

/** Moves the customer from page to page: nothing else in the engine changes the route. */
export class Navigator {
  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<
      | 'Logger'
      | 'MBaaS'
      | 'PageRoute'
      | 'PageProcessor'
      | 'TemplateProcessor'
      | 'ActionProcessor'
      | 'FeatureLoader'
      | 'UIControlsService'
      | 'singleStepAuthRealmChallengeHandler'
    >,
    private readonly state: EngineState,
    private readonly messages: Messages,
    private readonly session: BankSession,
  ) {}

  isKnown(pageName: string): boolean {
    return Boolean(this.services.PageProcessor.getPage(pageName))
  }

  /** Answers with the target, and fails when the app has no such page. */
  require(target: PageTarget | undefined): PageTarget {
    if (target && this.isKnown(target.pageName)) return target
    throw new NotConfigured(`There is no page ${target?.pageName}`)
  }

  /** Makes a page the current one without showing it. */
  standOn({ pageName, subFeature }: PageTarget): void {
    this.state.currentPage = pageName
    this.state.currentSubFeature = subFeature ?? this.state.currentSubFeature
    this.services.Logger.info(`The next page is ${pageName}`)
    this.services.Logger.info(`The next subFeature is ${this.state.currentSubFeature}`)
  }

  /** Makes a page the current one. It opens when all events of the list are done. */
  moveOn(target: PageTarget, list: EventList): void {
    this.standOn(target)
    list.next = target.pageName
  }

  /** The page that a reply leads to. Without one the customer learns that the request itself may have gone through. */
  moveOnOrTell(target: PageTarget | undefined, event: RaisedEvent): void {
    if (!target || !this.isKnown(target.pageName))
      this.messages.tellFailure(event, this.messages.noResultOf(event))
    else if (this.isPast(event, target)) event.list.next = undefined
    else this.moveOn(target, event.list)
  }

  /** Counts an event as done, whatever came of it: a list never waits for one that sends no reply. */
  countDone(list: EventList): void {
    list.replies += 1
    const { next } = list
    if (!next || list.replies < list.length) return
    list.next = undefined
    this.services.Logger.info(`All responses obtained hence navigating to ${next}`)
    if (!this.isOnScreen(next)) this.show(next)
  }

  open(target: PageTarget): void {
    this.standOn(target)
    this.show(target.pageName)
  }

  /**
   * Opens a page after a failure. One that was only covered by the loader comes back as the customer left it. Answers
   * whether another page has opened.
   */
  goBack(target: PageTarget): boolean {
    const { PageRoute, TemplateProcessor } = this.services
    this.standOn(target)
    const path = TemplateProcessor.getUrlForPage(target.pageName)
    const leaves = path !== PageRoute.current.page
    if (leaves && PageRoute.aside?.page !== path) this.dropPage()
    if (leaves) this.leavePage()
    PageRoute.goBack(path)
    return leaves
  }

  /** The error page of an event opens at once, whatever the rest of its list does. Without one the page stays. */
  giveUp(errorPage: PageTarget | undefined, event: RaisedEvent): boolean {
    event.list.next = undefined
    // A refused sign-out may have signed the customer out all the same.
    if (event.customer !== this.state.customer && !this.root.isUserLoggedIn) {
      this.goBack(SIGN_IN)
      return false
    }
    if (!errorPage || !this.isKnown(errorPage.pageName) || this.isPast(event, errorPage)) return false
    if (this.leavesOpen(errorPage.pageName)) {
      this.logoutFromMFPRealm()
      return false
    }
    const isNewPage = this.goBack(errorPage)
    if (isNewPage) this.services.PageRoute.current.whyFailed = this.messages.whyFailed(event)
    return isNewPage
  }

  /** Keeps the customer from tapping anything else until the event is done. */
  cover(event: RaisedEvent): void {
    event.isCovering = true
    this.showLoader()
  }

  showLoader(): void {
    this.services.PageRoute.go(LOADER_PAGE)
  }

  /** Shows the page again that lies under the loader. */
  endLoader(): void {
    const { PageRoute } = this.services
    if (PageRoute.current.path === LOADER_PAGE) PageRoute.goBack(PageRoute.current.page)
  }

  redirectToLoginOnError(): void {
    this.open(SIGN_IN)
  }

  redirectToPreviousPageOnError(): void {
    this.goBack({ pageName: this.state.currentPage })
    this.state.isMbaasConnected = true
    this.services.singleStepAuthRealmChallengeHandler.isChallengeInProgress = false
  }

  redirectToExpireLoginOnError(): void {
    this.open(NEW_PASSWORD)
  }

  /** Goes back to where the bank asked for more proof. Who was signing in, or answering another one, is out. */
  leaveChallenge(): void {
    const { currentPage, currentSubFeature } = this.state
    if (currentSubFeature === STEPUP || currentPage === SIGN_IN.pageName) return this.logoutFromMFPRealm()
    this.root.stepupAuthentication.isEnabled = false
    this.redirectToPreviousPageOnError()
  }

  /** Leaves nothing of the customer but the session, for the request that ends it, and nothing on screen but the loader. */
  clearScreen(event: RaisedEvent): void {
    const { root, services, state } = this
    const { corvaneUserSessionId, corvaneMbParam } = root.fields
    services.UIControlsService.dropMessages()
    root.isUserLoggedIn = false
    // That flag forgets only who was in, and not who had to choose a new password first.
    services.ActionProcessor.forget()
    Object.assign(root.fields, { corvaneUserSessionId, corvaneMbParam })
    event.customer = state.customer
    this.standOn(SIGN_IN)
    this.cover(event)
  }

  /**
   * Signs the customer out on this phone, and at the bank unless its session `isOver`. The connection shows the sign-in
   * page. Whoever tells why does so afterwards: nothing that goes wrong with a message keeps a customer signed in.
   */
  logoutFromMFPRealm(isOver = false): void {
    const { root, services } = this
    if (root.isStubbedVersion) return this.leaveStubs()
    const told = isOver ? undefined : this.session.end()
    // The flag falls with the sign-out, and has only those forgotten who were in: others had given secrets, too.
    if (root.isUserLoggedIn) services.ActionProcessor.forget()
    else forgetCustomer(root, services)
    this.standOn(SIGN_IN)
    this.leavePage()
    services.MBaaS.logoutFromQTBRealm(told)
    // A late reply knows by the record that its session is over.
    root.fields = { ...root.fields, corvaneUserSessionId: '', corvaneMbParam: '' }
  }

  /** After an error that leaves the customer nothing to go on with. The app starts anew. */
  endSession(): void {
    const { MBaaS, PageRoute, UIControlsService } = this.services
    UIControlsService.dropMessages()
    // A bank that goes on with the session has named it beside the error.
    const isOver = !this.root.fields.corvaneUserSessionId
    // A sign-out from a realm loads the whole app anew by itself.
    if (MBaaS.isStepupRealmAvailable()) return this.logoutFromMFPRealm(isOver)
    this.state.appInitialized = false
    this.logoutFromMFPRealm(isOver)
    // The app starts with the next page that opens, and the sign-in page may be open already.
    PageRoute.reload()
  }

  /** Signs out where the stubs answer: no connection has to be told. */
  leaveStubs(next: PageTarget = SIGN_IN): void {
    this.services.ActionProcessor.forget()
    this.root.isUserLoggedIn = false
    this.goBack(next)
  }

  /** Whether the customer has left the page that asked for something beside what they do: nobody waits for the reply. */
  isLeft({ isStaying, flag, visit }: RaisedEvent): boolean {
    const isBeside = isStaying === true || flag !== undefined
    return isBeside && visit !== this.services.PageRoute.current.visit
  }

  /**
   * Whether the page of a challenge may open for an event. It must not take the place of a page that the customer has
   * turned to since, nor of one that can't wait as it is.
   */
  mayInterrupt(event: RaisedEvent): boolean {
    const { eventName, subFeature, page, flag, isStaying, isSilent } = event
    if (subFeature === STEPUP || eventName === LOGIN_LOAD) return true
    if (!isStaying) return flag === undefined || this.isOnScreen(page)
    return (
      !this.isLeft(event) && this.isOnScreen(page) && this.canWait() && !isSilent && subFeature !== COMMON
    )
  }

  /** A dialog of the page would not come back. A message belongs to no page, and neither does the menu. */
  private canWait(): boolean {
    return !document.querySelector('dialog[open]:not(.message-box, .side-menu), .confirmation-dialog')
  }

  /** Opens the page of a challenge. When the page on screen is back as it was, resolves with the reply that led there. */
  interrupt(target: PageTarget): Promise<EngineReply | undefined> {
    const { PageRoute } = this.services
    const { page, visit } = PageRoute.current
    return new Promise(comeBack => {
      PageRoute.aside = { page, visit, comeBack }
      this.open(target)
    })
  }

  /**
   * What a page asked for in the background, for itself, must not call the customer back to it: not from a page that
   * has opened since, nor from under the loader of a request that is still under way.
   */
  private isPast({ flag, page }: RaisedEvent, target: PageTarget): boolean {
    return flag !== undefined && target.pageName === page && !this.isOnScreen(page)
  }

  private isOnScreen(pageName: string): boolean {
    const { PageProcessor, PageRoute } = this.services
    return PageProcessor.getPage(pageName)?.templateUrl === PageRoute.current.path
  }

  /** A workflow may lead to the sign-in page without a sign-out: the account must not stay open behind it. */
  private leavesOpen(pageName: string): boolean {
    const { isUserLoggedIn, forcePasswordModel, fields } = this.root
    // Who has to choose a new password first is in a session that is good for nothing else.
    const { sessKey } = forcePasswordModel ?? {}
    const isOpen = isUserLoggedIn === true || (sessKey && sessKey === fields.corvaneUserSessionId)
    return pageName === SIGN_IN.pageName && Boolean(isOpen)
  }

  private show(pageName: string): void {
    if (this.leavesOpen(pageName)) return this.logoutFromMFPRealm()
    const path = this.services.TemplateProcessor.getUrlForPage(pageName)
    if (this.state.currentSubFeature !== STEPUP) this.dropPage()
    this.leavePage()
    this.services.PageRoute.go(path)
  }

  /**
   * Has a page wait as it is while its request meets a challenge, or another page asks whether to log out: who is refused,
   * or says no, then finds what they have typed.
   */
  keepPage({ subFeature, visit }: RaisedEvent): void {
    const { PageRoute } = this.services
    const { page, visit: now } = PageRoute.current
    const isThere = subFeature !== STEPUP && visit === now
    if (isThere && this.root.isUserLoggedIn && this.canWait()) PageRoute.aside ??= { page, visit }
  }

  private dropPage(): void {
    const { PageRoute } = this.services
    if (!PageRoute.aside?.comeBack) PageRoute.aside = undefined
  }

  /** What a page asked of its customer goes with it. The page that opens asks anew. */
  private leavePage(): void {
    this.root.isAuthorizationFlow = false
    this.root.isSecondaryAuthModeVal = false
    if (this.state.currentSubFeature === STEPUP) return
    this.root.stepupAuthentication.isEnabled = false
    if (!this.services.PageRoute.aside) this.state.openWith(this.state.currentSuccessResponse)
  }
}
