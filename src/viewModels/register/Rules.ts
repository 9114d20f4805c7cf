import type { Read } from '@/utils/connection/blanks'
import type { CredentialRules } from '@/utils/validation/credentialRules'
import { later, subject } from '../subjects'
import { RuleChecks } from './RuleChecks'

/** A PIN for banking by USSD: whether there must be one, and how long it is. */
export const ussdRules = { pinRequired: '', pinLength: 0 }

const values = () => ({
  smsRules: later<CredentialRules>(),
  ussdRules: later<Read<typeof ussdRules>>(),
  loginPasswordRules: later<CredentialRules>(),
  transactionPasswordRules: later<CredentialRules>(),
})

/** What the bank asks of the new passwords. */
export class Rules extends subject({ values }) {
  common = new RuleChecks(this.context)
}
