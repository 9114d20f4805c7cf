import { openWebLink } from '@/controllers/operations/links'
import { isSameUser } from '@/plugins/boundUser'
import { maybe, read, textOrNumber, type Read } from '@/utils/connection/blanks'
import { ALL_USERS, type NotificationDocument, type PushMessage } from './jsonStore/documents'
import { ViewModel } from './ViewModel'

/** What the inbox shows of a message. */
const inboxEntry = {
  message: '',
  /** The title above the whole message. */
  messege: '',
  time: textOrNumber,
  createdOn: maybe(textOrNumber),
  /** Markup. */
  content: '',
  payload: { content: '' },
  /** "link" when a tap opens `target`. */
  targettype: '',
  target: '',
}
export type InboxEntry = Read<typeof inboxEntry>

export const entryOf = ({ json }: NotificationDocument): InboxEntry => read(inboxEntry, json)

const NOTHING: NotificationDocument = { _id: 0, json: {} }

/** The inbox of the push messages that this phone has received. When the store fails, it stays as it is. */
export class Notifications extends ViewModel {
  /** Newest first. */
  notificationsList: NotificationDocument[] = []
  /** The store has answered, or has failed. */
  isRead = false
  /** The message that was tapped last. */
  selNotifications = NOTHING
  /** The text of the tapped message, on the page that shows it whole. */
  shownContent = ''
  maxNotifications = 10

  /** Who is signed in, by the user id that the bank has for whatever they have typed. */
  get userId(): string {
    const { masterUserID, corvaneUserCorporateId } = this.context.root.fields
    return masterUserID || corvaneUserCorporateId
  }

  /** A message may name them by either, in any case. */
  isForUser({ userId }: PushMessage): boolean {
    const { masterUserID, corvaneUserCorporateId } = this.context.root.fields
    return [masterUserID, corvaneUserCorporateId].some(own => own && isSameUser(String(userId), own))
  }

  /** The inbox is on screen: what has come counts as looked at. */
  openInbox(): void {
    const { dashboard, isUserLoggedIn } = this.context.root
    dashboard.resetNotificationsCount()
    if (isUserLoggedIn) this.getAllNotification(this.userId)
    else this.getAllNotificationFirst()
  }

  /** Before the sign-in: nothing is taken out of the inbox for a user who isn't known yet. */
  getAllNotificationFirst(userId?: string): void {
    const { root } = this.context
    this.readStore(userId, documents => (this.notificationsList = documents))
    if (root.buildKind() === 'MPIN') void root.appActivation.getMPINHistory()
  }

  /** Loads the inbox, and removes what is too old to find room in it. */
  getAllNotification(userId?: string): void {
    this.readStore(userId, documents => {
      const list: NotificationDocument[] = []
      for (const entry of documents.filter(one => this.isDisplayable(one))) {
        const { exceptUser, type } = entry.json
        if (exceptUser || list.length < this.maxNotifications) list.push(entry)
        else this.removeNotifications(entry._id, type, userId || ALL_USERS)
      }
      this.notificationsList = list
    })
  }

  removeNotifications(id: number, type: unknown, userId: string): void {
    this.context.root.jsonStore.removeNotification(id, type, userId, error => {
      if (!error) this.notificationsList = this.notificationsList.filter(({ _id }) => _id !== id)
    })
  }

  removeAllNotification(userId = ALL_USERS): void {
    this.context.root.jsonStore.removeAllNotification(this.notificationsList, userId, error => {
      if (!error) this.notificationsList = []
    })
  }

  isDisplayable({ json }: NotificationDocument): boolean {
    return !json.exceptUser?.some(userId => this.isForUser({ userId }))
  }

  /** Opens what was tapped: a link, the page that serves it, or else the whole message. */
  notifyAction(): void {
    const { root, page, services } = this.context
    const { json } = this.selNotifications
    const { targettype, target } = entryOf(this.selNotifications)
    if (targettype === 'link') return openWebLink(target)
    if (!root.dashboard.pageEventOf(json)) {
      // Where the inbox leads to no other page, it shows the whole message itself.
      if (services.ActionProcessor.isOnPage('onViewNotifClick')) return page.setEvent('onViewNotifClick')
      return page.setGlobalEvent('onNotifClick')
    }
    // The feature that serves it marks its own copy as used.
    root.dashboard.openPush({ ...json, isClicked: 'true' })
    // A page for customers waits for the sign-in.
    if (!root.isUserLoggedIn && root.dashboard.waitingPush) page.setGlobalEvent('onLoginClick')
  }

  displayNotification(): void {
    const { payload, content } = entryOf(this.selNotifications)
    this.shownContent = payload.content || content
  }

  private readStore(userId: string | undefined, take: (newestFirst: NotificationDocument[]) => void): void {
    this.context.root.jsonStore.getNotifications(userId || ALL_USERS, documents => {
      this.isRead = true
      if (documents) take(documents.reverse())
    })
  }
}
