import type { RootScope } from '@/controllers/RootScope'
import type { EventEntry } from '../workflow'

type AuthorisationFlags = Pick<
  RootScope,
  'isAuthorizationFlow' | 'isSecondaryAuthModeVal' | 'secondaryAuthModeVal'
>

const PRIMARY = 'StepupAuthenticate.primaryAuthModeVal'
const SECONDARY = 'StepupAuthenticate.RSAorOTP'
/** The second proofs that are typed into one field. */
const TYPED = ['SMS_OTP', 'RSA_SECURE_ID']

/**
 * What an event does this time. On a page that asks for the customer's authorisation, an event that is checked also
 * checks and sends that. The entry stays as the document has it. `hasProof`: the event has waited with one, and the
 * dialog in which it was typed may have closed since.
 */
export function planEvent(entry: EventEntry, flags: AuthorisationFlags, hasProof = false): EventEntry {
  const { isAuthorizationFlow: isAsked } = flags
  if (entry.validation !== 'true' || !(isAsked || hasProof)) return entry
  const needsSecondary = flags.isSecondaryAuthModeVal && TYPED.includes(flags.secondaryAuthModeVal)
  const checked = [PRIMARY, ...(needsSecondary ? [SECONDARY] : [])]
  return {
    ...entry,
    validationParams: [...(entry.validationParams ?? []), ...(isAsked ? checked : [])],
    parameters: { ...entry.parameters, Mode: PRIMARY },
    sensitiveFields: [...(entry.sensitiveFields ?? []), PRIMARY],
  }
}
