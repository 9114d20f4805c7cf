import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { Register } from '../register'
import { subject } from '../subjects'
import { Journey } from './Journey'

const values = () => ({
  /** What the bank wants of the user: "Login", "Activation" of this phone, or else the password. */
  onlineRegisterNavigate: '',
  /** By which the bank knows this phone, when it has been activated for the user before. */
  client_Id: '',
})

/** Somebody who has a user ID, from internet banking or from another phone. */
export class ExistingUser extends subject({ values, uses: [Register, Journey] }) {
  responseExistingUser(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe({ whereToNavigate: '' }))
    if (!reply) return
    this.onlineRegisterNavigate = reply.whereToNavigate
    if (!this.onlineRegisterNavigate) return this.sendToSignIn('CONTACT_BANK')
    this.keepSession(reply)
    this.onlineRegisterMode()
  }

  onlineRegisterMode(): void {
    if (this.onlineRegisterNavigate === 'Login') this.sendToSignIn('USER_MOBILE_REG')
    if (this.onlineRegisterNavigate === 'Activation') void this.activatePhone()
  }

  /** The customer wants the app beside internet banking. Answers the event that follows. */
  existingEBUserNavigation(): string {
    this.isEbUser = true
    return this.context.root.buildKind() === 'MPIN' ? 'onYesClickForMPIN' : 'onYesClick'
  }

  private sendToSignIn(reason: 'CONTACT_BANK' | 'USER_MOBILE_REG'): void {
    const { root, page } = this.context
    const { ERROR_MESSAGE, BUTTON_TEXT } = root.appLiterals.APP
    root.showConfirmBox(ERROR_MESSAGE[reason], BUTTON_TEXT.OK, '', () => page.setGlobalEvent('onLoginClick'))
  }

  private async activatePhone(): Promise<void> {
    const { root, page } = this.context
    this.isActivation = 'true'
    const known = await root.appActivation.askForUser(this.loginModel.userId)
    if (!known) return root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.PHONE_NOT_READY)
    if (known.status) this.client_Id = known.clientID
    page.setEvent('onNavToAppActivation')
  }
}
