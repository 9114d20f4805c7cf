import { isSameUser } from '@/plugins/boundUser'
import type { StoredDocument } from '@/utils/store/DocumentStore'

/** The `type` of a notification for everybody. Any other, the text "0" too, is for one user. */
export const BROADCAST = 0

/** The `userId` of a broadcast. */
export const ALL_USERS = '__ALL__'

/** A push message as the phone delivers it. Nothing in it can be counted on to be there. */
export type PushMessage = {
  type?: unknown
  userId?: string
  message?: string
  /** The global event that opens the page which serves it. */
  eventName?: string
  /** "true" when the customer has opened it. */
  isClicked?: string
  createdOn?: string | number
  /** Calendar days after `createdOn`. */
  expiresOn?: number
  /** The users who have taken this broadcast out of their inbox. */
  exceptUser?: string[]
  [field: string]: unknown
}

export type NotificationDocument = StoredDocument<PushMessage>

/** By user id: digests of the last MPINs, oldest first, and how many were to be kept when the first was stored. */
export type MpinHistory = Record<string, { maxHistoryCount: number; mPINs: string[] } | undefined>

export type MpinHistoryDocument = StoredDocument<MpinHistory>

/** The name of a user's entry, which may have been made when they signed in by another of their IDs. */
export const historyKey = (history: MpinHistory, userId: string): string =>
  userId in history ? userId : (Object.keys(history).find(key => isSameUser(key, userId)) ?? userId)
