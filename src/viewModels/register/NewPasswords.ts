import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { filled } from '@/utils/format/filled'
import { credentialRules } from '@/utils/validation/credentialRules'
import { subject } from '../subjects'
import { Enquiry } from './Enquiry'
import { Journey } from './Journey'
import { Rules } from './Rules'

/** By which the phone can be bound to the customer. */
const licence = { userId: '', clientId: '', seed: '', custId: '' }

const rulesReply = {
  setTxnPwd: maybe(false),
  loginPasswordRules: maybe([credentialRules]),
  transactionPasswordRules: maybe([credentialRules]),
}

const PAIRS = {
  Login: ['loginNewPwd', 'confirmLoginPwd'],
  Transaction: ['TxnNewPwd', 'ConfrmTxnNewPwd'],
} as const

const values = () => ({
  licenseDetails: read(licence, {}),
  /** The bank has said what the passwords must be like. It does so once. */
  validationRulesUpdatedForLogin: false,
  /** The bank asks for a transaction password as well. */
  setTxnPassword: false,
  /** The event that sends the passwords. Empty while there are no rules for them. */
  setEventForPasswordSet: '',
})

/** The login password of somebody who registers, and the transaction password where the bank asks for one. */
export class NewPasswords extends subject({ values, uses: [Rules, Journey, Enquiry] }) {
  /** For the page that asks for the new passwords. */
  beginPasswords(records?: ResponseRecord[]): void {
    const { root } = this.context
    this.EnquiryFlow()
    root.resetPageError()
    root.myProfile.resetPwdFields()
    this.responseCardAuth(records)
    this.clearLoginPasswordData()
    this.clearTransactionPasswordData()
    root.myProfile.password.initPasswordStrengthRules(records)
    if (!this.validationRulesUpdatedForLogin) this.setLoginAndTxnPwdRules(records)
  }

  responseCardAuth(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe({ License: maybe([licence]) }))
    if (!reply) return
    this.pwdModel = { ...this.pwdModel, ...reply }
    this.licenseDetails = reply.License?.[0] ?? read(licence, {})
  }

  setLoginAndTxnPwdRules(records?: ResponseRecord[]): void {
    const { setTxnPwd, loginPasswordRules, transactionPasswordRules } = firstOf(records, rulesReply)
    const [login] = loginPasswordRules ?? []
    const [transaction] = transactionPasswordRules ?? []
    if (!login || setTxnPwd === undefined || (setTxnPwd && !transaction)) return
    this.loginPasswordRules = login
    if (setTxnPwd) this.transactionPasswordRules = transaction
    this.setTxnPassword = setTxnPwd
    this.validationRulesUpdatedForLogin = true
    this.setEventForPasswordSetPage()
  }

  setEventForPasswordSetPage(): void {
    const [login, both] =
      this.context.root.buildKind() === 'MPIN'
        ? ['onSetLoginPwdMPINFlow', 'onSetLoginAndTxnPwdMPINFlow']
        : ['onSetLoginPwdClick', 'onSetLoginAndTxnPwdClick']
    this.setEventForPasswordSet = this.setTxnPassword ? both : login
  }

  /** Tells the customer of the first fault. What is empty is left to the event's own validation. */
  checkLoginAndTxnPwdValidation(): boolean {
    const kinds = this.setTxnPassword ? (['Login', 'Transaction'] as const) : (['Login'] as const)
    const typed = (kind: keyof typeof PAIRS) => PAIRS[kind].map(name => this.pwdModel[name])
    if (kinds.flatMap(typed).includes('')) return true

    const { root } = this.context
    const { REGISTRATION, ERROR_MESSAGE } = root.appLiterals.APP
    const words = REGISTRATION.TXT_AUTHENTICATION_TYPES
    const pairs = {
      Login: words.LOGIN_PASSWORD_CONFIRM_LOGIN_PASSWORD,
      Transaction: words.TRANSACTION_PASSWORD_CONFIRM_TRANSACTION_PASSWORD,
    }
    const differing = kinds.find(kind => new Set(typed(kind)).size > 1)
    if (differing) {
      root.showErrorPopup(filled(ERROR_MESSAGE.DIFFERENT, { ...ERROR_MESSAGE, fields: pairs[differing] }))
    }
    const isFine =
      !differing &&
      this.common.loginPasswordRulesValidator() &&
      (!this.setTxnPassword || this.common.transactionPasswordRulesValidator())
    if (!isFine) {
      this.clearLoginPasswordData()
      this.clearTransactionPasswordData()
    }
    return isFine
  }

  clearLoginPasswordData(): void {
    this.clearPair('Login')
  }

  clearTransactionPasswordData(): void {
    this.clearPair('Transaction')
  }

  private clearPair(kind: keyof typeof PAIRS): void {
    const { root } = this.context
    root.resetPageError()
    for (const name of PAIRS[kind]) this.pwdModel[name] = ''
    root.myProfile.password.rate(kind, '')
  }
}
