import { askAuthenticator } from '@/plugins/authenticator'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'

/** A customer who has forgotten the MPIN begins with the user ID: only a phone that is activated can get another. */
export class ForgottenMpin extends subject({ uses: [AppActivation] }) {
  /** Whether this phone is activated for the user, and by which name the bank then knows it. */
  async askForUser(userID: string): Promise<{ status: boolean; clientID: string } | undefined> {
    const { root } = this.context
    root.showProcessingOverlay = true
    return askAuthenticator('userExist', { userID }, { status: false, clientID: '' })
      .catch(() => undefined)
      .finally(() => (root.showProcessingOverlay = false))
  }

  async checkUserMPINExistance(): Promise<void> {
    const { root, page } = this.context
    const { ERROR_MESSAGE } = root.appLiterals.APP
    if (!this.userId) return page.setEvent('onAppActivationProceedClick')

    const answer = await this.askForUser(this.userId)
    if (!answer) return root.showErrorPopup(ERROR_MESSAGE.PHONE_NOT_READY)
    if (answer.status) this.clientId = answer.clientID
    if (!this.isForgotMPINClick) return
    if (answer.status) return page.setEvent('onAppActivationProceedClick')
    root.showErrorPopup(ERROR_MESSAGE.ACTIVATE_USER)
    page.setEvent('onCustomerIdCancelClick')
  }
}
