import dayjs from 'dayjs'
import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn, tellsOfError } from '@/utils/connection/records'
import { dateOf } from '@/utils/format/dates'
import { amountIn } from '@/utils/format/amounts'
import { currencyIn } from '../../bankMoney'
import { later, subject } from '../../subjects'
import { authMode, authModeOf, moveMoneyType } from '../enumerations'
import { presentedBill, type PendingBill, type RejectedBill } from '../replies'
import { UnderWay } from '../transfers/UnderWay'
import { billerTitle, ChosenBiller } from './ChosenBiller'
import { asOwnAccounts, billResult, pendingBillOffer } from './replies'

type Origin = 'None' | 'ViewPage' | 'DetailsPage' | 'LandingPage'

export const noPendingBills = () => ({
  pendingBillsList: [] as PendingBill[],
  rejectedBillList: [] as RejectedBill[],
  selectedRejectedBill: later<RejectedBill>(),
  /** Where the customer chose to pay or reject the bill: in the list, in its details, or on the transfer home page. */
  pendingBillPayFrom: 'None' as Origin,
  /** The customer has confirmed the rejection, and the bank has answered. */
  isAuthSent: false,
  isBillRejected: false,
  /** For a bank's own workflow, which sets it on its way back from the payment. */
  backFromPayNow: false,
})

/** The bills that billers have presented, and those that the customer has rejected. */
export class PendingBills extends subject({ values: noPendingBills, uses: [UnderWay, ChosenBiller] }) {
  /** Before a bill is seen, paid or rejected. From its details on it is the one that is open. */
  beginBill(from: Origin, bill?: PendingBill): void {
    const { moveMoney, common } = this
    // The rejection has no form before its confirmation, which would show the approvers of the last request.
    this.context.root.resetAuthorisation()
    moveMoney.beginPayment(moveMoneyType.PendingBillPayment, bill?.billIndex ?? common.toIndex)
    if (bill) this.selectedBiller = bill
    this.pendingBillPayFrom = from
    this.isAuthSent = this.isBillRejected = common.isStatusError = false
  }

  /** A date, or the word for today. */
  dueDateDisplayString(dueDate: string): string {
    const { root } = this.context
    return dayjs(root.businessDay()).isSame(dateOf(dueDate, root.userDateFormat), 'day')
      ? root.appLiterals.APP.MOVE_MONEY.PENDINGBILLS_LISTPAGE.TEXT_TODAY
      : dueDate
  }

  /** When the chosen bill is due, as a date or the word for today. @forBanks */
  get dueDateString(): string | undefined {
    const { billDueDate, dueDate } = this.selectedBiller ?? {}
    const due = billDueDate || dueDate
    return due && this.dueDateDisplayString(due)
  }

  initPendingBillViewPage(records?: ResponseRecord[]): void {
    const told = read(presentedBill, records?.[1])
    // The way back from the payment brings a reply about that, or none.
    if (billerTitle(told)) this.selectedBiller = told
  }

  initPendingBillRejectPage(records: ResponseRecord[] = []): void {
    const { common } = this
    this.initPendingBillViewPage(records)
    if (!proofIn(records.slice(0, 3))) return
    common.authType = authModeOf(proofIn(records[2]))
    common.isAuthSet = common.authType !== authMode.None
  }

  initPendingBillRejectAfterAuth(records?: ResponseRecord[]): void {
    const [first] = records ?? []
    const { errorMessage } = read({ errorMessage: '' }, first)
    this.common.isStatusError = tellsOfError(first)
    this.common.successMessage = this.common.isStatusError ? errorMessage : read(billResult, first).ebMessage
    this.isBillRejected = true
  }

  /** The list has told all about the bill: a bank whose reply tells more takes it in here. @forBanks */
  initRejectedBillDetailsPage(_records?: ResponseRecord[]): void {}

  getMessageOkEvent(): string {
    return this.common.isStatusError ? 'onErrorRejectOkClick' : 'onRejectBillMessageOkClick'
  }

  /** Fills the payment's form. From the details all comes in one record, otherwise the bill stands before the accounts. */
  protected offerPendingBill(records?: ResponseRecord[]): void {
    const { common, selectedBiller = {} } = this
    const isFromDetails = this.pendingBillPayFrom === 'DetailsPage'
    const [bill, offer] = [1, 2].map(at => read(pendingBillOffer, records?.[isFromDetails ? 0 : at]))
    if (!bill || !offer || this.pendingBillPayFrom === 'None') return
    const isScanned = this.scanQRCode && this.pendingBillPayFrom === 'LandingPage'
    const { billerCurrency, billerAmount } = isScanned ? this.billerDataFromQRCode : bill

    common.takeAccounts(asOwnAccounts(offer.fromAccountDetails))
    common.currencyList = common.sortCurrency(offer.currencyList)
    common.currency = common.settledCurrency(
      common.currencyList,
      billerCurrency || currencyIn(this.context, billerAmount),
    )
    common.displayAmt = amountIn(billerAmount)
    if (isScanned) common.toAccountString = this.billerDataFromQRCode.billerName
    else common.toAccountString = selectedBiller.billBeneficiaryName || billerTitle(selectedBiller)
  }
}
