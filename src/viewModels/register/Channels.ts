import { toRaw } from 'vue'
import { firstOf, maybe, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { credentialRules } from '@/utils/validation/credentialRules'
import { later, subject } from '../subjects'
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

/** This app. */
export const APP_CHANNEL = 'G'

/** Which channels want a password of their own. */
const REQUIRED: Partial<Record<string, 'isSMSAuthRequired' | 'isUSSDAuthRequired' | 'isEBankAuthRequired'>> =
  { S: 'isSMSAuthRequired', U: 'isUSSDAuthRequired', I: 'isEBankAuthRequired' }

const nothingChosen = () => ({
  selectedChannelArray: [] as string[],
  deselectedChannelArray: [] as string[],
  /** The same, with commas in between. */
  selectedChannelStr: '',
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
  /** The records from which these were read. */
  channelOffer: later<ResponseRecord[]>(),
})

function remove(code: string, codes: string[]): void {
  const at = codes.indexOf(code)
  if (at >= 0) codes.splice(at, 1)
}

/** The ways to bank that a customer chooses: all of them while registering, and afterwards what is to change. */
export class Channels extends subject({ values, uses: [Rules] }) {
  /** Who comes back to the page finds on it what was chosen from the same offer. */
  responseRegisterOnlineChannelSelection(records?: ResponseRecord[]): void {
    const { userId, channelList } = firstOf(records, offerReply)
    if (!channelList || toRaw(this.channelOffer) === records) return
    const isRegistering = !this.context.root.isUserLoggedIn
    const channelArray = channelList
      .map(one => ({ ...one, channelCode: one.channelCode || one.channalCode }))
      .filter(({ channelCode }) => channelCode)
      .map(one => {
        const isTaken = one.selectionStatus === '1' || (isRegistering && one.channelCode === APP_CHANNEL)
        return { ...one, isChecked: isTaken }
      })
    Object.assign(this, nothingChosen(), { channelOffer: records, UserId: userId, channelArray })
    if (!isRegistering) return
    for (const { channelCode, isChecked } of channelArray) {
      if (isChecked) this.selectedChannelArray.push(channelCode)
      this.ShowNote(channelCode, isChecked)
    }
    this.renewTexts()
  }

  updateChannel(code: string, isTicked: boolean): void {
    const { root, page } = this.context
    const isRegistered = this.find(code)?.selectionStatus === '1'
    const flag = REQUIRED[code]
    // Who takes a channel again after all has its password already.
    if (flag) this[flag] = isTicked && !isRegistered
    if (code === APP_CHANNEL && root.isUserLoggedIn) return page.setEvent('onShowMessageClick')

    remove(code, this.selectedChannelArray)
    remove(code, this.deselectedChannelArray)
    if (isTicked) this.selectedChannelArray.push(code)
    else if (isRegistered || !root.isUserLoggedIn) this.deselectedChannelArray.push(code)
    this.renewTexts()
  }

  /** Internet banking has a password that is chosen elsewhere. */
  ShowNote(code: string, isTicked: boolean): void {
    if (code === 'I') this.isNoteRequired = isTicked
  }

  /** Gives up a channel that the customer has. */
  delSelectChannel(code: string): void {
    const given = this.find(code)
    if (given?.selectionStatus !== '1') return
    this.keepChannel(code)
    given.isChecked = false
    this.deselectedChannelArray.push(code)
    this.renewTexts()
  }

  /** Takes that back. */
  keepChannel(code: string): void {
    const kept = this.find(code)
    if (kept) kept.isChecked = true
    remove(code, this.selectedChannelArray)
    remove(code, this.deselectedChannelArray)
    this.renewTexts()
  }

  setPasswordRules(records?: ResponseRecord[]): void {
    const { smsRules, ussdRules, loginPasswordRules } = read(rulesReply, records?.[0])
    if (smsRules) this.smsRules = smsRules[0]
    if (ussdRules) this.ussdRules = ussdRules[0]
    if (loginPasswordRules) this.loginPasswordRules = loginPasswordRules[0]
  }

  private find(code: string): Channel | undefined {
    return this.channelArray.find(({ channelCode }) => channelCode === code)
  }

  private renewTexts(): void {
    this.selectedChannelStr = this.selectedChannelArray.join(',')
    this.deselectedChannelStr = this.deselectedChannelArray.join(',')
    this.showProceed = this.selectedChannelArray.length > 0
  }
}
