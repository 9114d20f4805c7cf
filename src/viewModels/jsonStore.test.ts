/*
 * Runs JsonStore against an in-memory IndexedDB, with a root that holds nothing but the
 * configuration and the phone's credentials. setUp builds one store per call, and answerOf turns
 * each callback into a promise of its arguments, error first. Stores made within one test share
 * the same IndexedDB, so a second setUp sees what the first has written. The tests cover
 * overlapping operations, records that are kept singly, the choice of credentials, and a store
 * that does not open.
 */
import 'fake-indexeddb/auto'
import { IDBFactory } from 'fake-indexeddb'
import { reactive } from 'vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { AppConfiguration, StoreCredentials } from '@/processors/workflow'
import type { DocumentStore } from '@/utils/store/DocumentStore'
import { JsonStore } from './jsonStore'
import { answerOf } from '@tests/fixtures/store'
import type { ViewModelContext } from './ViewModel'

const configuration = {
  COR_COLLECTION: 'corCollection',
  LOCALE: 'locale',
  BANK_ID: 'bankId',
  BUILD_TYPE: 'buildType',
  JSONSTORE_CREDENTIALS: { username: 'configured', password: 'one', localKeyGen: false },
} as AppConfiguration

function setUp(phoneStore: DocumentStore | null = null, appVersionDetails = configuration) {
  // The root is reactive because JsonStore waits for COR_COLLECTION from its construction on, and
  // one test supplies the configuration only later.
  const root = reactive({ appVersionDetails, jsonUser: '', jsonpswd: '' }) as RootScope
  const Logger = { info: vi.fn() }
  const services = { Logger, MBaaS: { getJSONStore: () => phoneStore } }
  const jsonStore = new JsonStore({ root, services } as unknown as ViewModelContext)
  return { root, Logger, jsonStore }
}

beforeEach(() => {
  // A new factory drops the databases of the test before, whose records would otherwise turn up in
  // the lists expected here.
  indexedDB = new IDBFactory()
})

describe('jsonStore', () => {
  it('finishes operations that overlap', async () => {
    const { jsonStore } = setUp()
    expect(await answerOf(done => jsonStore.getAllDocs(done))).toEqual([null, []])

    // Nothing is awaited, so the operations have to take turns. The second 'ada' must find the
    // first one counted and add nothing, and the removal must come after both. It leaves 'adam' in
    // place, so a name is matched whole and not by its beginning.
    for (const id of ['ada', 'adam', 'ada', 'bo']) jsonStore.addDoc(id)
    jsonStore.removeDoc('ada')
    const [names, bank, count] = await Promise.all([
      answerOf(done => jsonStore.getAllDocs(done)),
      answerOf(done => jsonStore.addBankId('DRB', done)),
      answerOf(done => jsonStore.getCount('adam', done)),
    ])
    expect(names).toEqual([null, [{ name: 'adam' }, { name: 'bo' }]])
    expect(bank).toEqual([null, 'SUCCESS'])
    expect(count).toEqual([null, 1])
  })

  it('keeps one bank id, build type and locale, for the next run too', async () => {
    const { jsonStore } = setUp()
    jsonStore.addBankId('one', () => {})
    jsonStore.addBankId('two', () => {})
    jsonStore.setBuildType('MPIN', () => {})
    // Waiting for the last operation is enough, as the three before it have had their turn by
    // then. Each replacement clears its collection before it adds, which is why 'two' stands alone
    // below.
    await answerOf(done => jsonStore.addLocale('ar', done))

    const next = setUp().jsonStore
    expect(await answerOf(done => next.getBankid(done))).toEqual([null, [{ bankId: 'two' }]])
    expect(await answerOf(done => next.getbuildType(done))).toEqual([null, [{ buildType: 'MPIN' }]])
    expect(await answerOf(done => next.getLocale(done))).toEqual([null, [{ locale: 'ar' }]])
  })

  it.each(['before', 'after'])(
    "opens with the phone's credentials that came %s the configuration",
    async when => {
      const used: StoreCredentials[] = []
      const phoneStore = {
        // Notes the credentials of each opening; void drops the number that push returns.
        open: async (_: object, credentials: StoreCredentials) => void used.push(credentials),
        collection: () => ({ findAll: async () => [] }),
        closeAll: async () => {},
      } as unknown as DocumentStore
      // Without COR_COLLECTION the read below stays pending, which leaves time to set credentials
      // and configuration in either order.
      const { root, jsonStore } = setUp(phoneStore, {} as AppConfiguration)
      const takeNative = () => Object.assign(root, { jsonUser: 'native', jsonpswd: 'a:b' })
      const answer = answerOf(done => jsonStore.getAllDocs(done))
      if (when === 'before') takeNative()
      root.appVersionDetails = configuration
      // This still runs before the waiting read goes on, and the options are worked out only after
      // that wait. So the native name and password win here too, while localKeyGen comes from the
      // configuration.
      if (when === 'after') takeNative()
      await answer
      expect(used).toEqual([{ username: 'native', password: 'a:b', localKeyGen: false }])
    },
  )

  it('says when the store does not open, and goes on with the next operation', async () => {
    // Creates the store under the password 'one', so that 'no' fails to open it afterwards.
    await answerOf(done => setUp().jsonStore.addBankId('DRB', done))
    const wrong = {
      ...configuration,
      JSONSTORE_CREDENTIALS: { username: 'configured', password: 'no', localKeyGen: false },
    }
    const { jsonStore, Logger } = setUp(null, wrong)
    jsonStore.addDoc('ada')
    expect(await answerOf(done => jsonStore.getAllDocs(done))).toEqual([
      'Failed to connect to JSON Store',
      null,
    ])
    // addDoc takes no callback, so its failure shows only in the log: first why the store stayed
    // shut, then its own message. getAllDocs tells its caller instead.
    const [reason, outcome] = Logger.info.mock.calls.flat() as string[]
    expect(reason).toContain('password is wrong')
    expect(outcome).toBe('failed added json data...')
    // With the right password the earlier record is still there: the failed openings have not
    // harmed it.
    expect((await answerOf(done => setUp().jsonStore.getBankid(done)))[1]).toEqual([{ bankId: 'DRB' }])
  })
})
