import { isSameUser } from '@/plugins/boundUser'
import { deviceStarted } from '@/plugins/device'
import { isApple } from '@/plugins/native'
import { isTouchIdAvailable, NO_FINGER_ENROLLED, type TouchIdFailure } from '@/plugins/touchId'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { AppActivation, BY_FINGER } from '../appActivation'
import { subject } from '../subjects'
import { Keychain } from './Keychain'

/** In place of "true": the bank has refused what a finger unlocks. */
const REFUSED = 'refused'

const sensorFailure = () =>
  new Promise<TouchIdFailure | undefined>(resolve => isTouchIdAvailable(() => resolve(undefined), resolve))

/** The fingerprint sensor of iPhones and iPads. What it has is the phone's, and stays when the customer signs out. */
export class Sensor extends subject({ uses: [AppActivation, Keychain] }) {
  /** The phone has a sensor that can be used. */
  touchIdEnable = false
  /** No finger is enrolled on the phone. `touchIDErrorMsg` says so in its own words. */
  isTouchIdNotEnrolled = false
  touchIDErrorMsg = ''
  /** Settles when the phone has answered what the sign-in page asks as it opens. */
  protected sensorIsKnown: Promise<unknown> | undefined

  askSensor(): void {
    this.sensorIsKnown = Promise.all([this.checkTouchIDStatus(), this.checkResignedActivationStatus()])
  }

  /** Whether there is a sensor, and whether a finger signs somebody in. */
  async checkTouchIDStatus(): Promise<void> {
    const { root } = this.context
    const wasOffered = root.isTouchIDLogin
    if (!(await this.isApplePhone())) return this.setTouchIDLogin(false)

    const failure = await sensorFailure()
    this.isTouchIdNotEnrolled = failure?.code === NO_FINGER_ENROLLED
    this.touchIDErrorMsg = failure?.localizedDescription ?? ''
    this.touchIdEnable = !failure || this.isTouchIdNotEnrolled
    const status = failure ? undefined : await this.getKeyChain('touchIDActivationStatus')
    if (status !== undefined) root.isTouchIDActivation = status === 'true'

    // Who has turned to the other form meanwhile, or types already, stays with it.
    const staysWithForm = !root.isTouchIDLogin && (wasOffered || Boolean(root.fields.corvaneUserPassword))
    const isBroken = root.isTouchIDLogin && status === undefined
    this.setTouchIDLogin(status === 'true' && (await this.isFingerOfGreeted()))
    if (staysWithForm) root.isTouchIDLogin = false
    if (isBroken) this.tellUnusable()
  }

  async checkResignedActivationStatus(): Promise<void> {
    if (!(await this.isApplePhone())) return
    this.context.root.isResignedActivationStatus = (await this.getKeyChain('isResignedActivation')) === 'true'
  }

  /** The customer is in. Their secret stays only where a fingerprint can still be set up with it. */
  async releaseSecret(): Promise<void> {
    const { fields, touchIDLoginUser } = this.context.root
    const { corvaneUserCorporateId: userId, corvaneUserPassword: secret } = fields
    this.clearMPINData()
    await this.sensorIsKnown
    if (!this.touchIdEnable) fields.corvaneUserPassword = ''
    else if (!touchIDLoginUser) await this.followSecret(userId, secret)
  }

  /** The bank refuses what a finger has unlocked: none sends it again before its owner has signed in with the right one. */
  forgetSecret(): void {
    this.endTouchIDLogin()
    void this.setKeyChain('touchIDActivationStatus', this.keyChainServiceName, REFUSED)
  }

  /** There is a new password or MPIN. A fingerprint that is set up later has to unlock that. */
  renewSecret(secret: string): void {
    this.context.root.fields.corvaneUserPassword = this.touchIdEnable ? secret : ''
  }

  /** The phone was set up for this customer last: it greets them from now on, and nobody else. */
  protected greet(userId: string): void {
    const { root } = this.context
    const greeted = phoneStorage.get('userId')
    if (!greeted || isSameUser(greeted, userId)) return
    root.forgetUserId(greeted)
    root.fields.corvaneUserCorporateId = userId
    // What is not known yet, or tells of another profile, their next sign-in brings.
    const { Cust_Id = '', customerName = '' } =
      (root.dashboard.isOwnProfile && root.fields.customerInfo) || {}
    root.saveUserId(userId, customerName || userId, Cust_Id)
  }

  protected endTouchIDLogin(): void {
    this.context.root.isTouchIDActivation = false
    this.setTouchIDLogin(false)
  }

  /** The sign-in page begins with the finger, or with the form. */
  protected setTouchIDLogin(isOn: boolean): void {
    const { root } = this.context
    root.isTouchIDLogin = isOn
    if (!isOn) root.touchIDLoginUser = false
    phoneStorage.set(BY_FINGER, String(isOn))
  }

  protected tellUnusable(): void {
    const { root } = this.context
    const { TOUCH_ID_UNUSABLE } = root.appLiterals.APP.ERROR_MESSAGE
    root.showAlertReturnSamePage((this.isTouchIdNotEnrolled && this.touchIDErrorMsg) || TOUCH_ID_UNUSABLE)
  }

  /** The owner of the finger has signed in with a secret, or a user ID, that may be a new one. */
  private async followSecret(userId: string, secret: string): Promise<void> {
    const status = await this.getKeyChain('touchIDActivationStatus')
    if (!secret || (status !== 'true' && status !== REFUSED) || !(await this.isFingerOf(userId))) return
    const service = this.keyChainServiceName
    const isKept =
      (await this.setKeyChain('username', service, userId)) &&
      (await this.setKeyChain('MPIN', service, await this.sealed(secret)))
    if (!isKept) return
    this.greet(userId)
    this.context.root.isTouchIDActivation = true
    this.setTouchIDLogin(!this.isTouchIdNotEnrolled)
    if (status === REFUSED) await this.setKeyChain('touchIDActivationStatus', service, 'true')
  }

  /** Whom the sign-in page names, and whom a finger lets in, has to be one customer. */
  private async isFingerOfGreeted(): Promise<boolean> {
    const { isUserLoggedIn, fields } = this.context.root
    const userId = isUserLoggedIn ? phoneStorage.get('userId') : fields.corvaneUserCorporateId
    return !userId || (await this.isFingerOf(userId)) !== false
  }

  private async isApplePhone(): Promise<boolean> {
    await deviceStarted()
    return isApple(this.context.services.MBaaS)
  }
}
