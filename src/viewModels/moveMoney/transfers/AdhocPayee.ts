import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { filled } from '@/utils/format/filled'
import { subject } from '../../subjects'
import { nobodyTyped } from '../entries'
import { transferOffer, type BankBranch } from '../replies'
import { UnderWay } from './UnderWay'

export const noAdhocPayee = () => ({
  ...nobodyTyped(),
  isNewPayee: false,
  isNWIdSelected: false,
  bankDetails: [] as BankBranch[],
  autoCompleteList: [] as string[],
})

const values = () => ({
  ...noAdhocPayee(),
  /** The page opens afresh, and not after a search for the IFSC. */
  isAddPayeeMoveMoneyPageReloaded: false,
})

/** Somebody who is paid without being registered. */
export class AdhocPayee extends subject({ values, uses: [UnderWay] }) {
  /** Takes the banks that a search by network has found. @forBanks */
  initIFSCSearchPage(records?: ResponseRecord[]): void {
    const record = firstOf(records, maybe(transferOffer))
    if (!record || !this.isNWIdSelected) return
    this.bankDetails = record.bankDetails ?? []
    this.autoCompleteList = this.bankDetails.map(bank => bank.bankName)
    this.moveMoney.initFrmLandingPage = false
  }

  getAdhocConfirmClickEvent(): string {
    return this.common.isOtherBankAdhoc
      ? 'onAdhocOtherBankTransferConfirmClick'
      : 'onAdhocTransferConfirmClick'
  }

  protected nameAdhocPayee(): void {
    const texts = this.context.root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
    this.common.toAccountString = filled(texts.TO_UNLISTED, { ...texts, name: this.common.toName })
  }
}
