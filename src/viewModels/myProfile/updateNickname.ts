import { firstOf, maybe, needed, nickName, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { openForm } from '../forms'
import { subject } from '../subjects'

const account = {
  /** What the bank knows the account by. */
  accountNumberValue: needed(''),
  accountNumber: '',
  subAccountTypeDesc: '',
  accountNickName: nickName,
}
const namedAccounts = { updateNickName: maybe([account]) }
export type NamedAccounts = Read<typeof namedAccounts>
type Named = NonNullable<NamedAccounts['updateNickName']>

/** Between the names that are sent as one text. */
const SEPARATOR = ','
/** What no name can have: the next one begins at a comma, and behind a bar the bank writes what is no name. */
const UNUSABLE = /[,|]/

const blank = () => ({
  /** All accounts, with the names as they are typed. */
  nicknameDetails: [] as Named,
  /** The accounts with a new name, as the bank has understood them. */
  submitNicknameDetails: [] as Named,
  /** Where the edited accounts stand in the list, the first that was edited first. */
  selectedIndexArray: [] as number[],
  /** The new names of the edited accounts. */
  selectedNicknameArray: [] as string[],
  /** The edited accounts as they are sent. */
  selectedIndexAsString: '',
  /** The new names as they are sent. */
  selectedNicknameAsString: '',
  /** A name was edited. */
  isDisabled: false,
  isNicknameModified: false,
  /** The names by the places of their accounts. The marks of the fields are named by them. */
  nickname: [] as string[],
  /** Not about names: the position of the channel whose user ID the customer has chosen to change. */
  lastupdatedIndex: '' as number | '',
})

const values = () => ({
  ...blank(),
  isBack: false,
  /** The list as it was when the customer went on to the confirmation. */
  tempNickNameList: [] as Named,
  // For a bank's own workflow.
  isLandingPage: true,
  /** The new names take a transaction password. */
  authStatus: false,
  transactionPassword: '',
})

/** The names that customers give their accounts. */
export class UpdateNickname extends subject({ values }) {
  clearNicknameDetails(): void {
    Object.assign(this, blank())
  }

  /** @forBanks */
  inputModified(): void {
    this.isNicknameModified = true
  }

  /** @forBanks */
  setFlag(flag: string): void {
    this.context.root.myProfile.updateFlag = flag
  }

  initNicknameDetails(records?: ResponseRecord[]): void {
    if (this.isBack) this.nicknameDetails = this.tempNickNameList
    openForm(this, firstOf(records, namedAccounts).updateNickName, offered => {
      this.clearNicknameDetails()
      this.nicknameDetails = offered.sort((one, other) =>
        one.subAccountTypeDesc.localeCompare(other.subAccountTypeDesc),
      )
    })
    this.nickname = this.nicknameDetails.map(({ accountNickName }) => accountNickName)
  }

  selectedChangeNicknameIndex(at: number): void {
    if (!this.selectedIndexArray.includes(at)) this.selectedIndexArray.push(at)
    this.isDisabled = true
  }

  updateNicknameModelData(at: number): void {
    this.nickname[at] = this.nicknameDetails[at]?.accountNickName ?? ''
  }

  /** Prepares what is sent. Answers whether it can be. */
  continueClick(): boolean {
    const { root } = this.context
    const faulty = this.selectedIndexArray.filter(at => UNUSABLE.test(this.nickname[at] ?? ''))
    for (const at of faulty) root.pageErrorArr[`myProfile.updateNickname.nickname[${at}]`] = 'notValid'
    if (faulty.length) {
      root.showAlertReturnSamePage(root.appLiterals.APP.MYPROFILE.UPDATENICKNAME.NO_COMMAS)
      return false
    }
    this.tempNickNameList = this.nicknameDetails
    this.selectedNicknameArray = this.selectedIndexArray.map(at => this.nickname[at] ?? '')
    this.selectedNicknameAsString = this.selectedNicknameArray.join(SEPARATOR)
    this.selectedIndexAsString = this.selectedIndexArray
      .map(at => this.nicknameDetails[at]?.accountNumberValue)
      .join(SEPARATOR)
    return true
  }

  submitNicknameResponseDetails(records?: ResponseRecord[]): void {
    const understood = firstOf(records, maybe(namedAccounts))
    if (!understood) return
    const edited = this.selectedIndexArray.map(at => this.nicknameDetails[at]!)
    this.submitNicknameDetails = understood.updateNickName?.length ? understood.updateNickName : edited
    this.authStatus = proofIn(records) === 'Transaction Password'
  }
}
