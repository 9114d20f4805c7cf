import { whenDeviceReady } from '@/plugins/device'
import { inTime, limitAfterSending } from '@/utils/connection/inTime'
import { isRecord } from '@/utils/connection/records'
import { notReached } from './failures'
import type { postPlainly } from './MiddlewareTransport'

/** Asks the phone to trust only the bank's certificate, and gives what posts through it. A phone that refuses sends nothing. */
export function pinnedPost(): typeof postPlainly {
  let isRefused = false
  const refuse = () => void (isRefused = true)
  whenDeviceReady(() => window.qtbHTTPS.enableSSLPinning(true, () => undefined, refuse))
  return async (address, form, headers) => {
    if (isRefused) throw notReached()
    const answer = new Promise<string>((resolve, reject) => {
      const fail = (failure: unknown) =>
        reject(isRecord(failure) && !(failure instanceof Error) ? failure : notReached())
      window.qtbHTTPS.post(address, form, headers, ({ data }) => resolve(data), fail)
    })
    return inTime(answer, limitAfterSending(form), notReached())
  }
}
