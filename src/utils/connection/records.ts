import type { EngineReply, ResponseRecord } from './messages'

export type JsonRecord = Record<string, unknown>

export function isRecord<T extends object = JsonRecord>(value: unknown): value is T {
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

const saysNothing = (value: unknown) =>
  value === undefined || value === '' || (Array.isArray(value) && !value.length)

/** What the bank tells in several records, as one. The first that says something of a member counts. */
export function asOne(records: readonly unknown[] = []): ResponseRecord {
  const told: ResponseRecord = {}
  for (const [name, value] of records.filter(isRecord).flatMap(Object.entries<unknown>)) {
    if (value !== null && value !== undefined && saysNothing(told[name])) told[name] = value
  }
  return told
}

/** Pages and documents read a reply's members from `invocationResult`: a reply without one stands there itself. */
export function openResult(reply: EngineReply): EngineReply {
  if (!reply.invocationResult) {
    // Not enumerable: a reply that held itself could not be written as JSON.
    Object.defineProperty(reply, 'invocationResult', { value: reply, writable: true, configurable: true })
  }
  return reply.invocationResult as EngineReply
}

/** Whether a record tells of an error. The customer has been told already: pages leave such a record alone. */
export const tellsOfError = (record: ResponseRecord | undefined): boolean =>
  Boolean(record?.errorMessage || record?.genericErrorMsg)

/** Whether a record asks for more proof of who the customer is. Clean ones may carry these members empty. */
export const asksForProof = ({ action, actionDetails }: ResponseRecord): boolean =>
  Boolean(action ?? (Array.isArray(actionDetails) && actionDetails.length > 0))

/**
 * The proof with which the bank wants a request to be confirmed. Any of its records may name it, and the others may carry
 * an empty text.
 */
export function proofIn(records: ResponseRecord | ResponseRecord[] | undefined): string {
  const named = [records ?? []].flat().flatMap(record => [record?.auth, record?.authentication])
  return String(named.find(Boolean) ?? '')
}

/** The same, but nothing when no record speaks of a proof. An empty text says that none is needed. */
export const toldProof = (records: ResponseRecord[] = []): string | undefined =>
  records.some(record => isRecord(record) && ('auth' in record || 'authentication' in record))
    ? proofIn(records)
    : undefined

/** Whether a record holds a list. One with a single row may come as that row. */
const hasList = (record: ResponseRecord) =>
  Object.values({ ...record, errors: undefined }).some(value => Array.isArray(value) || isRecord(value))

/** Whether the bank has said why it can't give this part of a reply. */
export const hasFailed = (record: ResponseRecord | undefined): boolean =>
  Boolean(record?.errors) || tellsOfError(record)

/**
 * A reply of several lists: some have come, and the bank has said why others haven't. Where the page shows something else
 * beside them, the reply must have the `member` that tells of it, or one of several.
 */
export function comesInPart({ responsesList }: EngineReply, member?: string | string[]): boolean {
  const records = Array.isArray(responsesList) ? responsesList.filter(record => isRecord(record)) : []
  const hasMember = (record: ResponseRecord) => [member ?? []].flat().some(name => name in record)
  const others = records.filter(record => !(member === undefined ? hasList(record) : hasMember(record)))
  return others.length < records.length && others.some(hasFailed)
}
