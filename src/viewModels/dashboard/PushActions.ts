import { watch } from 'vue'
import { dial, openWebLink } from '@/controllers/operations/links'
import { when } from '@/controllers/when'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { ALL_USERS, type PushMessage } from '../jsonStore/documents'
import { later, subject } from '../subjects'

const UNREAD_KEY = 'UnreadNotifications'

const isMessage = (data: unknown): data is PushMessage => typeof data === 'object' && data !== null

const values = () => ({
  /** The push message that has been followed, or was not agreed to: coming home does not act on it. */
  settledPush: later<PushMessage>(),
})

/** What the phone tells of push messages: one has come, or the customer has opened one. */
export class PushActions extends subject({ values }) {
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

  callBackFunctionForConfirnBox(): void {
    if (this.context.root.confirmResult) this.routePush()
  }

  /** Leads the customer to where the push message that they have opened points, once, when they are signed in. */
  pushEvent(): void {
    const { pushData, isUserLoggedIn, fields } = this.context.root
    const isTheirs = isUserLoggedIn && pushData.userId === fields.corvaneUserCorporateId
    if (isTheirs && pushData.isClicked === 'true' && pushData !== this.settledPush) this.followPush()
  }

  private openPush(message: PushMessage): void {
    this.context.services.Logger.info('A push message was opened')
    this.context.root.pushData = message
    this.routePush()
  }

  /** A message that comes while the app is in front leads nowhere unless the customer agrees. */
  private offerPush(message: PushMessage): void {
    const { root, services } = this.context
    const { PROCEED, CANCEL } = root.appLiterals.APP.COMMON.BUTTON
    services.Logger.info('A push message is offered')
    root.pushData = this.settledPush = message
    root.showConfirmBox(message.message ?? '', PROCEED, CANCEL, () => {
      // Another one may have come while the question stood.
      root.pushData = message
      root.confirmResult = true
      this.pushNotificationReceived(message)
      this.callBackFunctionForConfirnBox()
    })
  }

  private routePush(): void {
    this.settledPush = undefined
    if (this.context.root.pushData.userId === ALL_USERS) this.followPush()
    else this.pushEvent()
  }

  private followPush(): void {
    const { root, page } = this.context
    const { eventName } = root.pushData
    this.settledPush = root.pushData
    // A request that is under way gets its page first.
    when(
      () => !root.isBusy(),
      () => (eventName ? page.setGlobalEvent(eventName) : page.setGlobalEvent('onNotifClick')),
    )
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
