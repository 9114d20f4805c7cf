import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'
import type { DocumentCollection } from '@/utils/store/DocumentStore'
import { slowDigest } from '@/utils/store/sealing'
import { historyKey, type MpinHistoryDocument } from './documents'

/**
 * A check takes one digest for every entry, one after the other: on a cheap phone, most of a second for ten.
 * Entries don't say what they were made with, so another number forgets every history.
 */
const ITERATIONS = 100_000

/** For a configuration without a usable `mpinHistoryCap`. */
const DEFAULT_CAP = 10

/** An entry that has not this form is an MPIN in the clear, from before there were digests. */
const DIGEST = /^((?:[\da-f]{2})+):[\da-f]+$/

async function entryFor(mPin: string, salt = crypto.getRandomValues(new Uint8Array(16))): Promise<string> {
  return `${bytesToHex(salt)}:${bytesToHex(await slowDigest(mPin, salt, ITERATIONS))}`
}

export async function isAmong(mPin: string, entries: readonly string[]): Promise<boolean> {
  for (const entry of entries) {
    const salt = DIGEST.exec(entry)?.[1]
    if (entry === (salt ? await entryFor(mPin, new Uint8Array(hexToBytes(salt))) : mPin)) return true
  }
  return false
}

/** How many MPINs are kept: as many as the bank's rules say, or without them as the configuration does. */
export function historyLength(ofRules: unknown, cap: unknown): number {
  return [ofRules, cap].map(Number).find(count => Number.isInteger(count) && count > 0) ?? DEFAULT_CAP
}

/** Answers the documents that were there, with the new history; or nothing, when the MPIN is in it already. */
export async function addMpin(
  mpins: DocumentCollection,
  userId: string,
  length: number,
  mPin: string,
): Promise<MpinHistoryDocument[] | undefined> {
  const documents = (await mpins.findAll()) as MpinHistoryDocument[]
  const [first] = documents
  const history = first?.json ?? {}
  const key = historyKey(history, userId)
  const { maxHistoryCount = length, mPINs = [] } = history[key] ?? {}
  if (await isAmong(mPin, mPINs)) return undefined

  const kept = mPINs.slice(mPINs.length >= length ? 1 : 0)
  const digests = kept.map(entry => (DIGEST.test(entry) ? entry : entryFor(entry)))
  history[key] = { maxHistoryCount, mPINs: await Promise.all([...digests, entryFor(mPin)]) }
  await (first ? mpins.replace([first]) : mpins.add(history))
  return documents
}
