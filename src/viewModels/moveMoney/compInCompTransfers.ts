import { withValues } from '../ViewModel'
import type { PastTransfer } from './replies'

const noPastTransfers = () => ({
  compTransferList: [] as PastTransfer[],
  compTransfersLandingPage: [] as PastTransfer[],
  inCompTransferList: [] as PastTransfer[],
  inCompTransfersLandingPage: [] as PastTransfer[],
  isCompSearch: false,
})

/** The transfers that are over: those that were completed, and those that were not. */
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
