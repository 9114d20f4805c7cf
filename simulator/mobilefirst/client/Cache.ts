/*
 * Keeps texts by key in a `BrowserDocumentStore` and turns the store's promises into the callbacks
 * that the app passes. Each entry is one document with a key and a value, in a single collection.
 * `open` hands the password to the store, and the other methods work on that same store.
 */
import type { CacheCallbacks, EncryptedCache } from '@/mobilefirstbuild/MobileFirstClient'
import { BrowserDocumentStore } from '@/utils/store/BrowserDocumentStore'

const NAME = 'cache'

/** The encrypted cache, in a sealed document store of its own. */
export class Cache implements EncryptedCache {
  private readonly store = new BrowserDocumentStore()
  private readonly texts = this.store.collection(NAME)

  open(password: string, _create: boolean, { onSuccess, onFailure }: CacheCallbacks<void>): void {
    const credentials = { username: NAME, password, localKeyGen: false }
    // Whatever makes the opening fail, the caller is told of the same mismatch.
    this.store
      .open({ [NAME]: { searchFields: { key: 'string' } } }, credentials)
      .then(onSuccess, () => onFailure('CREDENTIALS MISMATCH'))
  }

  close(callbacks: CacheCallbacks<void>): void {
    answer(this.store.closeAll(), callbacks)
  }

  destroy(callbacks: CacheCallbacks<void>): void {
    answer(this.texts.clear(), callbacks)
  }

  write(key: string, value: string, callbacks: CacheCallbacks<void>): void {
    // Removing first keeps one document per key. If the removal fails, nothing is added and the
    // failure is reported.
    answer(
      this.texts.remove({ key }).then(() => this.texts.add({ key, value })),
      callbacks,
    )
  }

  read(key: string, callbacks: CacheCallbacks<string | null>): void {
    // A key that is not found is a success with null, not a failure.
    answer(
      this.texts.find({ key }).then(([found]) => (found ? String(found.json.value) : null)),
      callbacks,
    )
  }

  remove(key: string, callbacks: CacheCallbacks<void>): void {
    answer(this.texts.remove({ key }), callbacks)
  }
}

/**
 * Both handlers go into one `then`, so an error thrown by `onSuccess` does not call `onFailure` as
 * well.
 */
function answer<Answer>(result: Promise<Answer>, { onSuccess, onFailure }: CacheCallbacks<Answer>): void {
  result.then(onSuccess, (failure: Error) => onFailure(failure.message))
}
