import type { RootScope } from '@/controllers/RootScope'
import type { FailureRecord } from '@/utils/connection/messages'

/** The request got nowhere: for this code the engine shows its own connection message. */
export function notReached(): FailureRecord {
  return { errorMsg: 'Service Invocation error', errorCode: 'UNRESPONSIVE_HOST' }
}

/** The bank may have carried the request out. Who is signed in is told to check that before trying again. */
export function noResult(root: Pick<RootScope, 'appLiterals' | 'isUserLoggedIn'>): FailureRecord {
  const { NO_RESULT, INT_SYS_ERROR } = root.appLiterals.APP.ERROR_MESSAGE
  return { errorMsg: root.isUserLoggedIn ? NO_RESULT : INT_SYS_ERROR }
}
