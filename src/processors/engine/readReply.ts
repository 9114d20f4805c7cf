import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { isRecord, readRecord } from '@/utils/connection/records'

/** What a reply says. */
export type ReadReply =
  /** `mayChallenge`: it may ask for more proof of who the customer is. */
  | { kind: 'result'; reply: EngineReply; mayChallenge: boolean }
  /** Without a message the app's own words are shown. */
  | { kind: 'error'; reply: EngineReply; message?: string }
  | { kind: 'newPassword'; record: ResponseRecord }
  | { kind: 'unreadable' }

const UNREADABLE: ReadReply = { kind: 'unreadable' }

/** Tells apart the forms in which the connection delivers replies. Of a canned one fewer members count. */
export function readReply(answer: unknown, isCanned = false): ReadReply {
  if (!isRecord<EngineReply>(answer)) return UNREADABLE
  const { invocationResult: result, errorMsg } = answer
  if (!isRecord(result)) {
    return typeof errorMsg === 'string' ? { kind: 'error', reply: answer, message: errorMsg } : UNREADABLE
  }
  const { response } = result
  if (typeof response === 'string') return readText(response, Boolean(result.isSuccessful), isCanned)
  if (response !== undefined) {
    return isRecord<EngineReply>(response) && response.responsesList?.length !== 0
      ? { kind: 'result', reply: response, mayChallenge: false }
      : UNREADABLE
  }
  return result.isSuccessful
    ? { kind: 'result', reply: answer, mayChallenge: true }
    : { kind: 'error', reply: answer, message: result.errorMessage }
}

/** A reply as text is one that the connection found an error in, or has not looked through. */
function readText(text: string, isSuccessful: boolean, isCanned: boolean): ReadReply {
  const reply = readRecord(text) as EngineReply | undefined
  if (!reply) return UNREADABLE
  const records = Array.isArray(reply.responsesList)
    ? reply.responsesList.filter(item => isRecord<ResponseRecord>(item))
    : []
  for (const record of records) {
    const message = record.errorMessage || (!isCanned && record.genericErrorMsg)
    if (record.errors) return { kind: 'error', reply }
    if (message && !isCanned && asksForNewPassword(record)) return { kind: 'newPassword', record }
    if (message) return { kind: 'error', reply, message }
  }
  // The connection has found words for a record that only gives an error code.
  if (typeof reply.errorMsg === 'string') return { kind: 'error', reply, message: reply.errorMsg }
  if (!isSuccessful) return { kind: 'error', reply }
  return records.length ? { kind: 'result', reply, mayChallenge: true } : UNREADABLE
}

export function asksForNewPassword(record: ResponseRecord): boolean {
  return record.forceLoginPassword === 'TRUE' || record.forceTxnPassword === 'TRUE'
}
