import type { RootScope } from '@/controllers/RootScope'
import type { FailureRecord } from '@/utils/connection/messages'

export type JsonRecord = Record<string, unknown>

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** The record that a JSON text holds, or nothing when it holds none. */
export function readRecord(text: string): JsonRecord | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return isRecord(value) ? value : undefined
  } catch {
    return undefined
  }
}

/** The request got nowhere: for this code the engine shows its own connection message. */
export function notReached(): FailureRecord {
  return { errorMsg: 'Service Invocation error', errorCode: 'UNRESPONSIVE_HOST' }
}

/** The bank may have carried the request out. Who is signed in is told to check that before trying again. */
export function noResult(root: Pick<RootScope, 'appLiterals' | 'isUserLoggedIn'>): FailureRecord {
  const { NO_RESULT, INT_SYS_ERROR } = root.appLiterals.APP.ERROR_MESSAGE
  return { errorMsg: root.isUserLoggedIn ? NO_RESULT : INT_SYS_ERROR }
}
