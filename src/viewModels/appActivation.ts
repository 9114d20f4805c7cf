import { readAnswer, vAzor, type RecordOrText } from '@/plugins/native'
import { ViewModel } from './ViewModel'

interface LoginAnswer {
  /** Empty when the phone is not activated for the user. */
  clientID: string
  otp: string | number
}

/** Signing in with an MPIN: the phone's own authenticator turns it into a value that the bank accepts once. */
export class AppActivation extends ViewModel {
  userId = ''
  userOTP = ''
  userMPIN = ''
  clientId = ''
  /** Only the answer to the last attempt counts, so that two taps sign in once. */
  private attempt = 0

  clearMPINData(): void {
    this.userId = ''
    this.userOTP = ''
    this.userMPIN = ''
    this.clientId = ''
    this.attempt += 1
  }

  loginUser(): void {
    const { root, page } = this.context
    const { corvaneUserCorporateId: userID, corvaneUserPassword: userMPIN } = root.fields
    if (!userID || !userMPIN) return page.setEvent('onMPINLoginClick')
    if (root.appVersionDetails.appConfigParams[1].BUILDTYPE !== 'MPIN') {
      if (root.touchIDLoginUser) page.setEvent('onPwdLoginClickforTouchID')
      return
    }

    const attempt = ++this.attempt
    const settle = (answer?: LoginAnswer) => {
      if (attempt !== this.attempt) return
      if (answer) this.signInWith(answer, userMPIN)
      else root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.SIGN_IN_FAILED)
    }
    vAzor(
      answer => settle(readAnswer(answer as RecordOrText<LoginAnswer>)),
      () => settle(),
      'login',
      [{ userMPIN, userID }],
    )
  }

  /** Signing in with a fingerprint is still to come. */
  touchId(): void {
    const { root } = this.context
    root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.NOT_AVAILABLE)
  }

  private signInWith({ clientID, otp }: LoginAnswer, userMPIN: string): void {
    const { root, page } = this.context
    if (!clientID) {
      root.fields.corvaneUserCorporateId = ''
      root.fields.corvaneUserPassword = ''
      root.showAlert(root.appLiterals.APP.ERROR_MESSAGE.ACTIVATE_USER)
      return
    }
    this.clientId = clientID
    this.userOTP = String(otp)
    this.userMPIN = userMPIN
    page.setEvent('onMPINLoginClick')
  }

  override forget(): void {
    this.clearMPINData()
  }
}
