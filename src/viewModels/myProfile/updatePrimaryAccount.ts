import { withChosen } from '@/utils/accounts/chosen'
import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { comesBack, openForm } from '../forms'
import { subject } from '../subjects'

const account = {
  index: needed(textOrNumber),
  /** "Y" for the account that comes first now. */
  isPrimary: '',
  accountNickName: nickName,
  accountNumber: '',
  subAccountType: '',
}
const primaryAccounts = { accountNumberList: maybe([account]) }
export type PrimaryAccounts = Read<typeof primaryAccounts>

const primaryChoice = { accountNumber: '', subAccountType: '', auth: maybe('') }
export type PrimaryChoice = Read<typeof primaryChoice>

type PrimaryAccount = Read<typeof account>

const values = () => ({
  primaryAccountDetails: [] as PrimaryAccount[],
  /** The account as the bank has understood the choice. */
  primaryAuthModel: { accountNumber: '', subAccountType: '' } as PrimaryChoice,
  responseText: '',
  /** For a bank's own workflow. */
  mode: '',
})

/** Chooses the account that comes first wherever the customer sees accounts. */
export class UpdatePrimaryAccount extends subject({ values }) {
  initPrimaryAccountDetails(records?: ResponseRecord[]): void {
    const { myProfile } = this.context.root
    myProfile.isClose = false
    openForm(myProfile, firstOf(records, primaryAccounts).accountNumberList, accounts => {
      this.primaryAccountDetails = accounts
      Object.assign(myProfile, { primaryAcc: '', checkPrimary: true })
      if (accounts.length) this.primaryAuthBack()
      else this.leaveWithoutAccounts()
    })
    if (myProfile.primaryAcc === 'NONE') this.primaryAuthBack()
  }

  /** Marks the chosen account in the list, before the choice is sent. */
  accountNumberHandler(): void {
    const { myProfile } = this.context.root
    if (Number(myProfile.primaryAcc) === -1) myProfile.primaryAcc = 'NONE'
    for (const one of this.primaryAccountDetails) {
      one.isPrimary = isSameIndex(one.index, myProfile.primaryAcc) ? 'Y' : 'N'
    }
  }

  /** Chooses the account that is marked in the list. */
  primaryAuthBack(): void {
    const current = this.primaryAccountDetails.find(({ isPrimary }) => isPrimary === 'Y')
    if (current) this.context.root.myProfile.primaryAcc = Number(current.index)
  }

  authResponse(records?: ResponseRecord[]): void {
    const choice = firstOf(records, maybe(primaryChoice))
    if (!choice || comesBack(this.context.root.myProfile)) return
    const chosen = this.primaryAccountDetails.find(({ isPrimary }) => isPrimary === 'Y')
    const { accountNumber, subAccountType } = chosen ?? choice
    choice.auth = proofIn(records) || choice.auth
    this.primaryAuthModel = withChosen(choice, { accountNumber, subAccountType }, 'accountNumber')
  }

  /** For a list of tick boxes of one name, of which one can be ticked. Any other change says nothing of a choice. */
  checkBoxhandler(event?: Event): void {
    const box = event?.target
    if (!(box instanceof HTMLInputElement)) return
    this.context.root.myProfile.checkPrimary = box.checked
    if (!box.checked) return
    for (const other of document.getElementsByName(box.name)) {
      if (other !== box && other instanceof HTMLInputElement) other.checked = false
    }
  }

  /** @forBanks */
  submitPrimaryAccountDetails(records?: ResponseRecord[]): void {
    this.responseText = firstOf(records, { successMessage: '' }).successMessage
  }

  private leaveWithoutAccounts(): void {
    const { root, page } = this.context
    const { ERROR_MESSAGE, BUTTON_TEXT } = root.appLiterals.APP
    root.showErrorPopup(ERROR_MESSAGE.NO_ACTIVE_ACC, BUTTON_TEXT.OK)
    page.setEvent('noPrimaryAccount')
  }
}
