import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'

const codePage = {
  /** Where the one-time password went. */
  SMSOTP: '',
  regenerateOTPTimeoutInSeconds: 0,
  /** The customer can sign in on this phone already. */
  isActivatedUser: false,
}

/** How many phones the customer uses, and may use. */
const deviceCounts = { userActivatedDeviceCount: maybe(0), maxDeviceCount: maybe(0) }

const values = () => ({
  /** For a bank's own workflow: the session in which the phone is activated. */
  sessionId: '',
  regenerateOTPTimeoutInSeconds: 0,
  /** Another one-time password may be asked for. */
  otpLinkenable: true,
  activeDevice: 0,
  maxDeviceCount: 0,
})

/** The way to an MPIN begins with a one-time password. */
export class CodeStep extends subject({ values, uses: [AppActivation] }) {
  initAppActivationOTPPage(records?: ResponseRecord[]): void {
    const { root, page } = this.context
    const reply = firstOf(records, maybe(codePage))
    if (!reply) return
    this.keepSession(records)
    this.smsOTPMessage = reply.SMSOTP
    this.regenerateOTPTimeoutInSeconds = reply.regenerateOTPTimeoutInSeconds
    this.activeDevice = this.maxDeviceCount = 0
    this.takeDeviceCounts(records)

    if (reply.isActivatedUser) {
      const { ERROR_MESSAGE, BUTTON_TEXT } = root.appLiterals.APP
      root.showConfirmBox(ERROR_MESSAGE.ACTIVE_USER, BUTTON_TEXT.OK, '', () =>
        page.setGlobalEvent('onLoginClick'),
      )
    }
    if (!root.isUserLoggedIn && !this.isForgotMPINClick && this.needsPlace()) page.setEvent('onMaxDeviceInfo')
  }

  disableOTPClick(): void {
    const { root } = this.context
    root.restCodeLink(this.regenerateOTPTimeoutInSeconds, isOpen => (this.otpLinkenable = isOpen))
  }

  /** For a bank's own workflow: the token of the session. @forBanks */
  get mparam(): string | undefined {
    return this.context.root.fields.corvaneMbParam
  }

  keepSession(records?: ResponseRecord[]): void {
    this.sessionId = firstOf(records, { sessKey: '' }).sessKey || this.sessionId
  }

  /** The customer wants to give up a phone for this one. */
  setMaxDevice(): void {
    this.isMaxDevice = true
  }

  /** Takes the numbers of phones, of which a later reply may bring newer ones. */
  takeDeviceCounts(records?: ResponseRecord[]): void {
    const { userActivatedDeviceCount, maxDeviceCount } = firstOf(records, deviceCounts)
    this.activeDevice = userActivatedDeviceCount ?? this.activeDevice
    this.maxDeviceCount = maxDeviceCount ?? this.maxDeviceCount
  }

  /** The customer has to give up a phone before this one can be activated. */
  needsPlace(): boolean {
    return this.maxDeviceCount > 0 && this.activeDevice >= this.maxDeviceCount && !this.maxDeviceDeactivate
  }
}
