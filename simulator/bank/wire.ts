import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { unseal, type Sealed } from '../seal'
import type { Fields } from './adapter'
import { newToken, type Session } from './Sessions'

export interface BankRequest {
  adapter: string
  fields: Fields
  photo?: string
}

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
function parse<T>(text: string): T {
  try {
    return JSON.parse(text) as T
  } catch {
    throw new Error('The form holds something that is no JSON')
  }
}

function textFields(fields: object): Fields {
  return Object.fromEntries(
    Object.entries(fields)
      .filter(([, value]) => value !== null)
      .map(([name, value]) => [name, typeof value === 'string' ? value : JSON.stringify(value)]),
  )
}

/** The reply as it is sent. Its first record carries the session on. */
export function writeReply(records: ResponseRecord[], session: Session | undefined): ServerReply {
  if (!session || !records.length) return { isSuccessful: 'true', responsesList: records }
  const mbParam = newToken(session)
  const [first, ...others] = records
  return {
    isSuccessful: 'true',
    mbParam,
    responsesList: [{ ...first, sessKey: session.sessKey, mbParam }, ...others],
  }
}
