import type { ResponseRecord } from '../../src/utils/connection/messages'

/** An answer of the server itself, with the body as it is sent. */
export interface RawReply {
  status: number
  body: string
}

/** The connection is cut without an answer. */
export const DROPPED = 'dropped'

type Failure = typeof DROPPED | RawReply | ResponseRecord[]

export const raw = (status: number, body: object): RawReply => ({ status, body: JSON.stringify(body) })

/** Everything that can go wrong between the app and the bank. Records are sent in the session of the request. */
export const failures = {
  dropped: DROPPED,
  httpError: { status: 503, body: '' },
  procedureError: raw(500, { errorCode: 'PROCEDURE_ERROR' }),
  unresponsiveHost: raw(504, { errorCode: 'UNRESPONSIVE_HOST' }),
  notJson: { status: 200, body: '<html><body>Down for maintenance</body></html>' },
  noList: raw(200, { isSuccessful: 'true' }),
  noListWithError: raw(200, { isSuccessful: 'true', error: 'The service is closed.' }),
  unsuccessful: raw(200, { isSuccessful: 'false', error: 'The service is closed.' }),
  emptyList: [],
  unknownMembers: [{ unheardOf: { of: ['a', 'kind'] } }],
  businessError: [{ errorMessage: 'The service is closed until tomorrow.' }],
  genericError: [{ errorCode: '2070', genericErrorMsg: 'The service is closed until tomorrow.' }],
  codedError: [{ errorCode: 109, genericErrorMsg: '' }],
  systemError: [{ errors: [{ code: 'E1002' }] }],
  laterRecordError: [{}, { errorMessage: 'The service is closed until tomorrow.' }],
} satisfies Record<string, Failure>

export type FailureKind = keyof typeof failures
