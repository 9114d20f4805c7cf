import { firstOf, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn, tellsOfError } from '@/utils/connection/records'
import { isApprovalRecord } from '../../corpInit'
import { subject } from '../../subjects'
import { namesOfDays } from '../entries'
import { authMode, authModeOf } from '../enumerations'
import { UnderWay } from '../transfers/UnderWay'
import { billerTitle, ChosenBiller } from './ChosenBiller'
import { billPreview, billResult, type BillPreview } from './replies'

/** The payment as the bank has understood it, the customer's consent, and the result. */
export class BillConfirmation extends subject({ uses: [UnderWay, ChosenBiller] }) {
  initAuthPage(records: ResponseRecord[] = []): void {
    const { common } = this
    const [first, second] = records
    if (!first || tellsOfError(first)) return
    common.responceList = withKnown(firstOf(records, billPreview), this.entered)
    this.moveMoney.utils.keepAsSent()
    common.toName = this.is('PendingBillPayment') ? common.toAccountString : billerTitle(this.selectedBiller)
    // From here on a scanned bill is paid like any other of its biller.
    if (this.is('AdhocBillPayment')) this.scanQRCode = false

    // Unlike a transfer's, a bill's second record decides, unless it is about the approval.
    common.authType = authModeOf(proofIn(second && !isApprovalRecord(second) ? second : first))
    common.isAuthSet = common.authType !== authMode.None
  }

  getAuthConfirmEvent(): string {
    const { isScheduleTransfer, frequencyType } = this.common
    if (this.is('PendingBillPayment')) return 'onPendingBillAuthConfirmClick'
    if (this.is('AdhocBillPayment')) {
      return isScheduleTransfer ? 'onAdhocScheduleBillPayAuthConfirmClick' : 'onAdhocBillPayAuthConfirmClick'
    }
    if (!this.is('BillPayment')) return ''
    if (!isScheduleTransfer) return 'onBillPayAuthenticationConfirmClick'
    return frequencyType === 'O' ? 'onScheduleBillPayAuthConfirmClick' : 'onRecurringBillPayAuthConfirmClick'
  }

  initSuccessPage(records?: ResponseRecord[]): void {
    this.common.successMessage = firstOf(records, billResult)[this.resultField()]
  }

  /** Stands where the bank doesn't repeat it: many payments must not look like one. */
  private get entered(): Partial<BillPreview> {
    const { common } = this
    const { frequency, holiday } = namesOfDays(common)
    const { noOfDays: nDays, installments: instalments, remarks } = common
    return { frequency, nDays, instalments, holidays: holiday, remarks }
  }

  private resultField() {
    if (this.moveMoney.transfers.isPayNowClick) return 'transferBeneficiaryResponse'
    if (this.is('PendingBillPayment')) return 'ebMessage'
    return this.is('AdhocBillPayment') ? 'adhocTransferResponse' : 'billerPayResponse'
  }
}
