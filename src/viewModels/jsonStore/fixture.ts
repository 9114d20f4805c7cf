import 'fake-indexeddb/auto'
import { IDBFactory } from 'fake-indexeddb'
import { vi } from 'vitest'
import { startedContext } from '@/navigation/fixture'
import { BrowserDocumentStore } from '@/utils/store/BrowserDocumentStore'
import type { DocumentCollection } from '@/utils/store/DocumentStore'
import { withCollection } from '@/utils/store/withCollection'
// Loaded here, so that compiling them does not count against the first test's time.
import './inbox'
import './mpinHistory'

/** The operation's answer, as its callback gets it. */
export const answerOf = (ask: (callback: (...answer: unknown[]) => void) => void) =>
  new Promise<unknown[]>(resolve => ask((...answer) => resolve(answer)))

/** The app on a phone with an empty document store, and a look into one of its collections. */
export async function onPhoneWith(name: string) {
  indexedDB = new IDBFactory()
  const context = await startedContext()
  const { root, services } = context
  const store = new BrowserDocumentStore()
  vi.spyOn(services.MBaaS, 'getJSONStore').mockReturnValue(store)
  /** Takes its turn after the operations that are under way. */
  const inCollection = async <T>(work: (collection: DocumentCollection) => Promise<T>) => {
    await answerOf(done => root.jsonStore.getAllDocs(done))
    return withCollection(services, { name, searchFields: {}, credentials: root.jsonStore.options }, work)
  }
  const stored = async () => (await inCollection(collection => collection.findAll())).map(({ json }) => json)
  return { ...context, store, inCollection, stored }
}
