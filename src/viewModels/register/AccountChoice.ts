import { firstOf, maybe, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'

/** The bank names an account by `index` or by `accountIndex`. */
const account = {
  index: '',
  accountIndex: '',
  accountNumber: '',
  accountType: '',
  accountStatus: '',
}

interface Choice {
  accountIndex: string
  accountNumber: string
  accountType: string
  accountStatus: string
  isChecked: boolean
}

const values = () => ({
  accounts: [] as Choice[],
  selectedAcArray: [] as string[],
  /** For a bank's own workflow: what came with the page for the USSD PIN. */
  channelPwdModel: { flag: '' },
  /** The chosen accounts as they are sent, with commas in between. */
  selectedAcStr: '',
  /** The bank's words at the end, or when there is nothing to choose. */
  message: '',
})

/** Which accounts somebody who registers wants to see in the app. At first it is all of them. */
export class AccountChoice extends subject({ values }) {
  responseRegisterOnlineAccountSelection(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe({ accountList: maybe([account]), message: '' }))
    if (!reply) return
    this.message = reply.message
    if (reply.accountList) this.offer(reply.accountList)
  }

  /** The page for the USSD PIN may bring the accounts already. */
  responseRegisterOnlinechannelPassword(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe({ selfEnrollAccountList: maybe([account]), flag: '' }))
    if (!reply) return
    this.channelPwdModel.flag = reply.flag
    if (reply.selfEnrollAccountList) this.offer(reply.selfEnrollAccountList)
  }

  private offer(accounts: Read<typeof account>[]): void {
    this.accounts = accounts
      .map(({ index, accountIndex, ...others }) => ({
        ...others,
        accountIndex: accountIndex || index,
        isChecked: true,
      }))
      .filter(({ accountIndex }) => accountIndex)
    this.select(this.accounts.map(({ accountIndex }) => accountIndex))
  }

  updateAccountList(accountIndex: string, isTicked: boolean): void {
    const others = this.selectedAcArray.filter(index => index !== accountIndex)
    this.select(isTicked ? [...others, accountIndex] : others)
  }

  /** Who leaves all accounts ticked has nothing to choose. */
  setEventDuringOnlineAccountSelection(): string | undefined {
    if (this.selectedAcStr) {
      const isAll = this.selectedAcArray.length === this.accounts.length
      return isAll ? 'onAccountSkipClick' : 'onAccountSelectionClick'
    }
    const { root } = this.context
    root.showErrorPopup(root.appLiterals.APP.ERROR_MESSAGE.SELF_ENROLLMENT_NO_ACCOUNT_SELECTION)
    return undefined
  }

  initSuccessMessage(records?: ResponseRecord[]): void {
    this.message = firstOf(records, { message: '' }).message
  }

  private select(indices: string[]): void {
    this.selectedAcArray = indices
    this.selectedAcStr = indices.join(',')
  }
}
