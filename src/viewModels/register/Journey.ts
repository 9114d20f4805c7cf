import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { Register } from '../register'
import { later, subject } from '../subjects'

/** The proofs that a customer gives online: a card, and the one-time password. */
const noProof = () => ({
  name: '',
  card1: '',
  card2: '',
  card3: '',
  card4: '',
  expMonth: '',
  expYear: '',
  CVV: '',
  debitPin: '',
  pwd: '',
  /** How the bank wants it proved. */
  flag: '',
  SMSOTPMessage: '',
  eventExecuted: '__AUTHENTICATE__',
})

const noPasswords = () => ({
  loginNewPwd: '',
  confirmLoginPwd: '',
  TxnNewPwd: '',
  ConfrmTxnNewPwd: '',
  userMPIN: '',
  confirmMPIN: '',
  deviceName: '',
})

const noChannelPasswords = () => ({
  newSMSPwd: '',
  confirmSMSPwd: '',
  newUSSDPwd: '',
  confirmUSSDPwd: '',
  newEbankPwd: '',
  confirmEbankPwd: '',
})

const values = () => ({
  onlineContinueModel: noProof(),
  pwdModel: noPasswords(),
  ...noChannelPasswords(),
  isOnline: false,
  /** The customer asks after an earlier registration. */
  isEnquiry: false,
  /** The customer has internet banking, and takes the app in addition. */
  isEbUser: false,
  /** "true" once the phone is to be activated. */
  isActivation: 'false',
  /** The session in which the customer registers, and its token. */
  jsessionid: later<string>(),
  mbParam: later<string>(),
  otpLinkenable: true,
  regenerateOTPTimeoutInSeconds: 0,
})

/** What all ways to a sign-in of one's own share. */
export class Journey extends subject({ values, uses: [Register] }) {
  keepSession(record: ResponseRecord): void {
    const { sessKey, mbParam } = read({ sessKey: '', mbParam: '' }, record)
    Object.assign(this, { jsessionid: sessKey, mbParam })
  }

  /** After the last page. */
  leaveRegistration(): void {
    const { root, page } = this.context
    if (root.isUserLoggedIn) page.setEvent('onRegisterChannelSuccessOkClick')
    else page.setGlobalEvent('onLoginClick')
  }

  disableOTPClick(): void {
    const { root } = this.context
    root.restCodeLink(this.regenerateOTPTimeoutInSeconds, isOpen => (this.otpLinkenable = isOpen))
  }

  resetCardField(): void {
    const { name, card1, card2, card3, card4, expMonth, expYear, pwd } = noProof()
    Object.assign(this.onlineContinueModel, { name, card1, card2, card3, card4, expMonth, expYear, pwd })
  }

  resetPassword(): void {
    Object.assign(this.pwdModel, noPasswords())
    this.onlineContinueModel.pwd = ''
    this.context.root.myProfile.password.clearStrengthData()
  }

  resetData(): void {
    Object.assign(this, noChannelPasswords())
  }

  /** The journey is over, and with it all that was typed in secret. */
  forgetSecrets(): void {
    const { myProfile, appActivation } = this.context.root
    Object.assign(this.onlineContinueModel, noProof())
    Object.assign(this.loginModel, { password: '', otp: '' })
    this.resetPassword()
    this.resetData()
    myProfile.resetPwdFields()
    appActivation.authenticateOTP = ''
  }
}
