import { createDecipheriv } from 'node:crypto'
import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { unseal, type Sealed } from '../seal'
import type { Fields } from './adapter'
import { newToken, type Session } from './Sessions'

/** What the app adds to every request. It says nothing of what the customer wants. */
export const ENVELOPE = [
  'mbparam',
  'USER_REQUEST_ID',
  'BANK_ID',
  'BUILD_TYPE',
  'BUILDTYPE',
  'MBLocale',
  'secureSHA',
  'machineFingerPrint',
  'IPADDRESS',
  'deviceID',
  'APP_VERSION',
]

export interface BankRequest {
  adapter: string
  fields: Fields
  photo?: string
}

/** The form in which the app posts a request. */
export const formOf = (request: object) => `parameters=${encodeURIComponent(JSON.stringify(request))}`

/** Reads the form that the app posts. Only phones seal the request's fields. */
export async function readRequest(form: string): Promise<BankRequest> {
  const [, parameters, photo] = /^parameters=([^&]*)(?:&data=(.*))?$/s.exec(form) ?? []
  if (!parameters) throw new Error('The form has no field "parameters"')
  const request = parse<{ adapter: string; parameters: [string] }>(decodeURIComponent(parameters))
  const sent = parse<Sealed | Record<string, unknown>>(request.parameters[0])
  const fields = 'cdata' in sent ? parse<object>(await unseal(sent as Sealed)) : sent
  return { adapter: request.adapter, fields: textFields(fields), photo: photo && decodeURIComponent(photo) }
}

/** The parser's own message quotes the text, which may be a password. */
export function parse<T>(text: string): T {
  try {
    return JSON.parse(text) as T
  } catch {
    throw new Error('The form holds something that is no JSON')
  }
}

/** Marker, salt, initialisation vector, cipher text and key. */
const ENCRYPTED_FIELD = /^[\da-f]{40}:[\da-f]{32}:([\da-f]{32}):([\w+/=]+):([\da-f]{64})$/

/** The MobileFirst build encrypts secrets one by one. */
function decrypted(text: string): string {
  const [, vector, cipherText, key] = ENCRYPTED_FIELD.exec(text) ?? []
  if (!vector || !cipherText || !key) return text
  const cipher = createDecipheriv('aes-256-cbc', Buffer.from(key, 'hex'), Buffer.from(vector, 'hex'))
  return cipher.update(cipherText, 'base64', 'utf8') + cipher.final('utf8')
}

export function textFields(fields: object): Fields {
  return Object.fromEntries(
    Object.entries(fields)
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([name, value]) => [name, typeof value === 'string' ? decrypted(value) : JSON.stringify(value)]),
  )
}

/** What is `true` in a record. Documents choose the next page by it, and can't look into the list of records. */
const marksOf = (record: ResponseRecord = {}) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value === true))

/**
 * The reply as it is sent. Its first record carries the session on. The rows of a plain table are no records: they come
 * as a result of their own.
 */
export function writeReply(records: ResponseRecord[], session: Session | undefined): ServerReply {
  const [first, ...others] = records
  if (first && 'resultSet' in first) {
    const mbParam = session && newToken(session)
    return { isSuccessful: 'true', invocationResult: { isSuccessful: true, mbParam, ...first } }
  }
  const reply = { ...marksOf(first), isSuccessful: 'true', responsesList: records }
  if (!session || !first) return reply
  const mbParam = newToken(session)
  // Not every bank repeats it in the record. Of a challenge the app's connections deliver only that.
  const again = !first.action && { mbParam }
  return {
    ...reply,
    mbParam,
    responsesList: [{ ...first, sessKey: session.sessKey, ...again }, ...others],
  }
}
