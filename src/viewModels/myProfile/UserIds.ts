import { boundUser, keepBoundUser } from '@/plugins/boundUser'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { openForm } from '../forms'
import { subject } from '../subjects'
import { AccountNames } from './AccountNames'
import { KeychainCopy } from './KeychainCopy'

const channel = { channelId: '', channelName: '', userId: '' }
const offer = { masterId: '', channelList: [channel], warningMessage: '', isUserIdshared: '' }
const preview = { masterId: '', channelList: [channel], auth: '' }
const result = { successMessage: '', CHANNEL_ID: '', USER_ID: '' }

/** The way to bank that is this app. */
const THIS_APP = 'G'
/** The channels to which one signs in with a user ID. */
const SIGN_INS = ['I', THIS_APP]

/** How the user ID of the channel at a position is bound. */
export const userIdField = (at: number) => `myProfile.updateIdInitResponse.channelList[${at}].userId`

const change = () => ({
  /** The user IDs as they are typed, by the position of their channel. */
  Userid: [] as string[],
  /** The positions of the channels whose user ID was changed. */
  UserIndex: [] as number[],
  /** What is sent: the position of the channel, and its new user ID. */
  strUpdateIndex: '',
  strUpdateIds: '',
  isUserIdModified: false,
  /** The customer comes back to the form, which then keeps what was typed. */
  isBack: false,
  confirmResponse: read(preview, undefined),
  // For a bank's own workflow.
  editFlag: [] as boolean[],
  transactionPwD: '',
})

const values = () => ({
  updateIdInitResponse: {
    masterID: '',
    channelList: [] as (typeof channel)[],
    warningMessage: '',
    isUserIdshared: '',
  },
  /** The name of the channel that the customer has chosen. */
  updateIdModelName: '',
  updateIdModel: {
    ...change(),
    responseText: '',
    // For a bank's own workflow.
    masterID: '',
    channelList: '',

    get auth(): string {
      return this.confirmResponse.auth
    },

    inputModified(): void {
      this.isUserIdModified = true
    },

    resetUpdateIDModel(): void {
      Object.assign(this, change())
    },
  },
})

/** The customer changes the user ID with which they sign in to this app, or to internet banking. */
export class UserIds extends subject({ values, uses: [KeychainCopy, AccountNames] }) {
  /** The channels with a user ID, with their positions among all that the bank has named. */
  get userIdChannels() {
    return this.updateIdInitResponse.channelList
      .map((channel, at) => ({ channel, at }))
      .filter(({ channel }) => SIGN_INS.includes(channel.channelId))
  }

  /** How many user IDs were changed. @forBanks */
  get indexLoop(): number {
    return this.updateIdModel.UserIndex.length
  }
  /** @forBanks */
  get userIndexString(): string {
    return this.updateIdModel.strUpdateIndex
  }
  /** @forBanks */
  get userIdString(): string {
    return this.updateIdModel.strUpdateIds
  }
  /** @forBanks */
  get selectedUserIdChanged(): boolean {
    return this.updateIdModel.strUpdateIndex !== ''
  }

  initUpdateIdPage(records?: ResponseRecord[]): void {
    openForm(this.updateIdModel, firstOf(records, maybe(offer)), sent => {
      const { masterId: masterID, channelList, warningMessage, isUserIdshared } = sent
      this.updateIdInitResponse = { masterID, channelList, warningMessage, isUserIdshared }
      this.updateIdModel.resetUpdateIDModel()
      this.updateIdModel.Userid = channelList.map(({ userId }) => userId)
      this.updateIdModel.editFlag = channelList.map(() => false)
      const [first] = this.userIdChannels
      this.updateIdModelName = first?.channel.channelName ?? ''
      if (first) this.checkUserIdPreference(first.at)
    })
  }

  checkUserIdPreference(index: number): void {
    this.updateNickname.lastupdatedIndex = index
  }

  /** Takes what was typed, without blanks: a user ID has none. The field loses them when the customer goes on. */
  updateList(index: number): void {
    const typed = this.updateIdInitResponse.channelList[index]
    if (typed) this.updateIdModel.Userid[index] = typed.userId.replaceAll(/\s/g, '')
  }

