/*
 * Keeps one server address in the phone's document store and a copy of it in memory. `set` writes
 * the store first and then the copy, `read` fills the copy from the store, and both report through
 * call-backs. Their promises resolve even when the store fails, so a caller learns of that from
 * `onFailure`.
 */
import type { Uses } from '@/controllers/Services'
import type { DocumentCollection } from '@/utils/store/DocumentStore'
import { DEFAULT_CREDENTIALS, StoreNotOpened, withCollection } from '@/utils/store/withCollection'

const COLLECTION = { name: 'devServerUrl', searchFields: {}, credentials: DEFAULT_CREDENTIALS }

/** The server that a developer's phone calls in place of the bank's. It is kept in the phone's document store. */
export class DeveloperAddress {
  /**
   * Changes only after a successful write or read, so a failed one leaves the earlier address in
   * use.
   */
  current = ''
  private readonly services: Uses<'Logger' | 'MBaaS'>

  constructor(services: Uses<'Logger' | 'MBaaS'>) {
    this.services = services
  }

  async set(
    address: string,
    onSuccess: (...answer: unknown[]) => void,
    onFailure: () => void,
  ): Promise<void> {
    try {
      await this.inStore(async collection => {
        // Clearing first leaves a single document, and `read` takes just the first that it finds.
        await collection.clear()
        await collection.add({ devServerUrl: address }, { markDirty: true })
      })
    } catch {
      this.services.Logger.info('failed added json data...')
      onFailure()
      return
    }
    // Outside the `try`, so that an error thrown by `onSuccess` isn't taken for a failed write.
    this.current = address
    onSuccess(null, 'SUCCESS')
  }

  /** Where no address is stored, neither call-back runs. */
  async read(onSuccess?: (address: string) => void, onFailure?: () => void): Promise<void> {
    try {
      const [stored] = await this.inStore(collection => collection.findAll(10))
      if (!stored) return
      this.current = String(stored.json.devServerUrl)
    } catch (failure) {
      // A store that didn't open is shown to the user, and other failures are only logged.
      // `onFailure` runs after either.
      if (failure instanceof StoreNotOpened) window.alert('Failed to retrive')
      else this.services.Logger.info('failed getdata json data...')
      onFailure?.()
      return
    }
    onSuccess?.(this.current)
  }

  private inStore<T>(work: (collection: DocumentCollection) => Promise<T>): Promise<T> {
    return withCollection(this.services, COLLECTION, work)
  }
}
