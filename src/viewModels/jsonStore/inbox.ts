import type { DocumentCollection } from '@/utils/store/DocumentStore'
import { ALL_USERS, type NotificationDocument, type PushMessage } from './documents'

/** A notification without a readable date or a number of days never expires. */
function isExpired({ createdOn, expiresOn }: PushMessage, now: Date): boolean {
  if (!createdOn || typeof expiresOn !== 'number') return false
  const expiry = new Date(createdOn)
  expiry.setDate(expiry.getDate() + expiresOn)
  return now > expiry
}

/** The notifications of one user and all broadcasts, oldest first. Those that have expired are deleted. */
export async function readInbox(
  push: DocumentCollection,
  isForUser: (message: PushMessage) => boolean,
): Promise<NotificationDocument[]> {
  const found = (await push.findAll()).filter(({ json }) => json.userId === ALL_USERS || isForUser(json))
  const now = new Date()
  const expired = found.filter(({ json }) => isExpired(json, now))
  // What can't be deleted now is found again by the next read.
  await Promise.allSettled(expired.map(({ _id }) => push.remove({ _id })))
  return found.filter(document => !expired.includes(document))
}

/** Takes a broadcast out of a user's inbox. It stays for the other users of the phone. */
export async function hideBroadcast(push: DocumentCollection, _id: number, userId: string): Promise<void> {
  const json: PushMessage | undefined = (await push.findById(_id))?.json
  if (!json) return
  await push.replace([{ _id, json: { ...json, exceptUser: [...(json.exceptUser ?? []), userId] } }])
}

/** Takes notifications out of a user's inbox. One that can't be taken out holds up none of the others. */
export async function emptyInbox(
  push: DocumentCollection,
  list: NotificationDocument[],
  userId: string,
  onUndeleted: () => void,
): Promise<void> {
  await Promise.allSettled(
    list.map(({ _id, json }) =>
      json.userId === ALL_USERS ? hideBroadcast(push, _id, userId) : push.remove({ _id }).catch(onUndeleted),
    ),
  )
}
