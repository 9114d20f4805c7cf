import { subject } from '../subjects'
import { FingerSignIn } from './FingerSignIn'
import { Keychain } from './Keychain'

/** The switch for fingerprint sign-in. */
export class FingerSwitch extends subject({ uses: [Keychain, FingerSignIn] }) {
  /** Sets the switch: it is on for the customer whose finger signs in, and for nobody else. */
  async checkForTouchIDStatusOfUser(): Promise<void> {
    const { fields, isTouchIDActivation } = this.context.root
    const isOwn = await this.isFingerOf(fields.corvaneUserCorporateId)
    this.isCurrentUserRegisteredForTouchId = isOwn
    this.isTouchIDActivationModel = isOwn && isTouchIDActivation ? 'Yes' : 'No'
  }

  /** The customer has moved the switch, which stays on until the phone knows that it is off. */
  async toggleClick(): Promise<void> {
    const isOff = this.isTouchIDActivationModel === 'No' && this.isCurrentUserRegisteredForTouchId
    if (!isOff) return this.touchIdAvailable()
    const isKept = await this.setKeyChain('touchIDActivationStatus', this.keyChainServiceName, 'false')
    if (isKept) this.endTouchIDLogin()
    else this.isTouchIDActivationModel = 'Yes'
  }

  /** The phone no longer signs this customer in: their finger doesn't either. */
  async leavePhone(): Promise<void> {
    const { root } = this.context
    root.forgetUserId(root.fields.corvaneUserCorporateId)
    await this.checkForTouchIDStatusOfUser()
    if (this.isTouchIDActivationModel === 'No') return
    this.isTouchIDActivationModel = 'No'
    await this.toggleClick()
  }
}