  changeValue(index: number): void {
    const { UserIndex } = this.updateIdModel
    if (!UserIndex.includes(index)) UserIndex.push(index)
  }

  /** Goes on with the user ID of the chosen channel, once the customer has been told what that means. */
  convertToString(): void {
    const { root, page, services } = this.context
    const { MYPROFILE, ERROR_MESSAGE } = root.appLiterals.APP
    const texts = MYPROFILE.UPDATEUSERID
    const { updateIdModel: model } = this
    const { warningMessage, isUserIdshared } = this.updateIdInitResponse
    const { lastupdatedIndex: index } = this.updateNickname
    if (index === '' || !model.UserIndex.includes(index)) {
      return root.showErrorPopup(texts.CHECKED_USER_ID_NOT_MODIFIED)
    }
    model.strUpdateIndex = String(index)
    model.strUpdateIds = model.Userid[index] ?? ''
    if (!model.strUpdateIds) {
      root.pageErrorArr[userIdField(index)] = 'required'
      return root.showErrorPopup(ERROR_MESSAGE.FIELDS_REQUIRED)
    }

    const changed = this.updateIdInitResponse.channelList[index]!
    changed.userId = model.strUpdateIds
    model.confirmResponse = {
      masterId: this.updateIdInitResponse.masterID,
      channelList: [{ ...changed }],
      auth: '',
    }
    root.resetAuthorisation()
    if (isUserIdshared === 'Y') return page.setEvent('onUserIdEdit')
    services.UIControlsService.showDialogBox(
      warningMessage,
      texts.USER_ID_SHARED_WARNING_MSG,
      texts.YES_BTN,
      texts.NO_BTN,
      () => page.setEvent('onWarningNNConfirmClick'),
      () => {
        model.isBack = true
        page.setEvent('onNoClick')
      },
    )
  }

  /** What the bank doesn't repeat is as it was entered. */
  initUpdateIdConfirm(records?: ResponseRecord[]): void {
    const { masterId, channelList: repeated, auth } = firstOf(records, preview)
    const { confirmResponse: entered } = this.updateIdModel
    const [asked] = entered.channelList
    const channelList =
      asked && repeated.length < 2 ? [withKnown(read(channel, repeated[0]), asked)] : repeated
    this.updateIdModel.confirmResponse = withKnown({ masterId, channelList, auth }, entered)
    // Who leaves by the menu doesn't come back.
    this.updateIdModel.isBack = false
  }

  initUpdateIdSuccesspage(records?: ResponseRecord[]): void {
    const { successMessage, CHANNEL_ID, USER_ID } = firstOf(records, result)
    this.updateIdModel.responseText = successMessage
    this.updateIdModel.resetUpdateIDModel()
    if (CHANNEL_ID === THIS_APP && USER_ID) void this.signInAs(USER_ID)
  }

  /** No reply tells whether the bank has taken the new user ID. The phone vouches for the customer by either. */
  keepAskedUserId(): void {
    const asked = this.updateIdModel.confirmResponse.channelList.find(one => one.channelId === THIS_APP)
    if (asked) keepBoundUser(asked.userId, boundUser(this.context.root.fields.corvaneUserCorporateId))
  }

  /** What the phone knows of the customer goes by the user ID with which they sign in. */
  private async signInAs(userId: string): Promise<void> {
    const { root } = this.context
    const { fields, jsonStore } = root
    const former = fields.corvaneUserCorporateId
    if (userId === former) return
    if (root.myProfile.rememberUserID.rememberUserIDChk) {
      jsonStore.removeDoc(former)
      jsonStore.addDoc(userId)
    }
    root.forgetUserId(former, userId)
    keepBoundUser(userId, boundUser(former))
    // Somebody else may get the former user ID. The customer ID stays theirs.
    if (former !== fields.custid) keepBoundUser(former)
    fields.corvaneUserCorporateId = userId
    if (root.isTouchIDActivation) await this.updateKeychainUserId(former)
  }
}
