import { filled } from '@/utils/format/filled'
import { brokenRule, credentialRules, type CredentialRules } from '@/utils/validation/credentialRules'
import { withValues } from '../ViewModel'

/** Which fields of a rule record count for a credential. */
const OF_SMS = [
  'minLength',
  'maxLength',
  'splCharMandatory',
  'splCharset',
  'digitMandatory',
  'numericCharactersExclude',
  'alphaMandatory',
  'charactersCaseType',
  'alphaCharactersExclude',
  'fourDistinctChar',
  'isNumericOnly',
] as const
const OF_PASSWORDS = OF_SMS.filter(name => name !== 'isNumericOnly')

/** What is checked, and by which rules. Nothing of one check is left in the next. */
const unchecked = () => ({
  ...credentialRules,
  password: '',
  minLength: '0',
  maxLength: '1',
  pinRequired: '',
  pinLength: 0,
})

/** Checks the new passwords of a registration. Each check tells the customer of the first rule that is broken. */
export class RuleChecks extends withValues(unchecked) {
  smsRulesValidator(): boolean {
    const { smsRules, newSMSPwd } = this.context.root.register
    return this.check(this.words.SMS_PASSWORD, [newSMSPwd], OF_SMS, smsRules)
  }

  transactionPasswordRulesValidator(): boolean {
    const { transactionPasswordRules, pwdModel } = this.context.root.register
    const { TRANSACTION_PASSWORD } = this.words
    return this.check(TRANSACTION_PASSWORD, [pwdModel.TxnNewPwd], OF_PASSWORDS, transactionPasswordRules)
  }

  loginPasswordRulesValidator(): boolean {
    const { loginPasswordRules, newEbankPwd, pwdModel } = this.context.root.register
    const typed = [newEbankPwd, pwdModel.loginNewPwd]
    return this.check(this.words.LOGIN_PASSWORD, typed, OF_PASSWORDS, loginPasswordRules)
  }

  ussdRulesValidator(): boolean {
    const { ussdRules, newUSSDPwd } = this.context.root.register
    Object.assign(this, unchecked(), ussdRules)
    const length = Number(this.pinLength)
    if (this.pinRequired !== 'Y' || !length || newUSSDPwd.length === length) return true
    const texts = this.context.root.appLiterals.APP.ERROR_MESSAGE
    return this.refuse(filled(texts.OTHER_LENGTH, { ...texts, word: this.words.USSD_PIN, length }))
  }

  ValidationSet(word: string): boolean {
    const message = brokenRule(this.password, this, word, this.context.root.appLiterals.APP.ERROR_MESSAGE)
    this.password = ''
    return !message || this.refuse(message)
  }

  private get words() {
    return this.context.root.appLiterals.APP.REGISTRATION.TXT_AUTHENTICATION_TYPES
  }

  /** Where the bank has named no rules, there is nothing to break. */
  private check(
    word: string,
    typed: string[],
    names: readonly (keyof CredentialRules)[],
    rules?: CredentialRules,
  ): boolean {
    if (!rules) return true
    const given = Object.fromEntries(names.map(name => [name, rules[name]]))
    Object.assign(this, unchecked(), given, { password: typed.find(Boolean) ?? '' })
    return this.ValidationSet(word)
  }

  private refuse(message: string): false {
    this.context.root.showErrorPopup(message)
    return false
  }
}
