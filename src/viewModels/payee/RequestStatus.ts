import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { resultRecord } from './replies'

const values = () => ({
  /** The customer has confirmed: the next reply is the request's status. */
  isPayeeAuthSent: false,
  payeeStatusMessage: '',
  /** The status waits to be shown. */
  isShowAlert: false,
  isAlertAnError: false,
  /** A deletion was confirmed. When its reply leads to the list, `doShowAlertMessage` has it shown there. */
  doShowAlertProxyFlag: false,
  doShowAlertMessage: false,
})

/** What the bank says to a confirmed request about any kind of payee, and where the customer goes from there. */
export class RequestStatus extends subject({ values }) {
  processPayeeStatusResponse(records?: ResponseRecord[]): void {
    const record = read(resultRecord, records?.[0])
    const status = record.message || record.errorMessage
    if (!status) return
    this.payeeStatusMessage = status
    this.isShowAlert = true
    this.isAlertAnError = !record.message
  }

  /**
   * The page of a confirmation has opened with what became of the request, also where the bank has other words for it or
   * none: the customer must not take it for one that still waits to be confirmed.
   */
  takeStatus(records?: ResponseRecord[]): void {
    this.processPayeeStatusResponse(records)
    if (this.isShowAlert) return
    const { addBeneficiaryResponse, editBeneficiaryResponse } = read(resultRecord, records?.[0])
    const { SUCCESS } = this.context.root.appLiterals.APP.COMMON.MSG
    this.payeeStatusMessage = addBeneficiaryResponse || editBeneficiaryResponse || SUCCESS
    this.isShowAlert = true
  }

  /** Shows the status that waits, once. Answers whether there was one. */
  showStatus(): boolean {
    const { root } = this.context
    if (!this.isShowAlert) return false
    if (this.isAlertAnError) root.showErrorPopup(this.payeeStatusMessage)
    else root.showAlertReturnSamePage(this.payeeStatusMessage)
    this.isPayeeAuthSent = this.isShowAlert = false
    return true
  }

  getBeneficiaryAuthPopupEvent(): string {
    return this.takeErrorMark() ? 'onBeneficiaryAuthErrorOkClick' : 'onAddBeneficiaryPageCloseClick'
  }

  getBillerAuthPopupEvent(): string {
    return this.takeErrorMark() ? 'onBillerAuthErrorOkClick' : 'onAddBillerPageCloseClick'
  }

  leaveResult(): void {
    this.isPayeeAuthSent = false
    this.context.page.setGlobalEvent('onPayeeClick')
  }

  private takeErrorMark(): boolean {
    const isError = this.isAlertAnError
    this.isAlertAnError = false
    return isError
  }
}
