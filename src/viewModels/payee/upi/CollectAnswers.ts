import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { successWords } from '../replies'
import { UpiActions } from './UpiActions'
import { bringsList, UpiLists } from './UpiLists'

const values = () => ({
  searchCollectMonRq: '',
  /** The bank's words on what it has done with a request. */
  collectMoneyApprovalSuccessResponse: '',
})

/** The customer is asked for money, and pays or rejects. */
export class CollectAnswers extends subject({ values, uses: [UpiActions, UpiLists] }) {
  loadCollectMoneyRequestList(reply?: EngineReply): void {
    if (!bringsList(reply, 'reqList')) return
    this.collectMoneyRqList = reply
    this.hideBottomSheetOnBack()
  }

  openCollectMoneyApproveConfirmationDialogBoxFunc1(): void {
    this.askToAuthorise('onCollectMoneyApproveAuthClick')
  }

  openCollectMoneyRejectConfirmationDialogBoxFunc1(): void {
    this.askToAuthorise('onCollectMoneyRejectAuthClick')
  }

  processCollectMoneyApprovalSuccessResponse(records?: ResponseRecord[]): void {
    this.collectMoneyApprovalSuccessResponse = successWords(records)
  }
}
