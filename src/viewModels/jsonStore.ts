import { when } from '@/controllers/when'
import { isSameUser } from '@/plugins/boundUser'
import type { StoreCredentials } from '@/processors/workflow'
import { importAnew } from '@/utils/documents/importAnew'
import type { DocumentCollection, SearchFields } from '@/utils/store/DocumentStore'
import { closeStore, DEFAULT_CREDENTIALS, StoreNotOpened, withCollection } from '@/utils/store/withCollection'
import {
  ALL_USERS,
  BROADCAST,
  type MpinHistoryDocument,
  type NotificationDocument,
  type PushMessage,
} from './jsonStore/documents'
import { ViewModel } from './ViewModel'

/** Gets what went wrong, or the answer. */
type Receiver<T> = (error: string | null, answer: T | null) => void

/** Gets what went wrong, or nothing when the change is made. */
type Done = (error?: string) => void

/** The collections, by the key under which the app's configuration names each. */
const SEARCH_FIELDS = {
  COR_COLLECTION: { name: 'string' },
  M_PINS: {},
  PUSH: { userId: 'string', type: 'integer' },
  LOCALE: {},
  BANK_ID: {},
  BUILD_TYPE: {},
} as const satisfies Record<string, SearchFields>

type Collection = keyof typeof SEARCH_FIELDS

const NOT_OPENED = 'Failed to connect to JSON Store'
const ADD_FAILED = 'failed added json data...'
const REMOVE_FAILED = 'failed to remove data...'

// The first page does without these. An operation loads them in its turn, so that no later one overtakes it.
const inbox = () => importAnew(() => import('./jsonStore/inbox'))
export const mpinHistory = () => importAnew(() => import('./jsonStore/mpinHistory'))

/** The app's few records that outlive a run, in the encrypted document store of the phone. */
export class JsonStore extends ViewModel {
  /** The configuration names the collections, so operations wait for it. */
  private readonly configured = new Promise<void>(resolve =>
    when(
      () => Boolean(this.context.root.appVersionDetails.COR_COLLECTION),
      () => resolve(),
    ),
  )

  /** What opens the store: the phone's own credentials go before the configuration's, whichever came first. */
  get options(): StoreCredentials {
    const { appVersionDetails, jsonUser, jsonpswd } = this.context.root
    const configured = appVersionDetails.JSONSTORE_CREDENTIALS ?? DEFAULT_CREDENTIALS
    return jsonUser ? { ...configured, username: jsonUser, password: jsonpswd } : configured
  }

  /** Remembers a user id. */
  addDoc(userId: string): void {
    this.change('COR_COLLECTION', ADD_FAILED, async collection => {
      const count = await collection.count({ name: userId }).catch(() => 0)
      if (!count) await collection.add({ name: userId })
      this.context.services.Logger.info('successfully added json data...')
    })
  }

  /** @forBanks */
  getCount(userId: string, callback: Receiver<number>): void {
    this.within('COR_COLLECTION', collection => collection.count({ name: userId })).then(
      count => callback(null, count),
      () => callback('Failed to get count', null),
    )
  }

  /** Forgets a user id. */
  removeDoc(userId: string): void {
    this.change('COR_COLLECTION', REMOVE_FAILED, collection => collection.remove({ name: userId }))
  }

  /** Answers the remembered user ids. */
  getAllDocs(callback: Receiver<{ name: string }[]>): void {
    this.read('COR_COLLECTION', 'Failed to get USER IDs', callback)
  }

  /** Keeps the id of the bank that a developer's phone names in its requests. */
  addBankId(bankId: string, callback: Receiver<'SUCCESS'>): void {
    this.replace('BANK_ID', { bankId }, ADD_FAILED, () => callback(null, 'SUCCESS'))
  }

  getBankid(callback: Receiver<{ bankId: string }[]>): void {
    const receive: typeof callback = (error, documents) => {
      if (error === NOT_OPENED) window.alert('Failed to retrive')
      callback(error, documents)
    }
    this.read('BANK_ID', 'Failed to get USER IDs', receive, 10)
  }

  /** @forBanks */
  removeAllBankId(): void {
    this.clear('BANK_ID')
  }

  /** @forBanks */
  setBuildType(buildType: string, callback: () => void): void {
    this.replace('BUILD_TYPE', { buildType }, ADD_FAILED, callback)
  }

  /** @forBanks */
  getbuildType(callback: Receiver<{ buildType: string }[]>): void {
    this.read('BUILD_TYPE', 'Failed to get USER IDs', callback, 10)
  }

  /** @forBanks */
  removeAllbuildType(): void {
    this.clear('BUILD_TYPE')
  }

  addLocale(locale: string, callback: () => void): void {
    this.replace('LOCALE', { locale }, 'failed added locale json data...', callback)
  }

  /** @forBanks */
  getLocale(callback: Receiver<{ locale: string }[]>): void {
    this.read('LOCALE', 'Failed to get locale', callback, 1)
  }

  /** @forBanks */
  removeAllLocale(): void {
    this.clear('LOCALE')
  }

  /** A broadcast gets the user id of all users, in the caller's record too. */
  addNotification(data: PushMessage, callback?: Done): void {
    if (data.type === BROADCAST) data.userId = ALL_USERS
    this.changeInbox(ADD_FAILED, push => push.add(data), callback)
  }

