import { askAuthenticator } from '@/plugins/authenticator'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'

/** A customer who has forgotten the MPIN begins with the user ID: only a phone that is activated can get another. */
export class ForgottenMpin extends subject({ uses: [AppActivation] }) {
  async checkUserMPINExistance(): Promise<void> {
    const { root, page } = this.context
    const { ERROR_MESSAGE } = root.appLiterals.APP
    if (!this.userId) return page.setEvent('onAppActivationProceedClick')

    root.showProcessingOverlay = true
    const answer = await askAuthenticator(
      'userExist',
      { userID: this.userId },
      { status: false, clientID: '' },
    )
      .catch(() => undefined)
      .finally(() => (root.showProcessingOverlay = false))
    if (!answer) return root.showErrorPopup(ERROR_MESSAGE.PHONE_NOT_READY)
    if (answer.status) this.clientId = answer.clientID
    if (!this.isForgotMPINClick) return
    if (answer.status) return page.setEvent('onAppActivationProceedClick')
    root.showErrorPopup(ERROR_MESSAGE.ACTIVATE_USER)
    page.setEvent('onCustomerIdCancelClick')
  }
}
