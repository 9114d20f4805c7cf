import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { withValues } from '../ViewModel'
import { landingRecord, type PastTransfer } from './replies'

const noPastTransfers = () => ({
  compTransferList: [] as PastTransfer[],
  compTransfersLandingPage: [] as PastTransfer[],
  inCompTransferList: [] as PastTransfer[],
  inCompTransfersLandingPage: [] as PastTransfer[],

  /** The transfer that was tapped last, and which of its details it has. */
  compTransferSelected: undefined as PastTransfer | undefined,
  /** For a bank's own workflow: a transfer was tapped. */
  showPopup: false,
  isName: false,
  isInstallment: false,
  isFrequency: false,
  isMessage: false,
  /** By the rows of each page, whether their details are open. */
  comDisplayList: [] as boolean[],
  inComDisplayList: [] as boolean[],
})

/** The transfers that are over: those that were completed, and those that were not. */
export class CompInCompTransfers extends withValues(noPastTransfers) {
  backFromCompSearch = false
  backFromInCompSearch = false

  initMoveMoneyCompTransferList(records?: ResponseRecord[]): void {
    if (this.backFromCompSearch) return
    const { common } = this.context.root.moveMoney
    const record = firstOf(records, landingRecord)
    common.searchFrom = 'Complete'
    this.chooseNone()
    if (!record.completeTransferList) return
    this.compTransferList = record.completeTransferList
    this.comDisplayList = this.compTransferList.map(() => false)
    common.takePeriod(record)
  }

  initMoveMoneyInCompTransferList(records?: ResponseRecord[]): void {
    if (this.backFromInCompSearch) return
    const { common } = this.context.root.moveMoney
    const record = firstOf(records, landingRecord)
    common.searchFrom = 'Incomplete'
    this.chooseNone()
    if (!record.inCompleteTransferList) return
    this.inCompTransferList = record.inCompleteTransferList
    this.inComDisplayList = this.inCompTransferList.map(() => false)
    common.takePeriod(record)
  }

  expandComTransfer(row: number): void {
    this.comDisplayList = this.compTransferList.map((_, at) => at === row && !this.comDisplayList[at])
  }

  expandInComTransfer(row: number): void {
    this.inComDisplayList = this.inCompTransferList.map((_, at) => at === row && !this.inComDisplayList[at])
  }

  onPopupClick(): void {
    const { nickName, txnNoInstallments, txnFrequency, message } = this.compTransferSelected ?? {}
    this.isName = Boolean(nickName)
    this.isInstallment = Boolean(txnNoInstallments)
    this.isFrequency = Boolean(txnFrequency)
    this.isMessage = Boolean(message)
    this.showPopup = true
  }

  /** For the search: the choice of all accounts stands behind the others, and is chosen. */
  addAllToTransferList(): void {
    const { appLiterals, moveMoney } = this.context.root
    const { searchFromList } = moveMoney.common
    const all = appLiterals.APP.MOVE_MONEY.TRANSFERS_SEARCHPAGE.PH_ALL
    // An index is a name: this one must be nobody else's.
    let index = searchFromList.length
    while (searchFromList.some(account => isSameIndex(account.index, index))) index += 1
    searchFromList.push({
      accountNumber: all,
      accountNickName: all,
      accountBalance: '',
      subAccountTypeDesc: '',
      index,
    })
    moveMoney.common.chooseAll()
  }

  showTransfersLandingPage(transfers: PastTransfer[]): PastTransfer[] {
    return transfers.slice(0, 2)
  }

  clearData(): void {
    Object.assign(this, noPastTransfers())
  }

  private chooseNone(): void {
    this.compTransferSelected = undefined
    this.showPopup = false
  }
}
