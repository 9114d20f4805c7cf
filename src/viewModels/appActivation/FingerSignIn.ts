import { when } from '@/controllers/when'
import {
  LOCKED_OUT,
  verifyFingerprintWithCustomPasswordFallback,
  type TouchIdFailure,
} from '@/plugins/touchId'
import { AppActivation } from '../appActivation'
import { later, subject } from '../subjects'
import { Keychain } from './Keychain'
import { Sensor } from './Sensor'

/** Asks the bank for the one-time password with which a finger is set up. */
const SET_UP = 'onAppActivationProceedClick'

const values = () => ({
  /** Whose user ID the keychain holds. Unset until the page with the switch has looked. */
  isCurrentUserRegisteredForTouchId: later<boolean>(),
  /** Where the switch stands: "Yes" or "No". */
  isTouchIDActivationModel: 'No',
})

/** Signing in with a finger, and the offer to do so from now on. */
export class FingerSignIn extends subject({ values, uses: [AppActivation, Keychain, Sensor] }) {
  /** The customer is being asked: a second tap asks nothing more. */
  private isAskedForFinger = false

  /** Takes the user ID and the secret out of the keychain. From there on it is the sign-in of who types them. */
  async signInByFinger(): Promise<void> {
    const { root } = this.context
    if (this.isAskedForFinger) return
    this.isAskedForFinger = true
    await this.checkTouchIDStatus()
    const isKnown = root.isTouchIDLogin && (await this.recognisesFinger(() => this.lockTouchIDLogin()))
    this.isAskedForFinger = false
    if (!isKnown) return

    const userId = await this.getKeyChain('username')
    const secret = await this.getKeyChain('MPIN')
    if (!userId || !secret) return this.tellUnusable()
    root.touchIDLoginUser = true
    Object.assign(root.fields, { corvaneUserCorporateId: userId, corvaneUserPassword: secret })
    root.takeDevId()
    const { lastFailure } = root
    this.loginUser()
    when(
      () => root.isUserLoggedIn === true || root.lastFailure !== lastFailure,
      () => !root.isUserLoggedIn && root.lastFailure?.refusesSecrets && this.forgetSecret(),
    )
  }

  /** Offers sign-in with a finger on a dashboard that can go on with it, unless the customer has answered already. */
  async offerTouchID(): Promise<void> {
    const { root, services } = this.context
    const isHere = services.PageRoute.stays()
    await this.sensorIsKnown
    const isSettled = root.isResignedActivationStatus || root.isTouchIDActivation || root.displayTouchIDPopup
    const canSetUp = services.ActionProcessor.isOnPage(SET_UP)
    if (this.touchIdEnable && canSetUp && !isSettled) await this.touchIdAvailable(isHere)
  }

  /** Asks whether the customer wants to sign in with a finger, unless they have gone on to another page. */
  async touchIdAvailable(isHere = this.context.services.PageRoute.stays()): Promise<void> {
    const { root, services } = this.context
    const { ERROR_MESSAGE, COMMON } = root.appLiterals.APP
    await this.checkTouchIDStatus()
    // The switch goes back until it is done.
    this.isTouchIDActivationModel = 'No'
    if (!this.touchIdEnable) return this.tellUnusable()
    if (this.isTouchIdNotEnrolled) {
      this.tellUnusable()
      root.isResignedActivationStatus = true
      return void this.setKeyChain('isResignedActivation', this.keyChainServiceName, 'true')
    }
    if (!root.fields.corvaneUserPassword) {
      return root.showAlertReturnSamePage(ERROR_MESSAGE.TOUCH_ID_SIGN_IN_AGAIN)
    }
    services.UIControlsService.afterDialog(() => {
      if (!isHere()) return
      root.displayTouchIDPopup = true
      root.showConfirmBox(
        this.isCurrentUserRegisteredForTouchId === false
          ? ERROR_MESSAGE.TOUCH_ID_USER_ALREADY_REGISTERED
          : ERROR_MESSAGE.TOUCHID_REG,
        COMMON.BUTTON.YES,
        COMMON.BUTTON.CANCEL,
        () => void this.callBackFunctionForConfirnBox(),
      )
    })
  }

  /** The customer wants to sign in with a finger: the bank sends a one-time password. */
  async callBackFunctionForConfirnBox(): Promise<void> {
    const { root, page } = this.context
    if (!(await this.recognisesFinger())) return void (root.isTouchIDActivation = false)
    this.userId = root.fields.corvaneUserCorporateId
    page.setEvent(SET_UP)
  }

  private lockTouchIDLogin(): void {
    this.endTouchIDLogin()
    void this.setKeyChain('touchIDActivationStatus', this.keyChainServiceName, 'false')
  }

  /** Shows the phone's own prompt, which tells of a wrong finger by itself. */
  private recognisesFinger(onLockOut = () => {}): Promise<boolean> {
    const { root } = this.context
    const { SCAN_YOUR_FINGERPRINT, TOUCH_ID_FIVE_INCORRECT_FINGERPRINTS } = root.appLiterals.APP.ERROR_MESSAGE
    return new Promise(resolve => {
      const refuse = ({ code, localizedDescription }: TouchIdFailure) => {
        resolve(false)
        if (code !== LOCKED_OUT.code || localizedDescription !== LOCKED_OUT.localizedDescription) return
        root.showAlertReturnSamePage(TOUCH_ID_FIVE_INCORRECT_FINGERPRINTS)
        onLockOut()
      }
      verifyFingerprintWithCustomPasswordFallback(SCAN_YOUR_FINGERPRINT, () => resolve(true), refuse)
    })
  }
}
