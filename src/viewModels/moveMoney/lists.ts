/** The lists that the transfer home page is sent, each with what its own pages need to know on arrival. */
import { withValues } from '../ViewModel'
import type { Biller, PastTransfer, ScheduledTransfer } from './replies'

const noBills = () => ({
  billersList: [] as Biller[],
  pendingBillsList: [] as Biller[],
  rejectedBillList: [] as Biller[],
  selectedBiller: undefined as Biller | undefined,
})

export class BillPayment extends withValues(noBills) {
  clearBillPaymentData(): void {
    Object.assign(this, noBills())
  }
}

export const noSchedule = () => ({
  scheduleList: [] as ScheduledTransfer[],
  selectedScheduleItem: undefined as ScheduledTransfer | undefined,
  /** The transfer page is opened to change a scheduled transfer. */
  editSchedule: false,
  backFromSearch: false,
})

const noPastTransfers = () => ({
  compTransferList: [] as PastTransfer[],
  compTransfersLandingPage: [] as PastTransfer[],
  inCompTransferList: [] as PastTransfer[],
  inCompTransfersLandingPage: [] as PastTransfer[],
  isCompSearch: false,
})

export class CompInCompTransfers extends withValues(noPastTransfers) {
  backFromCompSearch = false
  backFromInCompSearch = false

  showTransfersLandingPage(transfers: PastTransfer[]): PastTransfer[] {
    return transfers.slice(0, 2)
  }

  clearData(): void {
    Object.assign(this, noPastTransfers())
  }
}
