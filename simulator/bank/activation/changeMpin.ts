import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call } from '../adapter'
import { vouches } from '../identity/devices'
import { MPIN_RULES, STRENGTH } from '../identity/rules'

/** The bank never learns an MPIN: the phone checks the old one, and keeps the new one. */
export const askForMpin = ({ session }: Call): ResponseRecord[] => [
  { CorpId: session.user.userId, mpinRules: [MPIN_RULES], rules: [STRENGTH] },
]

export function changeMpin({ session, fields }: Call): ResponseRecord[] {
  const needsConfirming = fields.isDone === 'FALSE'
  if (needsConfirming && !vouches(session.user, fields)) {
    throw new Refusal('Your MPIN could not be changed. Please try again.')
  }
  return [{ message: 'Your MPIN is changed. Use the new one when you log in next.' }]
}
