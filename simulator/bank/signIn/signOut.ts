import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { OpenCall } from '../adapter'

/** Ends the session. A customer whose session is over already gets the same answer. */
export function signOut({ bank, sessKey }: OpenCall): ResponseRecord[] {
  bank.sessions.end(sessKey)
  return [{ message: 'You have logged out.' }]
}
