import { afterAll, vi } from 'vitest'
import { setOwnClock } from './clock'

setOwnClock()

// The next file of tests can run in the same process.
afterAll(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  globalThis.document?.body.replaceChildren()
  globalThis.localStorage?.clear()
})
