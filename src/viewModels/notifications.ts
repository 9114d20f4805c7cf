import { ALL_USERS, type NotificationDocument } from './jsonStore/documents'
import { ViewModel } from './ViewModel'

/** The inbox of the push messages that this phone has received. When the store fails, it stays as it is. */
export class Notifications extends ViewModel {
  /** Newest first. */
  notificationsList: NotificationDocument[] = []
  maxNotifications = 10

  /** Loads the inbox, and removes what is too old to find room in it. */
  getAllNotification(userId?: string): void {
    const owner = userId || ALL_USERS
    this.context.root.jsonStore.getNotifications(owner, documents => {
      if (!documents) return
      const list: NotificationDocument[] = []
      for (const entry of documents.filter(one => this.isDisplayable(one)).reverse()) {
        const { exceptUser, type } = entry.json
        if (exceptUser || list.length !== this.maxNotifications) list.push(entry)
        else this.removeNotifications(entry._id, type, owner)
      }
      this.notificationsList = list
    })
  }

  removeNotifications(id: number, type: unknown, userId: string): void {
    this.context.root.jsonStore.removeNotification(id, type, userId, error => {
      if (!error) this.notificationsList = this.notificationsList.filter(({ _id }) => _id !== id)
    })
  }

  isDisplayable({ json }: NotificationDocument): boolean {
    return !json.exceptUser?.includes(this.context.root.fields.corvaneUserCorporateId)
  }
}
