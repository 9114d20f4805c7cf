import type { RootScope } from '@/controllers/RootScope'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { isRecord, readRecord } from '@/utils/connection/records'
import { findRefusal, type Refusal } from '@/utils/connection/refusals'

/** What a reply says. */
export type ReadReply =
  /** `mayChallenge`: it may ask for more proof of who the customer is. */
  | { kind: 'result'; reply: EngineReply; mayChallenge: boolean }
  | { kind: 'refusal'; reply: EngineReply; refusal: Refusal }
  /** `body`: a record that doesn't say what became of the request. */
  | { kind: 'unreadable'; body?: EngineReply }

const UNREADABLE: ReadReply = { kind: 'unreadable' }

/** Tells apart the forms in which the connection delivers replies. Of a canned one fewer members count. */
export function readReply(
  answer: unknown,
  { APP: texts }: RootScope['appLiterals'],
  isCanned = false,
): ReadReply {
  if (!isRecord<EngineReply>(answer)) return UNREADABLE
  const hasResult = isRecord(answer.invocationResult)
  const { response, ...result } = hasResult ? answer.invocationResult! : answer
  const isText = typeof response === 'string'
  const body = isText ? readRecord(response) : response
  const reply = isRecord<EngineReply>(body) ? body : answer

  // Only a record may do without the mark of success.
  const lacksMark = hasResult && !isRecord(response) && !result.isSuccessful
  const parts = [isCanned ? withoutUncounted(reply) : reply, result, lacksMark && { isSuccessful: false }]
  const refusal = findRefusal(parts, texts)
  if (refusal) return { kind: 'refusal', reply, refusal }
  if (!hasResult) return UNREADABLE
  // A challenge comes as its record alone, and so may a record that has the members of one, but empty.
  if (response === undefined)
    return { kind: 'result', reply: { responsesList: [result], ...reply }, mayChallenge: true }
  // The first record says what became of the request.
  const isComplete = reply.responsesList ? isRecord(reply.responsesList[0]) : !isText
  if (reply !== body) return UNREADABLE
  return isComplete ? { kind: 'result', reply, mayChallenge: isText } : { kind: 'unreadable', body: reply }
}

const withoutUncounted = (reply: EngineReply): EngineReply => ({
  ...reply,
  responsesList: reply.responsesList?.map(({ errors, errorMessage }) => ({ errors, errorMessage })),
})

export function asksForNewPassword(record: ResponseRecord): boolean {
  return record.forceLoginPassword === 'TRUE' || record.forceTxnPassword === 'TRUE'
}
