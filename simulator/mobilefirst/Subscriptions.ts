import { NEVER_ASKED, SUBSCRIBED } from '../../src/mobilefirstbuild/pushStatus'

/** A notification as the phone's store keeps it. */
export interface PushMessage {
  /** 0 for everybody, 1 for `userId`. */
  type: 0 | 1
  userId?: string
  message: string
}

interface Phone {
  userId: string
  deliver(notification: object): void
}

const DAYS_KEPT = 7

/** Who wants push messages, and the phones that listen for them. */
export class Subscriptions {
  private readonly statuses = new Map<string, string>()
  private readonly phones = new Set<Phone>()

  statusOf(userId: string): string {
    return this.statuses.get(userId) ?? NEVER_ASKED
  }

  /** Who turns the messages on gets a first one. */
  setStatus(userId: string, status: string): void {
    const isNew = this.statusOf(userId) !== status
    this.statuses.set(userId, status)
    if (isNew) this.push({ type: 1, userId, message: 'You will now get notifications from Dravelin Bank.' })
  }

  /** Answers how the phone stops listening. */
  listen(phone: Phone): () => void {
    this.phones.add(phone)
    return () => this.phones.delete(phone)
  }

  push(message: PushMessage): void {
    const notification = { ...message, createdOn: new Date().toISOString(), expiresOn: DAYS_KEPT }
    for (const { userId, deliver } of this.phones) {
      const isMeant = message.type === 0 || message.userId === userId
      if (isMeant && this.statusOf(userId) === SUBSCRIBED) deliver(notification)
    }
  }
}
