import { inTime } from '@/utils/connection/inTime'
import type { DeviceFacts } from './bridge'

/** The phone's facts: none before it is ready, and none in a browser that plays no phone. */
export function deviceFacts(): DeviceFacts | undefined {
  return window.device?.platform ? window.device : undefined
}

/** A phone's plug-ins can't be used yet. */
export function deviceIsStarting(): boolean {
  return Boolean(window.cordova) && !deviceFacts()
}

/** Runs the action when the phone's plug-ins can be used, at once if they can already. In a browser it never runs. */
export function whenDeviceReady(action: () => void): void {
  if (deviceFacts()) action()
  else document.addEventListener('deviceready', action, { once: true })
}

const START_LIMIT = 5000

/** Settles when it is known whether the app runs on a phone: at once in a browser. */
export async function deviceStarted(): Promise<void> {
  if (!window.cordova) return
  // A phone that does not get ready is treated as a browser.
  await inTime(new Promise<void>(whenDeviceReady), START_LIMIT).catch(() => undefined)
}
