import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { CommonRecord } from './CommonRecord'
import { mmidBanksRecord } from './replies'

/** The banks whose customers can be paid by mobile number and MMID. */
export class MmidBanks extends subject({ uses: [CommonRecord] }) {
  /** Asks for the banks, and opens the form to pay somebody there. Without any the page stays as it is. */
  async loadbankmmid(): Promise<void> {
    const { root, services } = this.context
    const { ActionProcessor } = services
    root.showOverlayFlag = true
    const reply = await ActionProcessor.setEvent('fetchBankwithMMID', true).catch(() => undefined)
    root.showOverlayFlag = false
    if (!this.takeMmidBanks(reply?.responsesList)) return
    await ActionProcessor.setEvent('onIMPSMobileClick').catch(() => undefined)
  }

  /** Keeps the banks that the first record lists. Answers whether there is a list. */
  takeMmidBanks(records?: ResponseRecord[]): boolean {
    const { BankList } = firstOf(records, mmidBanksRecord)
    if (!BankList) return false
    this.common.BankList = BankList
    // This bank takes part in IMPS through its sponsor. Nobody is paid there.
    const { sponsor } = this.context.root.appVersionDetails.ownBank
    this.common.BankList1 = BankList.filter(bank => bank.BankName !== sponsor)
    return true
  }
}
