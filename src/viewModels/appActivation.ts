import { boundUser } from '@/plugins/boundUser'
import { readAnswer, vAzor, type RecordOrText } from '@/plugins/native'
import { whyNotLoaded } from '@/utils/documents/whyNotLoaded'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { withValues } from './ViewModel'

interface LoginAnswer {
  /** Empty when the phone is not activated for the user. */
  clientID: string
  otp: string | number
}

/** By this name the phone remembers that its customer signs in with a finger. */
export const BY_FINGER = 'isTouchIDLogin'

/** What the customer types and is told on one journey. */
const beginning = () => ({
  userId: '',
  clientId: '',
  /** From the licence that the bank gives for this phone once the customer has proved who they are. */
  seed: '',
  userOTP: '',
  userMPIN: '',
  confirmMPIN: '',
  oldMPIN: '',
  /** For a bank's own workflow: the sealed password that stands in for an MPIN where there is none. */
  loginPwd: '',
  /** The one-time password that was sent by SMS. */
  authenticateOTP: '',
  /** Where it went. */
  smsOTPMessage: '',

  /** A card by which the customer shows who they are. */
  cardType: '',
  cardNumber1: '',
  cardNumber2: '',
  cardNumber3: '',
  cardNumber4: '',
  /** The card number is incomplete. */
  isValidcardNumber: false,
  cardName: '',
  cardExpiryMonth: '',
  cardExpiryYear: '',
  CVVAndPinMaxLength: '' as number | '',
  /** The PIN of a debit card, or the CVV of a credit card. */
  atmPin: '',

  deviceName: '',
  isForgotMPINClick: false,
  /** For a bank's own workflow: the customer wants to give up another phone for this one. */
  isMaxDevice: false,
  /** The customer has done so. */
  maxDeviceDeactivate: false,
})

/** Signing in with an MPIN: the phone's own authenticator turns it into a value that the bank accepts once. */
export class AppActivation extends withValues(beginning) {
  /** Only the answer to the last attempt counts, so that two taps sign in once. */
  private attempt = 0

  /** The sign-in page begins as it did last time, so that it need not change when the phone has answered. */
  beginSignIn(): void {
    const { root, services } = this.context
    root.touchIDLoginUser = false
    root.isTouchIDLogin = phoneStorage.get(BY_FINGER) === 'true'
    services.FeatureLoader.whenLoaded('common', () => root.appActivation.askSensor())
  }

  clearMPINData(): void {
    Object.assign(this, beginning())
    this.attempt += 1
  }

  loginUser(): void {
    const { root, services, page } = this.context
    const { corvaneUserCorporateId: userID, corvaneUserPassword: userMPIN } = root.fields
    const isMPIN = root.buildKind() === 'MPIN'
    if (!userID || !userMPIN) {
      // Where a password is missing, the page's own event has said so, and a bank may have no other.
      if (isMPIN || services.ActionProcessor.isOnPage('onMPINLoginClick')) page.setEvent('onMPINLoginClick')
      return
    }
    if (!isMPIN) {
      if (root.touchIDLoginUser) page.setEvent('onPwdLoginClickforTouchID')
      return
    }

    const attempt = ++this.attempt
    const settle = (answer?: LoginAnswer) => {
      if (attempt !== this.attempt) return
      if (answer) return this.signInWith(answer, userMPIN)
      // A typed one stays for another try.
      if (root.touchIDLoginUser) root.fields.corvaneUserPassword = ''
      root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.SIGN_IN_FAILED)
    }
    vAzor(
      answer => settle(readAnswer(answer as RecordOrText<LoginAnswer>)),
      () => settle(),
      'login',
      [{ userMPIN, userID: boundUser(userID) }],
    )
  }

  /** The customer signs in with a finger. How, comes with what follows the first page. */
  touchId(): void {
    const { root, services } = this.context
    services.FeatureLoader.loadFeature('common').then(
      () => root.appActivation.signInByFinger(),
      (failure: unknown) => root.showAlertReturnSamePage(whyNotLoaded(failure, root.appLiterals)),
    )
  }

  private signInWith({ clientID, otp }: LoginAnswer, userMPIN: string): void {
    const { root, page } = this.context
    if (!clientID) {
      root.fields.corvaneUserCorporateId = ''
      root.fields.corvaneUserPassword = ''
      root.lastFailure = { eventName: 'onMPINLoginClick', error: {}, isRefusal: true, refusesSecrets: true }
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
