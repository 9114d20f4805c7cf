import type { Uses } from '@/controllers/Services'
import type { StoreCredentials } from '@/processors/workflow'
import { importAnew } from '../documents/importAnew'
import type { DocumentCollection, DocumentStore, SearchFields } from './DocumentStore'
import { inOrder } from './inOrder'

type StoreServices = Uses<'MBaaS' | 'Logger'>

/** What opens the store where neither the phone nor the app's configuration has credentials of its own. */
export const DEFAULT_CREDENTIALS: StoreCredentials = {
  username: import.meta.env.VITE_STORE_USERNAME,
  password: import.meta.env.VITE_STORE_PASSWORD,
  localKeyGen: false,
}

export interface CollectionAccess {
  name: string
  searchFields: SearchFields
  credentials: StoreCredentials
}

export class StoreNotOpened extends Error {}

const run = inOrder()

async function close({ Logger }: StoreServices, store: DocumentStore | null): Promise<void> {
  await store?.closeAll().catch(() => Logger.info('failed close connection call...'))
}

/**
 * One whole operation on the document store: opens it, works in one collection and closes it again. The next one
 * waits for that, so that none finds the store closed by another.
 */
export function withCollection<T>(
  services: StoreServices,
  { name, searchFields, credentials }: CollectionAccess,
  work: (collection: DocumentCollection) => Promise<T>,
): Promise<T> {
  return run(async () => {
    let store = services.MBaaS.getJSONStore()
    try {
      // A browser has no store of its own. The code of ours loads with its first use.
      store ??= (await importAnew(() => import('./BrowserDocumentStore'))).browserDocumentStore
      await store.open({ [name]: { searchFields } }, credentials)
    } catch (cause) {
      services.Logger.info(
        `The document store can't be opened: ${cause instanceof Error ? cause.message : ''}`,
      )
      throw new StoreNotOpened()
    }
    try {
      return await work(store.collection(name))
    } finally {
      await close(services, store)
    }
  })
}

/** Closes what others left open, after the operations that are under way. */
export function closeStore(services: StoreServices): Promise<void> {
  return run(() => close(services, services.MBaaS.getJSONStore()))
}