  /**
   * Answers the user's notifications and the broadcasts, oldest first; null when the store fails. They are stored for the
   * user ID as the bank has written it, which the store would tell from other spellings.
   */
  getNotifications(
    userId: string | undefined,
    callback: (documents: NotificationDocument[] | null) => void,
  ): void {
    const { notifications } = this.context.root
    const isForUser = (message: PushMessage) =>
      Boolean(userId) &&
      (isSameUser(String(message.userId), userId!) ||
        (notifications.isForUser({ userId }) && notifications.isForUser(message)))
    this.within('PUSH', async push => (await inbox()).readInbox(push, isForUser)).then(callback, () => {
      this.context.services.Logger.info(ADD_FAILED)
      callback(null)
    })
  }

  removeNotification(id: number, type: unknown, userId: string, callback?: Done): void {
    const work = async (push: DocumentCollection) =>
      type === BROADCAST ? (await inbox()).hideBroadcast(push, id, userId) : push.remove({ _id: id })
    this.changeInbox(REMOVE_FAILED, work, callback)
  }

  /** Without any notification there is nothing to do, and no answer. */
  removeAllNotification(list: NotificationDocument[] | undefined, userId: string, callback?: Done): void {
    if (!list?.length) return
    const onUndeleted = () => this.context.services.Logger.info('error while removing uid')
    const work = async (push: DocumentCollection) =>
      (await inbox()).emptyInbox(push, list, userId, onUndeleted)
    this.changeInbox(REMOVE_FAILED, work, callback)
  }

  /** @forBanks */
  removeAllNoti(): void {
    this.change('PUSH', REMOVE_FAILED, push => push.removeCollection())
  }

  getAllMPINHistory(callback: Receiver<MpinHistoryDocument[]>): void {
    this.withinHistory(mpins => mpins.findAll()).then(
      (documents = []) => callback(null, documents as MpinHistoryDocument[]),
      (error: unknown) => {
        const failure = `failed to get all mpin ${error instanceof StoreNotOpened ? 2 : 1}...`
        this.context.services.Logger.info(failure)
        callback(failure, null)
      },
    )
  }

  /** Adds an MPIN to the user's history. For one that is in it already there is nothing to do, and no answer. */
  validateAndStoreMPIN(
    userID: string,
    maxHistoryCount: number | undefined,
    mPin: string | number,
    callback: Receiver<MpinHistoryDocument[]>,
  ): void {
    const { root, services } = this.context
    this.withinHistory(async mpins => {
      const { addMpin, historyLength } = await mpinHistory()
      const length = historyLength(maxHistoryCount, root.appVersionDetails.mpinHistoryCap)
      return addMpin(mpins, userID, length, String(mPin))
    }).then(
      documents => documents && callback(null, documents),
      () => {
        services.Logger.info('failed to get ...')
        callback('Failed to store the MPIN', null)
      },
    )
  }

  /** Every operation closes the store behind itself. This closes what others left open. @forBanks */
  close(): void {
    void closeStore(this.context.services)
  }

  private read<T extends object>(
    key: Collection,
    failure: string,
    callback: Receiver<T[]>,
    limit?: number,
  ): void {
    const find = async (collection: DocumentCollection) =>
      (await collection.findAll(limit)).map(({ json }) => json as T)
    this.within(key, find).then(
      records => callback(null, records),
      (error: unknown) => {
        if (error instanceof StoreNotOpened) return callback(NOT_OPENED, null)
        this.context.services.Logger.info('failed getdata json data...')
        callback(failure, null)
      },
    )
  }

  private replace(key: Collection, record: object, failure: string, done: () => void): void {
    const work = async (collection: DocumentCollection) => {
      await collection.clear()
      await collection.add(record)
    }
    this.change(key, failure, work, done)
  }

  private clear(key: Collection): void {
    this.change(key, REMOVE_FAILED, collection => collection.clear())
  }

  private change(
    key: Collection,
    failure: string,
    work: (collection: DocumentCollection) => Promise<void>,
    done?: () => void,
  ): void {
    this.within(key, work).then(done, () => this.context.services.Logger.info(failure))
  }

  private changeInbox(
    failure: string,
    work: (push: DocumentCollection) => Promise<void>,
    callback?: Done,
  ): void {
    this.within('PUSH', work).then(
      () => callback?.(),
      () => {
        this.context.services.Logger.info(failure)
        callback?.(failure)
      },
    )
  }

  /**
   * Whoever reads the app's configuration can open a store for which the phone has no credentials of its own, and guess an
   * MPIN from its digest. There none is kept, nor any from before.
   */
  private async withinHistory<T>(work: (mpins: DocumentCollection) => Promise<T>): Promise<T | undefined> {
    await this.configured
    const { jsonUser, jsonpswd } = this.context.root
    if (jsonUser && jsonpswd) return this.within('M_PINS', work)
    await this.within('M_PINS', mpins => mpins.clear())
  }

  private async within<T>(key: Collection, work: (collection: DocumentCollection) => Promise<T>): Promise<T> {
    await this.configured
    const { root, services } = this.context
    const name = root.appVersionDetails[key]
    return withCollection(
      services,
      { name, searchFields: SEARCH_FIELDS[key], credentials: this.options },
      work,
    )
  }
}
