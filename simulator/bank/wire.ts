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
  const request = JSON.parse(decodeURIComponent(parameters)) as { adapter: string; parameters: [string] }
  const sent = JSON.parse(request.parameters[0]) as Sealed | Record<string, unknown>
  const fields =
    'cdata' in sent ? (JSON.parse(await unseal(sent as Sealed)) as Record<string, unknown>) : sent
  return { adapter: request.adapter, fields: textFields(fields), photo: photo && decodeURIComponent(photo) }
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
