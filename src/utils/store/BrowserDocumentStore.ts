/*
 * Keeps documents in IndexedDB, in one database per username, where the records of all collections
 * share one object store. Opening fetches or makes the salt, derives the key from it and the
 * password, and tries the key on the proof; then database and key are held in `opened`, from which
 * the collections' operations take them. Opening, closing and operations pass through one queue,
 * so each finds the state that the one before it left. As contents are sealed, a search unseals
 * the whole collection and compares in memory.
 */
import { openDB, type DBSchema, type IDBPDatabase } from 'idb'
import type { StoreCredentials } from '@/processors/workflow'
import type {
  CollectionDefinitions,
  DocumentCollection,
  DocumentStore,
  Query,
  StoredDocument,
} from './DocumentStore'
import { inOrder } from './inOrder'
import { deriveKey, seal, unseal, type Sealed } from './sealing'

/** The collection of a document can be read on the disk, and its number. The rest is sealed. */
interface Contents extends DBSchema {
  documents: {
    key: number
    /**
     * `_id` is absent only while a record is being added; the key generator fills it in.
     */
    value: Sealed & { _id?: number; collection: string }
    indexes: { collection: string }
  }
  salt: { key: 'salt'; value: Uint8Array<ArrayBuffer> }
  /** Opens only with the right password. */
  proof: { key: 'proof'; value: Sealed }
}

type Database = IDBPDatabase<Contents>

interface OpenStore {
  database: Database
  key: CryptoKey
}

function openDatabase(username: string): Promise<Database> {
  // The upgrade runs when this version is new to the browser. Changed stores or indexes need a
  // higher number and an upgrade that copes with databases already there.
  return openDB<Contents>(`documents of ${username}`, 1, {
    upgrade(database) {
      database
        .createObjectStore('documents', { keyPath: '_id', autoIncrement: true })
        .createIndex('collection', 'collection')
      database.createObjectStore('salt')
      database.createObjectStore('proof')
    },
  })
}

/** Made in one transaction, so that two pages that open the store for the first time share it. */
async function saltOf(database: Database): Promise<Uint8Array<ArrayBuffer>> {
  const { store, done } = database.transaction('salt', 'readwrite')
  // Nothing but requests of this transaction may be awaited before the put: a transaction with no
  // request pending commits by itself.
  let salt = await store.get('salt')
  if (!salt) {
    salt = crypto.getRandomValues(new Uint8Array(16))
    await store.put(salt, 'salt')
  }
  // Waits for the commit, so that no key is derived from a salt that didn't reach the disk.
  await done
  return salt
}

async function checkKey(database: Database, key: CryptoKey): Promise<void> {
  const proof = await database.get('proof', 'proof')
  if (!proof) {
    await database.put('proof', await seal(key, 'proof'), 'proof')
    return
  }
  // What comes out isn't compared, because AES-GCM itself refuses a wrong key. A damaged proof
  // ends in the same message.
  await unseal(key, proof).catch(() => {
    throw new Error('The password is wrong')
  })
}

function matches({ _id, json }: StoredDocument, query: Query): boolean {
  // Strict equality: 1 doesn't match '1'. An empty query matches every document.
  return Object.entries(query).every(([field, value]) => (field === '_id' ? _id : json[field]) === value)
}

/** The document store of a browser, which has none of its own: IndexedDB, with every document sealed. */
export class BrowserDocumentStore implements DocumentStore {
  private readonly run = inOrder()
  private opened: OpenStore | undefined
  /** The last key, so that a store that opens again need not derive it again, which takes long on purpose. */
  private known: { secret: string; key: CryptoKey } | undefined

  open(_collections: CollectionDefinitions, credentials: StoreCredentials): Promise<void> {
    return this.run(async () => {
      // Comes first, so that a failed opening leaves the store closed and not open with the former
      // credentials.
      this.close()
      const database = await openDatabase(credentials.username)
      try {
        const key = await this.keyOf(credentials.password, await saltOf(database))
        await checkKey(database, key)
        this.opened = { database, key }
      } catch (error) {
        // `opened` doesn't hold this database yet, so no later close would reach it.
        database.close()
        throw error
      }
    })
  }

  closeAll(): Promise<void> {
    return this.run(async () => this.close())
  }

  collection(name: string): DocumentCollection {
    const run = <T>(task: (store: OpenStore) => Promise<T>) =>
      this.run(() => {
        // Checked when the task's turn comes, not when it is requested, so a request made right
        // after `open` finds the store open.
        if (!this.opened) throw new Error('The document store is closed')
        return task(this.opened)
      })
    const readAll = async ({ database, key }: OpenStore, limit?: number): Promise<StoredDocument[]> => {
      // Within one collection the index sorts by `_id`, hence in the order of adding. The limit
      // applies before anything is unsealed.
      const documents = await database.getAllFromIndex('documents', 'collection', name, limit)
      return Promise.all(
        documents.map(async document => ({
          _id: document._id!,
          json: (await unseal(key, document)) as StoredDocument['json'],
        })),
      )
    }
    // A document that meets several conditions is returned once; without conditions none is
    // returned.
    const find = (...conditions: Query[]) =>
      run(async store =>
        (await readAll(store)).filter(document => conditions.some(query => matches(document, query))),
      )
    const clear = () =>
      run(async ({ database }) => {
        // One transaction for all deletions: either the whole collection goes or nothing does.
        const { store, done } = database.transaction('documents', 'readwrite')
        for (const id of await store.index('collection').getAllKeys(name)) await store.delete(id)
        await done
      })

    return {
      add: record =>
        run(async ({ database, key }) => {
          await database.add('documents', { collection: name, ...(await seal(key, record)) })
        }),
      replace: documents =>
        run(async ({ database, key }) => {
          // Each put is a transaction of its own, since sealing in between would let a shared one
          // end. After a failure, the documents before it stay replaced.
          for (const { _id, json } of documents)
            await database.put('documents', { _id, collection: name, ...(await seal(key, json)) })
        }),
      remove: query =>
        run(async store => {
          for (const document of await readAll(store)) {
            if (matches(document, query)) await store.database.delete('documents', document._id)
          }
        }),
      findAll: limit => run(store => readAll(store, limit)),
      findById: async id => (await find({ _id: id }))[0],
      find: query => find(query),
      findAny: conditions => find(...conditions),
      count: async query => (await find(query)).length,
      clear,
      removeCollection: clear,
    }
  }

  private close(): void {
    this.opened?.database.close()
    this.opened = undefined
  }

  private async keyOf(password: string, salt: Uint8Array<ArrayBuffer>): Promise<CryptoKey> {
    // The salt is part of the secret, so the same password for another user's database derives a
    // new key.
    const secret = `${salt.join()} ${password}`
    if (this.known?.secret !== secret) this.known = { secret, key: await deriveKey(password, salt) }
    return this.known.key
  }
}

/**
 * One instance for all importers, so that they share the queue and the remembered key.
 */
export const browserDocumentStore = new BrowserDocumentStore()
