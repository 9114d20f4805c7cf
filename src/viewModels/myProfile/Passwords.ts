import { subject } from '../subjects'
import { Password } from './password'
import { passwordType } from './password/StrengthMeter'

/** What is typed into the fields for passwords. The journeys that share them each begin by emptying them. */
const typed = () => ({
  oldPassword: '',
  newPassword: '',
  confirmPassword: '',
  txnOldPassword: '',
  txnNewPassword: '',
  txnConfirmPassword: '',
  oldForceLoginPassword: '',
  newForceLoginPassword: '',
  confirmForceLoginPassword: '',
  oldForceTxnPassword: '',
  newForceTxnPassword: '',
  confirmForceTxnPassword: '',
  userID: '',
  authenticateOTP: '',
  /** For a bank's own workflow: the first number in what it says of the code that it has sent. */
  OTP: '',
})

const values = () => ({
  ...typed(),
  /** Which passwords the current request is about. Each journey has its own words for that. */
  loginPwdChk: 'LginPwd',
  txnPwdChk: 'TxnPwd',
  /** Of the session in which a password is changed before the customer is signed in. */
  sessionId: '',
  mparam: '',
})

/** Whether an old password and its successor, typed twice, can be sent. */
export const isFilled = (old: string, secret: string, again: string): boolean =>
  old !== '' && secret !== '' && again === secret

export class Passwords extends subject({ values }) {
  readonly passwordType = passwordType
  password = new Password(this.context)

  resetPwdFields(): void {
    Object.assign(this, typed())
  }

  override forget(): void {
    Object.assign(this, values())
    this.password.forget()
  }
}
