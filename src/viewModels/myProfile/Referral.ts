import { shareMessage } from '@/plugins/native'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { filled } from '@/utils/format/filled'
import { pickContact, readMobile, type PickedContact } from '../contacts'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'

const nobody = () => ({
  fullName: '',
  /** Ten digits. */
  number: '',
  /** The friend is one of the phone's contacts, who shows with a given name and its first letter. */
  isFromContact: false,
  name: '',
  alpha: '',
  /** For a bank's own workflow: the phone doesn't tell it. */
  contactId: '',
})

const referral = () => ({
  ...nobody(),
  /** What the customer sends: to friends, or about one to the bank. */
  message: '',
  successMessage: '',
})

/** Friends who could use the app too. */
export class ReferAndShare extends subject({ values: referral }) {
  getMessage(): void {
    const { appLiterals, appVersionDetails } = this.context.root
    const { appStore: address = '' } = appVersionDetails.addresses
    this.message = filled(appLiterals.APP.OTHER_TEMPLATES.REFER_FRND_MSG, { address }).trimEnd()
  }

  /** Opens the phone's own sheet, which tells the customer all there is to tell. */
  shareOnline(message: string): void {
    const { Logger } = this.context.services
    shareMessage(
      () => Logger.info('The share sheet was closed'),
      () => Logger.info('The message could not be shared'),
      message,
    )
  }

  /** Who picks nobody keeps the friend that is there, whose number is then checked. */
  async getContact(): Promise<void> {
    const picked = await pickContact(this.context)
    if (picked) this.take(picked)
    this.getNumber(this.number)
  }

  private take({ name, number }: PickedContact): void {
    this.clearContactData()
    if (!number) return
    this.number = number
    if (!name) return
    // A shop has no given name.
    const shown = name.givenName || name.formatted
    const [alpha = ''] = shown
    Object.assign(this, {
      name: shown,
      alpha,
      fullName: name.formatted || shown,
      isFromContact: shown !== '',
    })
  }

  getNumber(written: string): void {
    this.number = readMobile(written, this.context)
  }

  clearContactData(): void {
    Object.assign(this, nobody())
  }

  /** Names the friend to the bank. */
  writeReferral(): void {
    this.message = `RefferingAFriend-${this.fullName}-Mbnumber-${this.number}`
  }

  initSuccesspage(record?: ResponseRecord): void {
    this.successMessage = firstOf(record && [record], { successMsg: '' }).successMsg
  }

  /** Goes on from the terms of payments by UPI, once they are accepted. @forBanks */
  confirmClick(): void {
    this.context.page.setGlobalEvent('onUPIClick')
  }
}

const values = (context: ViewModelContext) => ({ referAndShare: new ReferAndShare(context) })

export class Referral extends subject({ values }) {}
