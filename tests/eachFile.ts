import { afterAll, vi } from 'vitest'
import { setOwnClock } from './clock'

setOwnClock()

// The next file of tests can run in the same process, and finds nothing of this one.
const globals = new Set(Object.getOwnPropertyNames(globalThis))
/** What libraries have set once, when they were read. */
const STAYS = /^(IDB|indexedDB|__)/

afterAll(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  for (const name of Object.getOwnPropertyNames(globalThis))
    if (!globals.has(name) && !STAYS.test(name)) Reflect.deleteProperty(globalThis, name)
  globalThis.document?.body.replaceChildren()
  globalThis.localStorage?.clear()
})
