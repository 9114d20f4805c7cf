import type { Uses } from '@/controllers/Services'
import type { DocumentCollection } from '@/utils/store/DocumentStore'

const COLLECTION = 'devServerUrl'

const CREDENTIALS = {
  username: import.meta.env.VITE_STORE_USERNAME,
  password: import.meta.env.VITE_STORE_PASSWORD,
  localKeyGen: false,
}

/** The server that a developer's phone calls in place of the bank's. It is kept in the phone's document store. */
export class DeveloperAddress {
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
      const collection = await this.open()
      await collection.clear()
      await collection.add({ devServerUrl: address }, { markDirty: true })
    } catch {
      this.services.Logger.info('failed added json data...')
      onFailure()
      return
    }
    this.current = address
    onSuccess(null, 'SUCCESS')
  }

  /** Where no address is stored, neither is called. */
  async read(onSuccess?: (address: string) => void, onFailure?: () => void): Promise<void> {
    let collection: DocumentCollection
    try {
      collection = await this.open()
    } catch {
      window.alert('Failed to retrive')
      onFailure?.()
      return
    }
    try {
      const [stored] = await collection.findAll(10)
      if (!stored) return
      this.current = String(stored.json.devServerUrl)
    } catch {
      this.services.Logger.info('failed getdata json data...')
      onFailure?.()
      return
    }
    onSuccess?.(this.current)
  }

  private async open(): Promise<DocumentCollection> {
    const store = this.services.MBaaS.getJSONStore()
    if (!store) throw new Error('The phone has no document store')
    await store.open({ [COLLECTION]: { searchFields: {} } }, CREDENTIALS)
    return store.collection(COLLECTION)
  }
}
