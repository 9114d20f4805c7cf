import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { successRecord } from '../replies'
import { UpiLists } from './UpiLists'
import { UpiUser } from './UpiUser'

const blankForm = () => ({
  /** Which account a new address is for, by its index. */
  selectedUPIAccountNumber: '',
  /** What is typed of the new address: the bank's handle follows it. */
  vpa: '',
})

const values = () => ({
  ...blankForm(),
  /** What is typed above the list. */
  searchVPA: '',
  /** The new address and its account, as the customer confirms them. */
  completeVPA: '',
  selectedCreateVPAAccountNo: '',
  deleteVPASuccessResponse: '',
})

/** The addresses by which the customer pays and is paid. */
export class VirtualAddresses extends subject({ values, uses: [UpiLists, UpiUser] }) {
  /** The list stays when its page opens again with the reply of another event. */
  loadVPAList(reply?: EngineReply): void {
    this.searchVPA = ''
    if (firstOf(reply, { vpaList: maybe([{}]) }).vpaList) this.vpaList = reply!
  }

  beginNewVPA(): void {
    Object.assign(this, blankForm())
  }

  displayUPISelectedAccNo(): void {
    const { MANAGE_VPA } = this.context.root.appLiterals.APP.UPI
    const account = this.UPIAccountList.find(
      ({ accountIndex }) => accountIndex === this.selectedUPIAccountNumber,
    )
    this.completeVPA = this.vpa.toLowerCase() + MANAGE_VPA.UPI_HANDLER
    this.selectedCreateVPAAccountNo = account?.accountNumber ?? ''
  }

  processDeleteVPASuccessResponse(records?: ResponseRecord[]): void {
    this.deleteVPASuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.deleteVPASuccessResponse
  }
}
