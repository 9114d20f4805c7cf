import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import type { ChosenDate } from '@/utils/format/dates'
import { openForm } from '../forms'
import { openingSetUp, type DebitAccount } from '../serviceRequests/depositReplies'
import { ViewModel, withValues } from '../ViewModel'

const LOWEST_AMOUNT = 50_000
const AMOUNT = /^\d+(\.\d\d?)?$/

const setUpRecord = { account: maybe(openingSetUp.account) }

const blank = () => ({
  accountNumber: '',
  /** Who has signed the cheque, as the bank knows from the account. */
  issuer: '',
  chequeNumber: '',
  /** The letters before its number. */
  chequeAlpha: '',
  chequeDate: '' as ChosenDate,
  chequeAmount: '',
  /** The payee. */
  benName: '',
  /** The amount is none, or too low. */
  invalidAmountFlag: false,
})

/** The cheque that is being registered, and the accounts of which it can be. */
class Cheque extends withValues(() => ({ accountList: [] as DebitAccount[], ...blank() })) {
  /** An empty amount says nothing new: after a wrong one the hint stays until there is a right one. */
  checkAmount(amount: string): void {
    if (!amount) return
    this.invalidAmountFlag = !AMOUNT.test(amount) || Number(amount) < LOWEST_AMOUNT
    if (this.invalidAmountFlag) this.context.root.pageErrorArr['cm.pps.model.chequeAmount'] = 'emptyField'
  }
}

/** The form in which a cheque is registered. */
export class PositivePayForm extends ViewModel {
  model: Cheque = new Cheque(this.context)
  /** The customer comes back from the confirmation: what was entered stays. */
  isBack = false

  parseInitRequestMessage(reply: EngineReply): DebitAccount[] {
    openForm(this, firstOf(reply, setUpRecord).account, accountList => {
      Object.assign(this.model, blank(), { accountList })
      this.context.root.services.leaveWithoutAccounts(accountList, 'onServiceReqCloseClick')
    })
    return this.model.accountList
  }
}
