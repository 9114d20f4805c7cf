import { askAuthenticator } from '@/plugins/authenticator'
import { keepBoundUser } from '@/plugins/boundUser'
import { isApple } from '@/plugins/native'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { filled } from '@/utils/format/filled'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'
import { CodeStep } from './CodeStep'
import { Keychain } from './Keychain'
import { MpinRules } from './MpinRules'
import { OldMpins } from './OldMpins'
import { Sensor } from './Sensor'

/** Lets the phone's authenticator bind itself to the customer. */
const licence = { userId: '', clientId: '', seed: '', custId: '' }
const mpinPage = { License: [licence], deviceName: '' }

const values = () => ({
  /** The other IDs by which the customer may sign in: the one that they have typed, and the customer ID. */
  otherIds: [] as string[],
  /** "TRUE" once the phone's authenticator has bound itself. The bank is told either way. */
  licenseStoreSuccess: 'FALSE',
  /** What the page of the result says. */
  message: '',
})

/** A new MPIN, and the phone that is bound to the customer under it. */
export class NewMpin extends subject({
  values,
  uses: [AppActivation, OldMpins, MpinRules, Keychain, Sensor, CodeStep],
}) {
  initAppActivationSetMPINPage(records?: ResponseRecord[]): void {
    const { root, page } = this.context
    const { License, deviceName } = firstOf(records, mpinPage)
    this.keepSession(records)
    // Who registers may have got it with the page before.
    const { licenseDetails } = root.register
    const given = License[0] ?? (licenseDetails.clientId ? licenseDetails : undefined)
    // Who comes from a registration has typed the ID there.
    const typed = this.userId || root.register.loginModel.userId
    // Who has had to give up another phone may come back without the licence: what it has told still holds.
    if (given || !this.seed) this.otherIds = [typed, given?.custId ?? ''].filter(Boolean)
    if (given) {
      this.clientId = given.clientId
      this.seed = given.seed
    }
    this.userId = given?.userId || typed

    this.takeDeviceCounts(records)
    if (root.register.isActivation === 'true' && this.needsPlace()) page.setEvent('onManageDevicePage')
    if (tellsOfError(records?.[0])) this.deleteUser()
    else if (this.isForgotMPINClick) this.deviceName = deviceName
  }

  async activeUser(): Promise<void> {
    const { root, page } = this.context
    if (!this.userMPIN || !this.confirmMPIN || !this.deviceName) {
      this.userMPIN = this.confirmMPIN = ''
      return page.setEvent('onAppActivationSetMPINSubmitClick')
    }
    if (this.userMPIN !== this.confirmMPIN) {
      page.setEvent('onAppActivationSetMPINSubmitClick')
      return this.clearSetMPINData()
    }

    if (!this.mpinRulesValidator()) return this.clearSetMPINData()

    this.licenseStoreSuccess = 'FALSE'
    root.showProcessingOverlay = true
    try {
      if (await this.isOldMPIN()) {
        const texts = root.appLiterals.APP.ERROR_MESSAGE
        return this.refuseOldMPIN(filled(texts.MPIN_USED, { ...texts, count: this.refusedMPINs }))
      }
      if ((await this.bindPhone()) && this.isForgotMPINClick) void this.keepMPINForFinger()
    } catch {
      return root.showErrorPopup(root.appLiterals.APP.ERROR_MESSAGE.PHONE_NOT_READY)
    } finally {
      root.showProcessingOverlay = false
    }
    this.tellOfBinding('keepMPIN')
  }

  /** The bank knows of the new MPIN: only now may it count as one that the customer has had. */
  keepMPIN(): void {
    this.storeMPIN()
    if (!this.context.root.isUserLoggedIn) this.greet(this.userId)
    this.clearSetMPINData()
  }

  /** The phone has changed the MPIN: a finger has to unlock the new one, also where it is set up later. */
  async keepMPINForFinger(): Promise<void> {
    const { userMPIN, userId } = this
    if (this.context.root.isUserLoggedIn) this.renewSecret(userMPIN)
    if (!this.touchIdEnable || !(await this.isFingerOf(userId))) return
    await this.setKeyChain('MPIN', this.keyChainServiceName, userMPIN)
  }

  /** A submit without a bound phone, or one that the bank has refused. */
  forgetBinding(): void {
    this.deleteUser()
    this.clearSetMPINData()
  }

  /** What the bank has refused must not look like an activated phone. iPhones and iPads forget the customer again. */
  deleteUser(): void {
    const { root, services } = this.context
    if (this.licenseStoreSuccess !== 'TRUE' || !isApple(services.MBaaS)) return
    // Who has signed in with an MPIN keeps it.
    if (root.isUserLoggedIn && root.buildKind() === 'MPIN') return
    const { userMPIN, userId: userID } = this
    this.licenseStoreSuccess = 'FALSE'
    askAuthenticator('deleteUser', { userMPIN, userID }, {}).catch(() => undefined)
  }

  clearSetMPINData(): void {
    const { root } = this.context
    root.resetPageError()
    root.myProfile.password.clearStrengthData()
    this.userMPIN = this.confirmMPIN = this.oldMPIN = ''
  }

  initAppActivationSuccessPage(records?: ResponseRecord[]): void {
    const { message } = firstOf(records, { message: '' })
    this.message = message || this.context.root.appLiterals.APP.ERROR_MESSAGE.TOUCH_ID_SUCC_ACTIVATED
  }

  /** Answers whether the phone's authenticator has bound itself to the customer under the new MPIN. */
  protected async bindPhone(): Promise<boolean> {
    const { userMPIN, userId: userID, clientId: clientID, authenticateOTP: userOTP, seed } = this
    const request = { userMPIN, userID, clientID, userOTP, seed }
    const answer = await askAuthenticator('active', request, { status: false })
    const isBound = Boolean(answer?.status)
    if (isBound) [userID, ...this.otherIds].forEach(id => keepBoundUser(id, userID))
    this.licenseStoreSuccess = isBound ? 'TRUE' : 'FALSE'
    return isBound
  }

  /** The bank hears of it either way. What follows its answer is for a phone that has bound itself. */
  protected tellOfBinding(callback: 'keepMPIN' | 'beginTouchIDLogin'): void {
    const isBound = this.licenseStoreSuccess === 'TRUE'
    const then = isBound ? `|root.appActivation.${callback}` : ''
    this.context.page.setEvent(`onAppActivationSetMPINSubmitClick${then}`)
  }

  protected refuseOldMPIN(message: string): void {
    this.context.root.showErrorPopup(message)
    this.clearSetMPINData()
  }
}
