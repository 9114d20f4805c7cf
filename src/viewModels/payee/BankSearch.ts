import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { BankBranch } from '../moveMoney/replies'
import { later, subject } from '../subjects'
import { Beneficiaries } from './Beneficiaries'
import { branchesRecord } from './replies'

const values = () => ({
  /** None while a search has no answer. */
  bankDetails: later<BankBranch[]>(),
  banksearchDetails: later<BankBranch[]>(),
  /** The search without a page has found no bank. */
  toggleIfscCode: false,
})

/** The search for the IFSC of a beneficiary's branch. */
export class BankSearch extends subject({ values, uses: [Beneficiaries] }) {
  /** Lets `raise` ask for branches: those that were found before are another bank's. */
  searchIFSC(raise: () => void): void {
    this.bankDetails = undefined
    raise()
  }

  searchIFSCLoad(records?: ResponseRecord[]): void {
    this.bankDetails = firstOf(records, branchesRecord).bankDetails ?? []
  }

  /** Looks for branches without opening a page. @forBanks */
  async searchBankDetails(): Promise<void> {
    const { ActionProcessor } = this.context.services
    if (this.payeeModel.country === 'Sel') this.payeeModel.country = ''
    const reply = await ActionProcessor.setEvent('onPayeeNetworkTypeChanged').catch(() => undefined)
    const record = firstOf(reply, maybe(branchesRecord))
    if (!record) return
    this.banksearchDetails = record.bankDetails
    if (!record.bankDetails) this.toggleIfscCode = true
  }
}
