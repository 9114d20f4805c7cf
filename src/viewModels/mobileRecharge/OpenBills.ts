import { firstIndex, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn } from '@/utils/format/amounts'
import { accountAnew, keepsEntries, openForm } from '../forms'
import { asOwnAccounts } from '../moveMoney/billPayment/replies'
import { subject } from '../subjects'
import { Confirmation } from './Confirmation'
import { openBillList, payingAccounts, type OpenBill } from './registeredBillerReplies'
import { RegisteredBillers } from './RegisteredBillers'

const values = () => ({
  /** The replies with the bills, with the accounts that can pay, and to the payment. */
  viewNPayList: {} as EngineReply,
  viewNPayFromAcntList: {} as EngineReply,
  viewNPayResponse: {} as EngineReply,
  billID: '',
  billBeneficiaryName: '',
  billDueDate: '',
  /** Amount, a blank, currency code. */
  billAmount: '',
  billcurrency: '',
  /** What is paid, as its field holds it and as it is sent. */
  billAmountNew: '',
  billAmountDisplay: '',
})

/** The bills that the customer's billers have sent to the bank. */
export class OpenBills extends subject({ values, uses: [Confirmation, RegisteredBillers] }) {
  /** Before the bank is asked for any of them: what it leaves out must not be what it has sent before. */
  forgetBillersAndBills(): void {
    this.isBack = false
    this.addBillerInitSuccessResponse([{ billerList: [] }])
    this.viewBillerList = this.viewNPayList = {}
  }

  /** Bills and billers come anew with each visit: a paid bill must not look open. On the way back they are still there. */
  openBillList(reply: EngineReply): void {
    if (!keepsEntries(this, reply.responsesList)) this.viewNPayList = {}
    this.loadViewNPayList(reply)
  }

  openDeletionList(reply: EngineReply): void {
    if (!keepsEntries(this, reply.responsesList)) this.viewBillerList = {}
    this.loadViewBillerList(reply)
  }

  /** A reply without bills leaves the list that is held. */
  loadViewNPayList(reply: EngineReply): void {
    if (firstOf(reply, openBillList).billerList) this.viewNPayList = reply
  }

  get openBills(): OpenBill[] {
    return firstOf(this.viewNPayList, openBillList).billerList ?? []
  }

  chooseToPay({ billerIndex, billID, billBeneficiaryName, billDueDate, billAmount }: OpenBill): void {
    Object.assign(this, { billID, billBeneficiaryName, billDueDate, billAmount })
    this.selectedPayeeIndex = billerIndex
    this.isBack = false
    this.beginBill({})
  }

  loadViewNPayFromAcntList(reply: EngineReply): void {
    openForm(
      this,
      firstOf(reply, payingAccounts).fromAccountDetails && reply,
      accounts => this.beginBill(accounts),
      accounts => this.findBillPayerAnew(accounts),
    )
  }

  private beginBill(accounts: EngineReply): void {
    this.viewNPayFromAcntList = accounts
    this.selectedAccount = firstIndex(this.billAccounts)
    this.billcurrency = this.context.root.appVersionDetails.currency
    this.billAmountNew = amountIn(this.billAmount)
  }

  private findBillPayerAnew(accounts: EngineReply): void {
    const before = this.billAccounts
    this.viewNPayFromAcntList = accounts
    this.selectedAccount = accountAnew(this.selectedAccount, before, this.billAccounts)
  }

  get billAccounts(): OwnAccount[] {
    return asOwnAccounts(firstOf(this.viewNPayFromAcntList, payingAccounts).fromAccountDetails ?? [])
  }

  handleUIAmt(): void {
    const { CurrencyConfigProcessor } = this.context.services
    this.billAmountNew = CurrencyConfigProcessor.plainAmount(this.billAmountNew, this.billcurrency)
    this.billAmountDisplay = this.billAmountNew
  }

  /** The day of the payment stands among the fields of transfers. */
  preparePayment(): void {
    const { common, utils } = this.context.root.moveMoney
    this.onAuthClick()
    common.displayDate = this.context.root.businessDay()
    utils.populateCurrentDateDetails()
  }

  /** A reply without words leaves none of the last payment. */
  loadViewNPaySuccessResponse(reply: EngineReply): void {
    this.viewNPayResponse = reply
  }
}
