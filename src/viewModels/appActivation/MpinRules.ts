import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { brokenRule, credentialRules, type CredentialRules } from '@/utils/validation/credentialRules'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'
import { OldMpins } from './OldMpins'

const mpinRules = { ...credentialRules, maxMpinHistory: maybe(0) }

/** What the bank asks of a new MPIN. */
export class MpinRules extends subject({ uses: [AppActivation, OldMpins] }) {
  /** The rules for an MPIN, as the last reply with any has brought them. */
  mpinRules: CredentialRules | undefined

  setMpinRules(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe({ mpinRules: maybe([mpinRules]) }))
    const [rules] = reply?.mpinRules ?? []
    if (!rules) return
    this.mpinRules = rules
    this.maxMpinHistoryCount = rules.maxMpinHistory
  }

  /** Tells the customer of the first rule that the new MPIN breaks. Where the bank has named none, any will do. */
  mpinRulesValidator(): boolean {
    if (!this.mpinRules) return true
    const { root } = this.context
    const { APP } = root.appLiterals
    const word = APP.REGISTRATION.TXT_AUTHENTICATION_TYPES.MPIN
    const message = brokenRule(this.userMPIN, this.mpinRules, word, APP.ERROR_MESSAGE)
    if (message) root.showErrorPopup(message)
    return !message
  }
}
