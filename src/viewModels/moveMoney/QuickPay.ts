import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { type ProcessedMoney } from '@/utils/format/amounts'
import { IFSC_LENGTH } from '@/utils/validation/ifsc'
import { openForm } from '../forms'
import { LookUp } from '../LookUp'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { AdhocIMPS } from './adhocIMPS'
import { moveMoneyType } from './enumerations'
import { accountHolder, mobilePreview } from './quickPayReplies'
import { transferOffer, type BankBranch, type TransferOffer } from './replies'

const values = (context: ViewModelContext) => ({
  adhocIMPS: new AdhocIMPS(context),
  /** Whoever is paid becomes a payee. */
  savePayee: false,
  /** The customer comes back to the form, which then keeps what it has. */
  isQuickPayBack: false,
  /** The mobile number that is paid, as the bank has understood it. */
  paidNumber: '',
  ifscBankBranchList: [] as BankBranch[],
  ifscCheck: new LookUp(context, { event: 'onValidateIFSC' }),
})

/** Payments to somebody who is no payee, in as few steps as can be. What they hold is in `common`. */
export class QuickPay extends subject({ values }) {
  /**
   * Sets up the first page of each way to pay. Unless the customer comes back to it, also after a failure, nothing is left of
   * the last time.
   */
  beginQuickPay(records?: ResponseRecord[]): void {
    const { root } = this.context
    const { moveMoney } = root
    root.resetPageError()
    // Once the accounts are gone, what is left belongs to an earlier payment: this one could not begin.
    if (!moveMoney.common.ownAccounts.length) this.forgetQuickPay()
    const begin = () => {
      this.forgetQuickPay()
      moveMoney.transfers.initSchedulePayPage(records)
      moveMoney.common.currency = root.appVersionDetails.currency
    }
    const findAnew = ({ fromAccountsList }: TransferOffer) => moveMoney.common.takeAccounts(fromAccountsList)
    openForm(this, firstOf(records, maybe(transferOffer)), begin, findAnew, 'isQuickPayBack')
    moveMoney.setPPFDate()
  }

  /** Lets `raise` ask whose account was typed. Until the bank says so it is nobody's, least of all that of the last one. */
  submitToAccount(raise: () => void): void {
    const { moveMoney, payee } = this.context.root
    const { common, transfers } = moveMoney
    common.toName = payee.payeeModel.adhocNickName = ''
    this.savePayee = false
    transfers.submit(raise)
  }

  /** Takes whose account the bank has found. A later reply says nothing of it, and changes nothing. */
  quickPayParseResponse(records?: ResponseRecord[]): void {
    const holder = firstOf(records, maybe(accountHolder))
    if (!holder) return
    const { moveMoney, payee } = this.context.root
    const { common } = moveMoney
    common.toName = holder.BENF_NAME || common.toName
    common.toAccountString = holder.BNF_ACCT_NUMBER || payee.payeeModel.adhocAccountNumber
  }

  /** Sets up the confirmation of each way to pay. */
  confirmQuickPay(records?: ResponseRecord[]): void {
    const { common, transfers } = this.context.root.moveMoney
    transfers.initAuthPage(records)
    this.paidNumber = firstOf(records, mobilePreview).mobileNo || common.mobileNumber
  }

  /** Asks for the bank of a complete IFSC. Resolves when the bank is known. */
  validateIFSC(): Promise<void> {
    const { root } = this.context
    const { common, transfers } = root.moveMoney
    common.bankIdentifier = common.bankIdentifier.toUpperCase()
    return this.ifscCheck.ask(
      () => (common.bankIdentifier.length === IFSC_LENGTH ? common.bankIdentifier : ''),
      () => (common.bankName = []),
      ({ responsesList }) => {
        // For a code that it doesn't know, a bank may leave out the list.
        if (firstOf(responsesList, transferOffer).bankDetails) transfers.initSchedulePayPage(responsesList)
        if (!common.bankName[0]) root.pageErrorArr['moveMoney.common.bankIdentifier'] = 'notValid'
      },
    )
  }

  /** Lets `raise` send a payment by IFSC when the bank is known. Otherwise the customer learns why it is not sent. */
  async submitByIfsc(raise: () => void): Promise<void> {
    const { root } = this.context
    const { common, transfers } = root.moveMoney
    void this.validateIFSC()
    await this.ifscCheck.settle()
    if (common.bankName[0] || common.bankIdentifier.length < IFSC_LENGTH) return transfers.submit(raise)
    const { IFSC_ERR } = root.appLiterals.APP.MOVE_MONEY.LANDING_PAGE
    root.showAlertReturnSamePage(this.ifscCheck.fault || IFSC_ERR)
  }

  /** Lets `raise` send a payment by mobile number, unless that is nobody's. */
  submitByMobile(raise: () => void): void {
    const { root } = this.context
    const { common, transfers } = root.moveMoney
    if (!common.mobileNumberTestFlag) return transfers.submit(raise)
    const { INVALID_MOBILE } = root.appLiterals.APP.MOVE_MONEY.LANDING_PAGE.QUICK_PAY
    root.refuseField('moveMoney.common.mobileNumber', INVALID_MOBILE)
  }

  selectBankfromMMID(): void {
    const { moveMoney, payee } = this.context.root
    const bank = payee.common.BankList1.find(({ MMID }) => MMID === moveMoney.common.toName)
    if (bank) moveMoney.common.BankName = bank.BankName
  }

  /** Whether the balance covers the amount. Tells the customer when it doesn't. @forBanks */
  amountcheck(entered: string | number, { rs, seperator, ps }: ProcessedMoney): boolean {
    const { root } = this.context
    const isCovered = !(Number(entered) > Number(`${rs}${seperator}${ps}`.replaceAll(',', '')))
    if (!isCovered) root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.amterror)
    return isCovered
  }

  /** Takes the branches that a search by bank has found, and empties its fields. @forBanks */
  IfscSearchByBankName(records?: ResponseRecord[]): void {
    const { payeeModel } = this.context.root.payee
    payeeModel.ifscInputBankName = payeeModel.ifscInputBranchName = ''
    this.ifscBankBranchList = firstOf(records, transferOffer).bankDetails ?? []
  }

  private forgetQuickPay(): void {
    const { moveMoney, payee } = this.context.root
    moveMoney.transfers.clearTransfersData()
    moveMoney.utils.clearCommonData()
    moveMoney.beginTransfer(moveMoneyType.AdhocTransfer)
    payee.payeeModel.resetPayeeModel()
    this.savePayee = this.isQuickPayBack = false
    this.ifscCheck.forget()
  }
}
