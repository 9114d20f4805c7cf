import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { successRecord } from '../replies'
import { UpiActions } from './UpiActions'
import { UpiLists } from './UpiLists'

const values = () => ({
  searchCollectMonRq: '',
  /** The bank's words on what it has done with a request. */
  collectMoneyApprovalSuccessResponse: '',
})

/** The customer is asked for money, and pays or rejects. */
export class CollectAnswers extends subject({ values, uses: [UpiActions, UpiLists] }) {
  /** The list stays as it was where the customer comes back to it: the last reply is then of another event. */
  loadCollectMoneyRequestList(reply?: EngineReply): void {
    if (!reply || !firstOf(reply, { reqList: maybe([{}]) }).reqList) return
    this.collectMoneyRqList = reply
    this.hideBottomSheetOnBack()
  }

  openCollectMoneyApproveConfirmationDialogBoxFunc1(): void {
    void this.askToAuthorise('onCollectMoneyApproveAuthClick')
  }

  openCollectMoneyRejectConfirmationDialogBoxFunc1(): void {
    void this.askToAuthorise('onCollectMoneyRejectAuthClick')
  }

  processCollectMoneyApprovalSuccessResponse(records?: ResponseRecord[]): void {
    this.collectMoneyApprovalSuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.collectMoneyApprovalSuccessResponse
  }
}
