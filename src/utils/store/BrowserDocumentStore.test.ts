/*
 * Exercises the browser store against an in-memory IndexedDB, through its own methods and once
 * from below, by reading the raw databases. Each test starts with an empty factory, so salt, proof
 * and documents don't leak from one to the next. Within a test, a second store for the same
 * username meets what the first one left on the disk.
 */
import 'fake-indexeddb/auto'
import { IDBFactory } from 'fake-indexeddb'
import { beforeEach, afterEach, describe, expect, it, vi } from 'vitest'
import { BrowserDocumentStore } from './BrowserDocumentStore'

const credentials = { username: 'ada', password: 'long secret', localKeyGen: false }
const definitions = { notes: { searchFields: {} } }

/**
 * Makes a new store on each call, so no key is remembered and the password is derived and checked
 * against the disk again.
 */
async function open(changes = {}) {
  const store = new BrowserDocumentStore()
  await store.open(definitions, { ...credentials, ...changes })
  return store
}

/** Everything that lies on the disk, as text. */
async function onDisk(): Promise<string> {
  const names = (await indexedDB.databases()).map(({ name }) => name!)
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => reject(request.error)
    })
  let text = ''
  for (const name of names) {
    const database = await answer(indexedDB.open(name))
    for (const store of database.objectStoreNames) {
      const values = (await answer(database.transaction(store).objectStore(store).getAll())) as unknown[]
      // Plain JSON would write a buffer as {} and a typed array as numbers, and readable text
      // inside would go unnoticed. With latin1 each byte becomes one character, so ASCII words can
      // be found.
      text += JSON.stringify(values, (_, value: unknown) =>
        value instanceof ArrayBuffer || ArrayBuffer.isView(value)
          ? Buffer.from(value instanceof ArrayBuffer ? value : value.buffer).toString('latin1')
          : value,
      )
    }
    database.close()
  }
  return text
}

beforeEach(() => {
  indexedDB = new IDBFactory()
})
afterEach(() => void vi.unstubAllGlobals())

describe('BrowserDocumentStore', () => {
  it('finds, replaces and removes documents of one collection', async () => {
    const store = await open()
    const notes = store.collection('notes')
    // Not awaited: requests are carried out in the order in which they are made.
    for (const [name, type] of [
      ['a', 0],
      ['ab', 1],
      ['b', 1],
    ] as const)
      void notes.add({ name, type })
    // Lies in the same object store as the notes and also has the name 'a'. It must neither be
    // counted among them nor go when they are cleared.
    void store.collection('others').add({ name: 'a' })

    const [first, second] = await notes.findAll(2)
    expect([first?.json.name, second?.json.name]).toEqual(['a', 'ab'])
    // Fields are compared whole: 'ab' doesn't count as a match for 'a'.
    expect(await notes.count({ name: 'a' })).toBe(1)
    expect((await notes.findAny([{ name: 'a' }, { name: 'b' }])).map(({ json }) => json.name)).toEqual([
      'a',
      'b',
    ])

    await notes.replace([{ ...second!, json: { name: 'changed' } }])
    expect((await notes.findById(second!._id))?.json).toEqual({ name: 'changed' })
    await notes.remove({ name: 'a' })
    // The name 'ab' went with the replaced json, but the number stayed, so the document is still
    // found by it.
    await notes.remove({ _id: second!._id })
    expect((await notes.findAll()).map(({ json }) => json.name)).toEqual(['b'])
    await notes.clear()
    expect(await notes.findAll()).toEqual([])
    expect(await store.collection('others').count({})).toBe(1)
  })

  it('keeps documents for the right password only, and nothing readable', async () => {
    const store = await open()
    await store.collection('notes').add({ name: 'ada.lovelace' })
    await store.closeAll()
    await expect(store.collection('notes').findAll()).rejects.toThrow('closed')

    // The same username leads to the same database and salt, but another password gives another
    // key, which can't unseal the proof.
    await expect(open({ password: 'guess' })).rejects.toThrow('wrong')
    const again = await open()
    expect((await again.collection('notes').findAll())[0]?.json).toEqual({ name: 'ada.lovelace' })

    const text = await onDisk()
    // The collection's name is stored readable. Finding it shows that the dump has content,
    // without which the checks for absent secrets would prove nothing.
    expect(text).toContain('notes')
    for (const secret of ['lovelace', 'long secret', '"name"']) expect(text).not.toContain(secret)
  })

  it('stores nothing where the browser offers no ciphers', async () => {
    // Leaves out `subtle`, as a browser does on an insecure page. The salt can still be drawn, so
    // opening gets as far as deriving the key and fails there.
    vi.stubGlobal('crypto', { getRandomValues: crypto.getRandomValues.bind(crypto) })
    await expect(open()).rejects.toThrow('https')
  })
})
