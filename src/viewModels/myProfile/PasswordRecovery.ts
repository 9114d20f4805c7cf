import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { Passwords } from './Passwords'

const session = { sessKey: '', mbParam: '' }

const values = () => ({
  /** The session in which the customer proves who they are, without being signed in, and its token. */
  jsessionid: '',
  mbParam: '',
  /** For a bank's own workflow: what it is told of the new passwords. */
  forGotPasswordMessage: '',
  /** What the bank says of the new passwords, or the last thing that was wrong with a merchant's code. */
  msg: '',
  /** The bank knows the user ID: the page that asked for it now asks for a one-time password. */
  callOTP: false,
  otpLinkenable: true,
  regenerateOTPTimeoutInSeconds: 0,
})

/** A customer who has forgotten a password proves who they are, and chooses a new one. */
export class PasswordRecovery extends subject({ values, uses: [Passwords] }) {
  /** Nothing of an earlier choice is left. */
  beginRecovery(chosen: { login: boolean; transaction: boolean }): void {
    this.resetPwdFields()
    this.password.choose(chosen)
    this.loginPwdChk = chosen.login ? 'Y' : 'N'
    this.txnPwdChk = chosen.transaction ? 'Y' : 'N'
  }

  /** The title of every page on the way. Where no password was chosen, the phone is bound. */
  get recoveryTitle(): string {
    const { FORGOT_MPIN, RETAIL_USER_LOGIN } = this.context.root.appLiterals.APP.DASHBOARD
    const { changeLoginPassword, changeTransactionPassword } = this.password
    if (changeLoginPassword && changeTransactionPassword) return FORGOT_MPIN.FORGOT_LOGIN_TXN_PWD
    if (changeLoginPassword) return FORGOT_MPIN.FORGOT_LOGIN_PWD
    return changeTransactionPassword ? FORGOT_MPIN.FORGOT_TXN_PWD : RETAIL_USER_LOGIN.AUTH_DEVICE
  }

  setForGotPasswordMessage(text: string): void {
    this.forGotPasswordMessage = text
  }

  forgotPwdResponse(record?: ResponseRecord): void {
    const reply = firstOf(record && [record], maybe(session))
    if (reply) Object.assign(this, { jsessionid: reply.sessKey, mbParam: reply.mbParam })
  }

  forgotPwdSucessResponse(record?: ResponseRecord): void {
    this.forgotPwdResponse(record)
    const reply = firstOf(record && [record], maybe({ MessageDescription: '' }))
    if (reply) this.msg = reply.MessageDescription
  }

  forgotPwdAuthResponse(record?: ResponseRecord): void {
    if (!record || record.errorMessage || record.errors || !this.userID) return
    const reply = read(session, record)
    Object.assign(this, { sessionId: reply.sessKey, mparam: reply.mbParam, callOTP: true })
  }

  setOTP(record?: ResponseRecord): void {
    const reply = read({ regenerateOTPTimeoutInSeconds: 0, otpMessage: '' }, record)
    this.regenerateOTPTimeoutInSeconds = reply.regenerateOTPTimeoutInSeconds
    this.OTP = /\d+/.exec(reply.otpMessage)?.[0] ?? this.OTP
  }

  disableOTPClick(): void {
    const { root } = this.context
    root.restCodeLink(this.regenerateOTPTimeoutInSeconds, isOpen => (this.otpLinkenable = isOpen))
  }
}
