import { boundUser, keepBoundUser } from '@/plugins/boundUser'
import { deviceFacts } from '@/plugins/device'
import { firstOf, needed } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'
import { FingerSignIn } from './FingerSignIn'
import { Keychain } from './Keychain'
import { NewMpin } from './NewMpin'
import { Sensor } from './Sensor'

const licences = { License: [{ userId: needed(''), clientId: '', seed: '' }] }

/** A finger gets to unlock the secret with which the customer has signed in. */
export class FingerEnrolment extends subject({
  uses: [AppActivation, Keychain, Sensor, FingerSignIn, NewMpin],
}) {
  /** The bank has checked the one-time password, and the customer need do nothing more. */
  async initAppActivationSetMPINPageForTouchID(records?: ResponseRecord[]): Promise<void> {
    const { root, page } = this.context
    const { ERROR_MESSAGE } = root.appLiterals.APP
    const { corvaneUserPassword: secret } = root.fields
    const [licence] = firstOf(records, licences).License
    if (!licence) return
    if (!secret) return root.showAlertReturnSamePage(ERROR_MESSAGE.TOUCH_ID_SIGN_IN_AGAIN)
    const deviceName = `${deviceFacts()?.platform}_${licence.clientId}`
    Object.assign(this, licence, { deviceName, licenseStoreSuccess: 'FALSE' })

    root.showProcessingOverlay = true
    try {
      if (!this.hasMpin) {
        this.loginPwd = this.userMPIN = this.confirmMPIN = await this.sealed(secret)
        return await this.activeUserForTouchIDSet()
      }
      // The phone is bound under this MPIN already, perhaps by the customer's other ID.
      keepBoundUser(this.userId, boundUser(root.fields.corvaneUserCorporateId))
      if (!(await this.keepForFinger(secret))) return
    } catch {
      return root.showAlertReturnSamePage(ERROR_MESSAGE.TOUCH_ID_FAILED)
    } finally {
      root.showProcessingOverlay = false
    }
    page.setEvent('onActivateTouchIDClick|root.appActivation.beginTouchIDLogin')
  }

  async activeUserForTouchIDSet(): Promise<void> {
    const { root, page } = this.context
    const { fields } = root
    const { MPIN_ERROR, TOUCH_ID_FAILED, TOUCH_ID_SIGN_IN_AGAIN } = root.appLiterals.APP.ERROR_MESSAGE
    const { userMPIN } = this
    if (!userMPIN) return page.setEvent('onAppActivationSetMPINSubmitClick')
    if (this.hasMpin && userMPIN !== fields.corvaneUserPassword) {
      this.userMPIN = ''
      return root.showErrorPopup(MPIN_ERROR)
    }

    root.showProcessingOverlay = true
    try {
      if ((await this.bindPhone()) && !(await this.keepForFinger(userMPIN))) return
    } catch {
      if (this.hasMpin) return root.showErrorPopup(TOUCH_ID_FAILED)
      fields.corvaneUserPassword = this.loginPwd = this.userMPIN = this.confirmMPIN = ''
      return root.showErrorPopup(TOUCH_ID_SIGN_IN_AGAIN)
    } finally {
      root.showProcessingOverlay = false
    }
    this.tellOfBinding('beginTouchIDLogin')
    this.clearSetMPINData()
  }

  /** The bank has agreed: what the keychain holds counts from now on. */
  beginTouchIDLogin(): void {
    const { root } = this.context
    root.isTouchIDActivation = root.isResignedActivationStatus = true
    this.greet(root.fields.corvaneUserCorporateId)
    this.setTouchIDLogin(true)
    void this.setKeyChain('touchIDActivationStatus', this.keyChainServiceName, 'true')
    void this.setKeyChain('isResignedActivation', this.keyChainServiceName, 'true')
  }

  private get hasMpin(): boolean {
    return this.context.root.buildKind() === 'MPIN'
  }

  /** Fills the keychain. Half of it, or what the bank then refuses, signs nobody in. */
  private async keepForFinger(secret: string): Promise<boolean> {
    const { masterUserID } = this.context.root.fields
    this.endTouchIDLogin()
    const entries = {
      touchIDActivationStatus: 'false',
      masterUserID,
      username: this.userId,
      MPIN: secret,
    } as const
    for (const [key, value] of Object.entries(entries)) {
      const isKept = await this.setKeyChain(key as keyof typeof entries, this.keyChainServiceName, value)
      if (!isKept) return false
    }
    return true
  }
}
