import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { rulesReply } from './password/StrengthMeter'
import { isFilled, Passwords } from './Passwords'

const demand = { forceLoginPassword: '', forceTxnPassword: '', sessKey: '', mbParam: '', ...rulesReply }

const values = () => ({ loginPwdExp: false, txnPwdExp: false })

/** Passwords that have expired. Until they are changed the bank does nothing else for the customer. */
export class ForcedChange extends subject({ values, uses: [Passwords] }) {
  /** Takes the record with which the bank has asked for new passwords. */
  forcePasswordMessagePageOnLoad(record: ResponseRecord): void {
    const { forceLoginPassword, forceTxnPassword, sessKey, mbParam, rules } = read(demand, record)
    this.loginPwdExp = forceLoginPassword === 'TRUE'
    this.txnPwdExp = forceTxnPassword === 'TRUE'
    this.loginPwdChk = this.loginPwdExp ? 'LginPwd' : ''
    this.txnPwdChk = this.txnPwdExp ? 'TxnPwd' : ''
    if (rules?.[0]) this.password.takeStrengthRules(rules[0])
    if (sessKey || mbParam) this.enterSession(sessKey, mbParam)
  }

  /** The form can't be sent yet. */
  get checkPwd(): boolean {
    return !(this.loginPwdExp || this.txnPwdExp) || this.forcePwdCheck()
  }

  /** Whether anything is missing in the fields of an expired password. */
  forcePwdCheck(): boolean {
    const isLoginReady = isFilled(
      this.oldForceLoginPassword,
      this.newForceLoginPassword,
      this.confirmForceLoginPassword,
    )
    const isTxnReady = isFilled(
      this.oldForceTxnPassword,
      this.newForceTxnPassword,
      this.confirmForceTxnPassword,
    )
    return (this.loginPwdExp && !isLoginReady) || (this.txnPwdExp && !isTxnReady)
  }

  /** The customer leaves, and signs in anew. The bank's session was good for nothing else. */
  endForcedChange(): void {
    const { root } = this.context
    this.resetPwdFields()
    root.forcePasswordModel = {}
    Object.assign(root.fields, { corvaneUserCorporateId: '', corvaneUserPassword: '' })
    root.stepupAuthentication.isErrorPage = true
  }

  /** The new passwords are sent in the session in which they were asked for. A record's token is good for one request. */
  private enterSession(sessKey: string, mbParam: string): void {
    if (sessKey === this.sessionId && mbParam === this.mparam) return
    this.sessionId = sessKey
    this.mparam = mbParam
    const { fields } = this.context.root
    if (sessKey) fields.corvaneUserSessionId = sessKey
    // It may have come beside the record, where the engine has found it.
    if (mbParam) fields.corvaneMbParam = mbParam
  }
}
