import { firstOf, maybe, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { credentialRules } from '@/utils/validation/credentialRules'
import { openForm } from '../forms'
import { subject } from '../subjects'
import { Rules, ussdRules } from './Rules'

/** A way to bank. Some replies write its code in another way. */
const channel = { channelCode: '', channalCode: '', channelName: '', selectionStatus: '' }
type Channel = Read<typeof channel> & { isChecked: boolean }

const offerReply = { userId: '', channelList: maybe([channel]) }
const rulesReply = {
  smsRules: maybe([credentialRules]),
  ussdRules: maybe([ussdRules]),
  loginPasswordRules: maybe([credentialRules]),
}

/** The code of the channel that is this app. */
export const APP_CHANNEL = 'G'

/** Which channels want a password of their own. */
const REQUIRED: Partial<Record<string, 'isSMSAuthRequired' | 'isUSSDAuthRequired' | 'isEBankAuthRequired'>> =
  { S: 'isSMSAuthRequired', U: 'isUSSDAuthRequired', I: 'isEBankAuthRequired' }

const nothingChosen = () => ({
  selectedChannelArray: [] as string[],
  deselectedChannelArray: [] as string[],
  /** The taken channels as they are sent, with commas in between. */
  selectedChannelStr: '',
  /** The channels that were given up, as they are sent. */
  deselectedChannelStr: '',
  isSMSAuthRequired: false,
  isUSSDAuthRequired: false,
  isEBankAuthRequired: false,
  showProceed: false,
  isNoteRequired: false,
  /** The customer leaves this app. */
  isLogOut: false,
})

const values = () => ({
  ...nothingChosen(),
  UserId: '',
  channelArray: [] as Channel[],
  /** The customer comes back to the choice, which a workflow may ask for anew. */
  isBack: false,
})

/** The ways to bank that a customer chooses: all of them while registering, and afterwards what is to change. */
export class Channels extends subject({ values, uses: [Rules] }) {
  responseRegisterOnlineChannelSelection(records?: ResponseRecord[]): void {
    const { userId, channelList } = firstOf(records, offerReply)
    openForm(this, channelList, offered => this.beginChoice(userId, offered))
  }

  private beginChoice(UserId: string, channelList: Read<typeof channel>[]): void {
    const channelArray = channelList
      .map(one => ({ ...one, channelCode: one.channelCode || one.channalCode }))
      .filter(({ channelCode }) => channelCode)
      .map(one => ({ ...one, isChecked: one.selectionStatus === '1' }))
    Object.assign(this, nothingChosen(), { UserId, channelArray })
    if (this.context.root.isUserLoggedIn) return
    for (const { channelCode, isChecked } of channelArray) {
      if (isChecked || channelCode === APP_CHANNEL) this.chooseChannel(channelCode, true)
    }
  }

  /** Leads back to the choice by an event of the page. */
  returnToChannels(event: string): void {
    this.isBack = true
    this.context.page.setEvent(event)
  }

  updateChannel(code: string, isTicked: boolean): void {
    const { root, page } = this.context
    const flag = REQUIRED[code]
    // Who takes a channel again after all has its password already.
    if (flag) this[flag] = isTicked && !this.isRegistered(code)
    if (code === APP_CHANNEL && root.isUserLoggedIn) page.setEvent('onShowMessageClick')
    else this.chooseChannel(code, isTicked)
  }

  /** A note tells with what one signs in to internet banking. */
  ShowNote(code: string, isTicked: boolean): void {
    if (code === 'I') this.isNoteRequired = isTicked
  }

  /** Gives up a channel that the customer has. */
  delSelectChannel(code: string): void {
    if (this.isRegistered(code)) this.chooseChannel(code, false)
  }

  setPasswordRules(records?: ResponseRecord[]): void {
    const { smsRules, ussdRules, loginPasswordRules } = read(rulesReply, records?.[0])
    if (smsRules) this.smsRules = smsRules[0]
    if (ussdRules) this.ussdRules = ussdRules[0]
    if (loginPasswordRules) this.loginPasswordRules = loginPasswordRules[0]
  }

  /** Takes a channel or leaves it. What a signed-in customer doesn't have need not be left. */
  chooseChannel(code: string, isTaken: boolean): void {
    const channel = this.findChannel(code)
    if (channel) channel.isChecked = isTaken
    this.selectedChannelArray = this.selectedChannelArray.filter(other => other !== code)
    this.deselectedChannelArray = this.deselectedChannelArray.filter(other => other !== code)
    if (isTaken) this.selectedChannelArray.push(code)
    else if (this.isRegistered(code) || !this.context.root.isUserLoggedIn)
      this.deselectedChannelArray.push(code)
    this.selectedChannelStr = this.selectedChannelArray.join(',')
    this.deselectedChannelStr = this.deselectedChannelArray.join(',')
    this.showProceed = this.selectedChannelArray.length > 0
    this.ShowNote(code, isTaken)
  }

  private findChannel(code: string): Channel | undefined {
    return this.channelArray.find(({ channelCode }) => channelCode === code)
  }

  private isRegistered(code: string): boolean {
    return this.findChannel(code)?.selectionStatus === '1'
  }
}
