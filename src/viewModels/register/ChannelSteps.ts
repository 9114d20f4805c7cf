import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import { Channels } from './Channels'
import { Journey } from './Journey'
import { Rules } from './Rules'

const named = { channelName: '' }
const changeReply = {
  enabledChannelList: maybe([named]),
  disabledChannelList: maybe([named]),
  auth: '',
  rules: [{ minLengthOfPassword: maybe(0) }],
}
const changed = { message: '', channelName: '' }

type Kind = 'sms' | 'ussd' | 'eb'

const atStart = () => ({
  /** The passwords that are with the bank. */
  smsEventInvoked: false,
  ussdEventInvoked: false,
  ebEventInvoked: false,
  /** The pages for passwords that have not opened yet. */
  smsFetchScreen: true,
  ussdFetchScreen: true,
  ebFetchScreen: true,
  /** The password that was asked for or sent last. */
  lastChannelStep: '' as Kind | '',
  /** "true" with the last password for SMS or USSD. */
  isFinalChannel: 'false',
  /** All passwords are set, and the bank was asked what it wants for the change. */
  invokedOnce: false,
  /** The bank has answered. It may want no proof. */
  authMode: false,
  /** For a bank's own workflow: the proof that it wants. */
  authType: '',
  /** For a bank's own workflow: how long a password must be. */
  passwordLength: later<number>(),
  enabledChannelList: [] as (typeof named)[],
  disabledChannelList: [] as (typeof named)[],
})

const values = () => ({ ...atStart(), registeredChannel: [] as (typeof changed)[] })

/** Leads from the chosen channels through the pages for their passwords, before sign-in and after it. */
export class ChannelSteps extends subject({ values, uses: [Rules, Journey, Channels] }) {
  beginChannelSteps(): void {
    Object.assign(this, atStart())
    this.resetData()
  }

  /** The bank has not taken a password: it has to be sent again. */
  repeatChannelStep(kind: Kind): void {
    this[`${kind}EventInvoked`] = false
    this.isFinalChannel = 'false'
  }

  /** Something has failed on the way from one page to the next: its password is asked for once more. */
  repeatLastChannelStep(): void {
    const { lastChannelStep: kind } = this
    if (!kind || this.invokedOnce) return
    this.repeatChannelStep(kind)
    this[`${kind}FetchScreen`] = true
  }

  /** Where the choice leads before sign-in. */
  setRegisterChannelEvent(): string {
    const { root, services } = this.context
    if (!this.selectedChannelArray.length) {
      root.showErrorPopup(root.appLiterals.APP.ERROR_MESSAGE.REG_CHANNEL)
      return ''
    }
    if (this.lacksSmsPassword) return 'gotoSMSAuthPage'
    if (this.lacksUssdPin) return 'gotoUSSDAuthPage'
    // Who has internet banking and takes only the app needs nothing more. Not every workflow ends it here.
    const last = 'onOtherChannelSelectionPreLoginClick'
    return this.isEbUser && services.ActionProcessor.isOnPage(last) ? last : 'gotoAccountsPage'
  }

  setChannelPwdPreLoginEvent(): string {
    this.setFinalChannelFlag()
    if (this.lacksSmsPassword) return 'gotoSMSAuthPreLoginPage'
    return this.lacksUssdPin ? 'gotoUSSDAuthPreLoginPage' : 'onOtherChannelSelectionPreLoginClick'
  }

  /** Sends the password that was typed for SMS or USSD. */
  sendChannelPassword(): void {
    if (this.context.root.isUserLoggedIn) this.setRegisterChannelEventPostLogin()
    else this.context.page.setEvent(this.setEventToSetSMSUSSDPassword())
  }

