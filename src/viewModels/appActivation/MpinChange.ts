import { askAuthenticator } from '@/plugins/authenticator'
import { filled } from '@/utils/format/filled'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'
import { MpinRules } from './MpinRules'
import { NewMpin } from './NewMpin'
import { OldMpins } from './OldMpins'

const changed = { changeMPINDone: '', otp: '', clientID: '' }

const values = () => ({
  /** "FALSE" while the bank still has to confirm a new MPIN. */
  changeMPINDone: '',
  /** By which the phone vouches for a customer whose new MPIN is still to be confirmed. */
  otp: '',
})

/** Another MPIN for a customer who is signed in. */
export class MpinChange extends subject({ values, uses: [AppActivation, OldMpins, MpinRules, NewMpin] }) {
  async changePin(userId?: string): Promise<void> {
    const { root, page } = this.context
    const { ERROR_MESSAGE } = root.appLiterals.APP
    if (!this.oldMPIN || !this.userMPIN || !this.confirmMPIN) {
      this.clearSetMPINData()
      return page.setEvent('onSubmitClick')
    }
    if (this.userMPIN !== this.confirmMPIN) {
      root.showErrorPopup(ERROR_MESSAGE.MPINS_DIFFER)
      return this.clearSetMPINData()
    }
    this.userId = userId || this.userId || root.fields.corvaneUserCorporateId
    if (!this.mpinRulesValidator()) return this.clearSetMPINData()

    // Should the bank refuse, the phone stays activated, also where that has just been done.
    this.licenseStoreSuccess = 'FALSE'
    root.showProcessingOverlay = true
    try {
      if (await this.isOldMPIN()) {
        const values = { ...ERROR_MESSAGE, count: this.refusedMPINs }
        return this.refuseOldMPIN(filled(ERROR_MESSAGE.MPIN_KEPT, values))
      }
      const request = { oldPin: this.oldMPIN, userID: this.userId, newPin: this.userMPIN }
      const answer = await askAuthenticator('change', request, changed)
      if (!answer) return root.showErrorPopup(ERROR_MESSAGE.MPIN_NOT_CHANGED)
      this.changeMPINDone = answer.changeMPINDone
      this.otp = this.isUnconfirmed ? answer.otp : ''
      this.clientId = this.isUnconfirmed ? answer.clientID : ''
    } catch {
      return root.showErrorPopup(ERROR_MESSAGE.MPIN_UPDATE_ERROR)
    } finally {
      root.showProcessingOverlay = false
    }
    if (this.isUnconfirmed) {
      // Until the bank has answered, nobody knows which MPIN counts: a finger is set up with neither.
      this.renewSecret('')
      return page.setEvent('onSubmitClick|root.appActivation.keepConfirmedMPIN')
    }
    void this.keepMPINForFinger()
    page.setEvent('onSubmitClick|root.appActivation.keepMPIN')
    // Should the bank not be reached, the next try begins with the MPIN by which the phone goes now.
    this.oldMPIN = this.userMPIN
  }

  keepConfirmedMPIN(): void {
    void this.keepMPINForFinger()
    this.keepMPIN()
    this.otp = ''
  }

  /** The bank has to agree first. Most phones have changed the MPIN before it hears of that, whatever it says then. */
  get isUnconfirmed(): boolean {
    return this.changeMPINDone === 'FALSE'
  }
}
