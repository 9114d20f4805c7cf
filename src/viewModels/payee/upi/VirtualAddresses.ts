import { asChosen } from '@/utils/accounts/chosen'
import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { successWords } from '../replies'
import { UpiAccounts } from '../UpiAccounts'
import { checkedVPA } from './replies'
import { bringsList, UpiLists } from './UpiLists'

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
  createVPASuccessResponse: '',
  deleteVPASuccessResponse: '',
})

/** The addresses by which the customer pays and is paid. */
export class VirtualAddresses extends subject({ values, uses: [UpiAccounts, UpiLists] }) {
  loadVPAList(reply?: EngineReply): void {
    this.searchVPA = ''
    if (bringsList(reply, 'vpaList')) this.vpaList = reply
  }

  /** Before the bank is asked which accounts the address can be for. */
  beginNewVPA(): void {
    Object.assign(this, blankForm())
    this.UPIAccountList = []
  }

  /** Takes the accounts that the address can be for. */
  offerAccountsForVPA(reply?: EngineReply): void {
    this.selectedUPIAccountNumber = this.chosenAmong(reply, this.selectedUPIAccountNumber)
  }

  /** Shows the address as the bank would make it. What it doesn't repeat is as it was entered. */
  displayUPISelectedAccNo(reply?: EngineReply): void {
    const { MANAGE_VPA } = this.context.root.appLiterals.APP.UPI
    const { vpaId, userChoosenId } = firstOf(reply, checkedVPA)
    this.completeVPA = vpaId || this.vpa.toLowerCase() + MANAGE_VPA.UPI_HANDLER
    this.selectedCreateVPAAccountNo = asChosen(
      userChoosenId,
      this.upiAccountName(this.selectedUPIAccountNumber),
    )
  }

  /** Whether the bank would delete the address that is open. */
  isVPAToDelete(reply: EngineReply): boolean {
    return this.isOpened(reply, { vpaId: this.selectedVPADetails?.vpaId }, 'onManageVPAClick')
  }

  processCreateVPASuccessResponse(records?: ResponseRecord[]): void {
    this.createVPASuccessResponse = successWords(records)
  }

  processDeleteVPASuccessResponse(records?: ResponseRecord[]): void {
    this.deleteVPASuccessResponse = successWords(records)
  }
}
