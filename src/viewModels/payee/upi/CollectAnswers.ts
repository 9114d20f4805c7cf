import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { isAnother } from '../opened'
import { successWords } from '../replies'
import { answeredRequest } from './replies'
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
    if (bringsList(reply, 'reqList')) this.takeList('collectMoneyRqList', reply)
  }

  openCollectMoneyApproveConfirmationDialogBoxFunc1(): void {
    this.askToAnswer('onCollectMoneyApproveAuthClick')
  }

  openCollectMoneyRejectConfirmationDialogBoxFunc1(): void {
    this.askToAnswer('onCollectMoneyRejectAuthClick')
  }

  /** Should the bank have answered another request than the one that was open, the customer sees that one. */
  processCollectMoneyApprovalSuccessResponse(records?: ResponseRecord[]): void {
    this.collectMoneyApprovalSuccessResponse = successWords(records)
    const { payeeVPA, amount } = this.selectedRequestDetails ?? {}
    if (isAnother(records, { payeeVPA, amount }))
      this.selectedRequestDetails = firstOf(records, answeredRequest)
  }

  private askToAnswer(eventName: string): void {
    const { refId, payeeVPA, amount } = this.selectedRequestDetails ?? {}
    this.askToAuthorise(eventName, reply =>
      this.isOpened(reply, { refId, payeeVPA, amount }, 'onCollectMoneyApprovalClick'),
    )
  }
}
