import { filled } from '@/utils/format/filled'
import { subject } from '../subjects'
import { Journey } from './Journey'
import { Rules } from './Rules'

/** What is typed twice, and how the customer is told that the two differ. */
const TYPED = {
  SMS: { names: ['newSMSPwd', 'confirmSMSPwd'], words: 'SMS_PASSWORD_CONFIRM_SMS_PASSWORD' },
  USSD: { names: ['newUSSDPwd', 'confirmUSSDPwd'], words: 'USSD_PIN_CONFIRM_USSD_PIN' },
  Ebank: { names: ['newEbankPwd', 'confirmEbankPwd'], words: 'EB_PASSWORD_EB_CONFIRM_PASSWORD' },
} as const
type Kind = keyof typeof TYPED

/** The new passwords of the channels. The customer learns of the first thing that is wrong, and types both fields anew. */
export class ChannelPasswords extends subject({ uses: [Rules, Journey] }) {
  checkSmsPasswordValidation(): boolean {
    if (this.isTyped('SMS')) return this.isFit('SMS', () => this.common.smsRulesValidator())
    this.context.page.setEvent('validateSMSPasswordPage')
    return false
  }

  checkUssdPinValidation(): boolean {
    if (this.isTyped('USSD')) return this.isFit('USSD', () => this.common.ussdRulesValidator())
    this.context.page.setEvent('validateUSSDPinPage')
    return false
  }

  /** An empty field is found by the event that follows. */
  checkEBLoginPasswordValidation(): boolean {
    return !this.isTyped('Ebank') || this.isFit('Ebank', () => this.common.loginPasswordRulesValidator())
  }

  /** @forBanks */
  clearSmsPasswordData(): void {
    this.clearTyped('SMS')
  }

  /** @forBanks */
  clearUssdPinData(): void {
    this.clearTyped('USSD')
  }

  clearEBLoginPasswordData(): void {
    this.clearTyped('Ebank')
  }

  private isTyped(kind: Kind): boolean {
    return TYPED[kind].names.every(name => this[name] !== '')
  }

  private isFit(kind: Kind, keepsRules: () => boolean): boolean {
    const { root } = this.context
    const { REGISTRATION, ERROR_MESSAGE } = root.appLiterals.APP
    const { names, words } = TYPED[kind]
    const isSame = this[names[0]] === this[names[1]]
    if (!isSame) {
      const fields = REGISTRATION.TXT_AUTHENTICATION_TYPES[words]
      root.showErrorPopup(filled(ERROR_MESSAGE.DIFFERENT, { ...ERROR_MESSAGE, fields }))
    }
    const isFit = isSame && keepsRules()
    if (!isFit) this.clearTyped(kind)
    return isFit
  }

  private clearTyped(kind: Kind): void {
    for (const name of TYPED[kind].names) this[name] = ''
    const { root } = this.context
    root.resetPageError()
    root.myProfile.password.clearStrengthData()
  }
}
