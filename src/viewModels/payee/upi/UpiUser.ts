import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { later, subject } from '../../subjects'
import { successWords } from '../replies'
import { upiStatus } from './replies'
import { UpiActions } from './UpiActions'

const values = () => ({
  /** "Y" or "N", once the bank has said whether the customer has registered. */
  UPIStatus: later<string>(),
  /** "B" while UPI is blocked. */
  BUnStatus: later<string>(),
  /** The bank's words on what it has done. */
  upiUserRegSuccessResponse: '',
  upiUserDeRegSuccessResponse: '',
  /** The one-time password of a request, on the page that several of them share. */
  enableTranOTP: '',
  /** Another one-time password may be asked for. */
  otpLinkenable: false,
})

/** Whether the customer takes part in UPI, and with what. */
export class UpiUser extends subject({ values, uses: [UpiActions] }) {
  chkUPIRegStatus(record?: ResponseRecord): void {
    const { root, page, services } = this.context
    const { ALREADY_REGISTERED, IS_BLOCKED } = read(upiStatus, record)
    if (ALREADY_REGISTERED === undefined) return
    this.UPIStatus = ALREADY_REGISTERED
    this.BUnStatus = IS_BLOCKED
    const { GENERIC_ERRORS } = root.appLiterals.APP
    if (IS_BLOCKED === 'B') services.UIControlsService.showDialogBox('', GENERIC_ERRORS.IS_BLOCKED_ALERT)
    if (ALREADY_REGISTERED === 'N' || ALREADY_REGISTERED === 'Y') return
    root.showErrorPopup(GENERIC_ERRORS.UPI_ISSUE)
    page.setGlobalEvent('onMoveMoneyClick')
  }

  disableOTPClick(): void {
    this.context.root.restCountedCodeLink(isOpen => (this.otpLinkenable = isOpen))
  }

  processUPIUserRegSuccessResponse(records?: ResponseRecord[]): void {
    this.upiUserRegSuccessResponse = successWords(records)
  }

  openUPIUserDeRegConfirmationDialogBoxFunc1(): void {
    this.authorise()
  }

  processUPIUserDeRegSuccessResponse(records?: ResponseRecord[]): void {
    this.upiUserDeRegSuccessResponse = successWords(records)
  }
}
