import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { OpenCall } from '../adapter'

/** Also answers a customer whose session is over already. */
export function signOut({ bank, sessKey }: OpenCall): ResponseRecord[] {
  bank.sessions.end(sessKey)
  return [{ message: 'You have logged out.' }]
}
