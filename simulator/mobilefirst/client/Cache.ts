import type { Callbacks, EncryptedCache } from '@/mobilefirstbuild/MobileFirstClient'
import { BrowserDocumentStore } from '@/utils/store/BrowserDocumentStore'

const NAME = 'cache'

/** The encrypted cache, in a sealed document store of its own. */
export class Cache implements EncryptedCache {
  private readonly store = new BrowserDocumentStore()
  private readonly texts = this.store.collection(NAME)

  open(password: string, _create: boolean, { onSuccess, onFailure }: Callbacks<void, string>): void {
    const credentials = { username: NAME, password, localKeyGen: false }
    this.store
      .open({ [NAME]: { searchFields: { key: 'string' } } }, credentials)
      .then(onSuccess, () => onFailure('CREDENTIALS MISMATCH'))
  }

  close(callbacks: Callbacks<void, string>): void {
    answer(this.store.closeAll(), callbacks)
  }

  destroy(callbacks: Callbacks<void, string>): void {
    answer(this.texts.clear(), callbacks)
  }

  write(key: string, value: string, callbacks: Callbacks<void, string>): void {
    answer(
      this.texts.remove({ key }).then(() => this.texts.add({ key, value })),
      callbacks,
    )
  }

  read(key: string, callbacks: Callbacks<string | null, string>): void {
    answer(
      this.texts.find({ key }).then(([found]) => (found ? String(found.json.value) : null)),
      callbacks,
    )
  }

  remove(key: string, callbacks: Callbacks<void, string>): void {
    answer(this.texts.remove({ key }), callbacks)
  }
}

function answer<Answer>(result: Promise<Answer>, { onSuccess, onFailure }: Callbacks<Answer, string>): void {
  result.then(onSuccess, (failure: Error) => onFailure(failure.message))
}
