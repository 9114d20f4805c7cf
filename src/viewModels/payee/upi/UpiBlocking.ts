import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { successWords } from '../replies'
import { registeredMobile } from './replies'
import { UpiActions } from './UpiActions'

const values = () => ({
  /** Whether the customer has asked to block UPI or to unblock it. */
  blockUPI: false,
  unblockUPI: false,
  /** What the bank is asked for: "1" blocks, "2" unblocks. */
  UPIcallMode: '',
  /** The number to which the bank sends the one-time password. */
  MobileNumber: '',
  /** The bank's words on what it has done. */
  UPIBlockingSuccessResponse: '',
})

/** A customer blocks UPI, so that nobody can pay or be paid by it, and unblocks it again. */
export class UpiBlocking extends subject({ values, uses: [UpiActions] }) {
  fetchMobileNumber(reply?: EngineReply): void {
    this.MobileNumber = firstOf(reply, registeredMobile).MobileNumber || this.MobileNumber
  }

  /** Raises an event whose reply is authorised in a dialog. Nobody leaves the page before that has opened. */
  openUPIAuthDailog(event: string): void {
    this.context.root.resetAuthorisation()
    this.context.root.showOverlayFlag = true
    this.context.page.setEvent(event)
  }

  onUPISubmitCallBack(reply?: EngineReply): void {
    // Without such an event the bank has done it already.
    if (!this.context.services.ActionProcessor.isOnPage('onUPIBlockingConfirmClick')) return
    this.confirmResponse = reply
    this.authoriseInDialog(() => this.context.page.setEvent('onUPIBlockingConfirmClick'))
  }

  /** Without any words, those of the opposite request must not stay. */
  processUPIBlockingSuccessResponse(records?: ResponseRecord[]): void {
    this.UPIBlockingSuccessResponse = successWords(records)
  }

  /** Whoever has blocked UPI can only unblock it next, and the other way round. */
  swap(): void {
    ;[this.blockUPI, this.unblockUPI] = [this.unblockUPI, this.blockUPI]
  }
}
