import { subject } from '../../subjects'
import { UnderWay } from './UnderWay'

/** Names the event that takes a filled bill payment to the bank. A bill that was presented can't be scheduled. */
export class BillEvents extends subject({ uses: [UnderWay] }) {
  getBillPayClickEvent(): string | undefined {
    const { paymentOption, isScheduleTransfer } = this.common
    if (paymentOption !== 'O') return isScheduleTransfer ? this.onScheduleBillPayClick() : undefined
    if (this.is('BillPayment')) return 'onBillPayNowClick'
    if (this.is('PendingBillPayment')) return 'onPendingBillsPayNowClick'
    return this.moveMoney.billPayment.scanQRCode ? 'onQRAdhocBillerPayNowClick' : 'onAdhocBillerPayNowClick'
  }

  onScheduleBillPayClick(): string | undefined {
    if (this.is('AdhocBillPayment')) return 'onScheduleAdhocPayClick'
    if (!this.is('BillPayment')) return undefined
    return this.common.frequencyType === 'O' ? 'onScheduleBillPayClick' : 'onRecurringBillPayClick'
  }
}