  setEventToSetSMSUSSDPassword(): string {
    const { isEbUser, lacksSmsPassword, lacksUssdPin } = this
    if (!lacksSmsPassword && !lacksUssdPin) return ''
    this.lastChannelStep = lacksSmsPassword ? 'sms' : 'ussd'
    this[`${this.lastChannelStep}EventInvoked`] = true
    this.setFinalChannelFlag()
    if (lacksSmsPassword && lacksUssdPin) return 'continuePasswordSetting'
    if (lacksSmsPassword) return isEbUser ? 'isEbUserGoToSMSPasswordPage' : 'onSMSChannelPasswordSubmitClick'
    return isEbUser ? 'isEbUserGoToUSSDPinPage' : 'onSuccessGotoUSSDChannelPasswordPage'
  }

  setFinalChannelFlag(): void {
    this.isFinalChannel = String(!this.lacksSmsPassword && !this.lacksUssdPin)
  }

  /** After sign-in each password takes two calls: the first opens its page, and the second sends it. */
  setRegisterChannelEventPostLogin(): void {
    this.context.page.setEvent(this.nextChannelEvent())
  }

  /**
   * For the page that asks for the proofs. Until all passwords are set it leads on to the next one, unless the bank has
   * refused the choice itself.
   */
  openChannelChange(records?: ResponseRecord[], hasFailed = false): void {
    this.authMode = this.invokedOnce && firstOf(records, maybe({})) !== undefined
    if (hasFailed) this.repeatLastChannelStep()
    if (!hasFailed || this.lastChannelStep) this.setRegisterChannelEventPostLogin()
    this.initSelectedChannelList(records)
  }

  /** Goes on where the page that asks for the proofs has come to nothing. */
  continueChannelChange(): void {
    this.context.page.setEvent(this.nextChannelEvent() || 'onOtherChannelSkipClick')
  }

  initSelectedChannelList(records?: ResponseRecord[]): void {
    const { enabledChannelList, disabledChannelList, auth, rules } = firstOf(records, changeReply)
    this.enabledChannelList = enabledChannelList ?? this.enabledChannelList
    this.disabledChannelList = disabledChannelList ?? this.disabledChannelList
    this.authType = auth || this.authType
    this.passwordLength = rules[0]?.minLengthOfPassword ?? this.passwordLength
  }

  channelSuccessMessage(records?: ResponseRecord[]): void {
    this.registeredChannel = read({ channelList: [changed] }, records?.[0]).channelList
    this.isEbUser = false
  }

  /** For a bank's own workflow: how many of the passwords for SMS and USSD it has. @forBanks */
  get countIfSmsOrUssd(): number {
    return Number(this.smsEventInvoked) + Number(this.ussdEventInvoked)
  }

  /** For a bank's own workflow: it has the first of these two. @forBanks */
  get eventInvoked(): boolean {
    return this.isSMSAuthRequired && this.isUSSDAuthRequired && this.smsEventInvoked
  }

  private get lacksSmsPassword(): boolean {
    return this.isSMSAuthRequired && !this.smsEventInvoked
  }

  private get lacksUssdPin(): boolean {
    return this.isUSSDAuthRequired && !this.ussdEventInvoked && this.ussdRules?.pinRequired === 'Y'
  }

  private nextChannelEvent(): string {
    const lacksLoginPassword =
      this.isEBankAuthRequired && !this.ebEventInvoked && this.context.root.buildKind() === 'MPIN'
    if (this.lacksSmsPassword) return this.isFirstCall('sms') ? 'smsPwdPage' : 'setSMSPassword'
    if (this.lacksUssdPin) return this.isFirstCall('ussd') ? 'ussdPinPage' : 'setUSSDPin'
    if (lacksLoginPassword) return this.isFirstCall('eb') ? 'ebPwdPage' : 'setEBPassword'
    if (this.invokedOnce) return ''
    this.invokedOnce = true
    return 'onOtherChannelSkipClick'
  }

  private isFirstCall(kind: Kind): boolean {
    const isFirst = this[`${kind}FetchScreen`]
    this.lastChannelStep = kind
    this[`${kind}FetchScreen`] = false
    this[`${kind}EventInvoked`] = !isFirst
    return isFirst
  }
}
