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

/** Nothing came back that the app can read: for these codes the engine shows its own connection message. */
export function serviceError(errorCode: 'UNRESPONSIVE_HOST' | 'UNEXPECTED_ERROR'): FailureRecord {
  return { errorMsg: 'Service Invocation error', errorCode }
}
