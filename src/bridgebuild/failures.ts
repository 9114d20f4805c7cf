import type { RootScope } from '@/controllers/RootScope'
import type { FailureRecord } from '@/utils/connection/messages'

/** The request got nowhere: for this code the engine shows its own connection message. */
export function notReached(): FailureRecord {
  return { errorMsg: 'Service Invocation error', errorCode: 'UNRESPONSIVE_HOST' }
}

/** The bank may have carried the request out: the engine knows whether there was anything to do. */
export function noResult(root: Pick<RootScope, 'appLiterals'>): FailureRecord {
  return { errorMsg: root.appLiterals.APP.ERROR_MESSAGE.NO_RESULT }
}
