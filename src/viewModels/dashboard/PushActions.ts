import { watch } from 'vue'
import { dial, openWebLink } from '@/controllers/operations/links'
import { when } from '@/controllers/when'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { ALL_USERS, BROADCAST, type PushMessage } from '../jsonStore/documents'
import { later, subject } from '../subjects'

const UNREAD_KEY = 'UnreadNotifications'

const isMessage = (data: unknown): data is PushMessage => typeof data === 'object' && data !== null

const values = () => ({
  /** The push message that the customer has tapped, and whose page was asked for last. */
  followedPush: later<PushMessage>(),
})

/** What the phone tells of push messages: one has come, or the customer has opened one. */
export class PushActions extends subject({ values }) {
  /** The push message that was opened last, until its customer is led to its page: others may sign in and out before. */
  waitingPush?: PushMessage

  initPushNotify(): void {
    this.context.services.PushSubscription?.initPush()
  }

  actionReceiver({ action, data }: { action: string; data: unknown }): void {
    if (action === 'openURL') openWebLink(String(data))
    if (action === 'makeCall') dial(String(data))
    if (!isMessage(data)) return
    if (action === 'pushJSONWriter') this.pushNotificationReceived(data)
    if (action === 'pushData') this.whenRunning(() => this.openPush(data))
    if (action === 'displayNotification') this.whenRunning(() => this.offerPush(data))
  }

  pushNotificationReceived(notification: PushMessage): void {
    const { root, services } = this.context
    services.Logger.info('A push message has come')
    this.initUnreadNotificationsCount()
    root.jsonStore.addNotification(notification)
    this.setUnreadCount(root.unreadCount + 1)
  }

  initUnreadNotificationsCount(): void {
    this.context.root.unreadCount = Number(phoneStorage.get(UNREAD_KEY)) || 0
  }

  resetNotificationsCount(): void {
    this.setUnreadCount(0)
  }

  /** The reply that leads to its page has come: the page may take up what the message is about. */
  arriveByPush(): void {
    // What is nearby was not searched for.
    this.context.root.home.clearSearch()
    if (this.followedPush) this.followedPush.isClicked = 'true'
  }

  callBackFunctionForConfirnBox(): void {
    if (this.context.root.confirmResult) this.routePush()
  }

  /**
   * Leads the customer to where the push message that they have opened points, once. A page for customers waits until
   * one has signed in.
   */
  pushEvent(): void {
    const { root } = this.context
    // A request that is under way gets its page first, and a question its answer: it belongs to the page below it.
    when(
      () => !root.isBusy() && !root.dialogBox && !this.isChallenged,
      () => this.followPush(),
    )
  }

  openPush(message: PushMessage): void {
    this.context.services.Logger.info('A push message was opened')
    this.context.root.pushData = { ...message }
    this.routePush()
  }

  /** The event that a message names, if it leads to a page: nothing else may be set off from outside. */
  pageEventOf({ eventName }: PushMessage): string | undefined {
    return this.context.services.ActionProcessor.leadsToPage(eventName) ? eventName : undefined
  }

  /** A message that comes while the app is in front leads nowhere unless the customer agrees. */
  private offerPush(message: PushMessage): void {
    const { root, services } = this.context
    const { PROCEED, CANCEL } = root.appLiterals.APP.COMMON.BUTTON
    services.Logger.info('A push message is offered')
    root.pushData = { ...message, isClicked: 'false' }
    const text = this.mayRead(message)
      ? message.message
      : root.appLiterals.APP.DASHBOARD.NOTIFICATION_LIST.FOR_SOMEBODY
    const { dialogBox } = root
    if (dialogBox) return
    root.showConfirmBox(text ?? '', PROCEED, CANCEL, () => {
      this.pushNotificationReceived(message)
      // Another one may have come while the question stood. Who agrees has opened this one.
      root.pushData = { ...message, isClicked: 'true' }
      root.confirmResult = true
      this.callBackFunctionForConfirnBox()
    })
    if (root.dialogBox) root.dialogBox.isPush = true
  }

  /** Whoever holds the phone reads what is for everybody, and a customer who is in also what is for them. */
  private mayRead(message: PushMessage): boolean {
    const { fields, notifications } = this.context.root
    if (message.userId === ALL_USERS || message.type === BROADCAST) return true
    return fields.customerInfo !== null && notifications.isForUser(message)
  }

  /** The bank has asked for another proof, or in whose name the customer banks. Nothing else may open before the answer. */
  private get isChallenged(): boolean {
    const { stepupAuthentication, isUserLoggedIn, fields } = this.context.root
    return stepupAuthentication.isEnabled || (isUserLoggedIn === true && !fields.customerInfo)
  }

  private routePush(): void {
    const { root } = this.context
    this.waitingPush = root.pushData
    // No form may take it for its own before that.
    root.pushData = { ...root.pushData, isClicked: 'false' }
    this.pushEvent()
  }

  /** Whether the menu offers it to those who have not signed in, too. */
  private isForEverybody(eventName: string): boolean {
    return Object.values(this.context.root.menuList).some(
      ({ event, menuAccessibility }) => event.eventname === eventName && menuAccessibility !== 'LGN',
    )
  }

  private followPush(): void {
    const { root, page } = this.context
    const { isUserLoggedIn, notifications } = root
    const message = this.waitingPush
    if (!message) return
    const isOpened = isUserLoggedIn && message.isClicked === 'true' && notifications.isForUser(message)
    if (message.userId !== ALL_USERS && !isOpened) return
    const eventName = this.pageEventOf(message) ?? 'onNotifClick'
    if (!isUserLoggedIn && !this.isForEverybody(eventName)) return
    root.isSidenavOpen = false
    // Should its page not open, no other one may take the message for its own.
    root.pushData = { ...message, isClicked: 'false' }
    this.followedPush = message.isClicked === 'true' ? root.pushData : undefined
    page.setGlobalEvent(`${eventName}|root.dashboard.arriveByPush`)
    // Where the phone has slept past the session, that has just ended it: the page then waits for the next sign-in.
    if (root.isUserLoggedIn === isUserLoggedIn) this.waitingPush = undefined
  }

  private setUnreadCount(count: number): void {
    this.context.root.unreadCount = count
    phoneStorage.set(UNREAD_KEY, String(count))
  }

  /** A tap on a push message starts the app, which hears of it before it has its workflows and texts. */
  private whenRunning(action: () => void): void {
    const { ActionProcessor, PageRoute } = this.context.services
    if (ActionProcessor.isAppInitialized()) action()
    else watch(PageRoute.current, () => this.whenRunning(action), { once: true })
  }
}
