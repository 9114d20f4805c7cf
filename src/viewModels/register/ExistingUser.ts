import { readAnswer, vAzor, type RecordOrText } from '@/plugins/native'
import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { Register } from '../register'
import { subject } from '../subjects'
import { Journey } from './Journey'

interface KnownUser {
  /** Whether the phone has been activated for the user before. */
  status?: boolean
  clientID?: string
}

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
    if (this.onlineRegisterNavigate === 'Activation') this.activatePhone()
  }

  /** The customer wants the app beside internet banking. Answers the event that follows. */
  existingEBUserNavigation(): string {
    this.isEbUser = true
    const [, { BUILDTYPE }] = this.context.root.appVersionDetails.appConfigParams
    return BUILDTYPE === 'MPIN' ? 'onYesClickForMPIN' : 'onYesClick'
  }

  private sendToSignIn(reason: 'CONTACT_BANK' | 'USER_MOBILE_REG'): void {
    const { root, page } = this.context
    const { ERROR_MESSAGE, BUTTON_TEXT } = root.appLiterals.APP
    root.showConfirmBox(ERROR_MESSAGE[reason], BUTTON_TEXT.OK, '', () => page.setGlobalEvent('onLoginClick'))
  }

  private activatePhone(): void {
    const { root, page, services } = this.context
    this.isActivation = 'true'
    const asking = services.ActionProcessor.getCurrentPage()
    const settle = (answer?: KnownUser) => {
      // The customer may have left before the phone answered.
      if (services.ActionProcessor.getCurrentPage() !== asking) return
      if (!answer) return root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.PHONE_NOT_READY)
      if (answer.status) this.client_Id = answer.clientID ?? ''
      page.setEvent('onNavToAppActivation')
    }
    vAzor(
      answer => settle(readAnswer(answer as RecordOrText<KnownUser>)),
      () => settle(),
      'userExist',
      [{ userID: this.loginModel.userId }],
    )
  }
}
