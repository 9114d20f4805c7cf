/*
 * Leads the deletion of a beneficiary from the request to the return to the list, and words the
 * question for billers too. Beginning notes who is to be deleted and sets the mode; the title and
 * the question are then put into payeeModel, and the reply that opens the list is tested against
 * that same mode.
 */
import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { filled } from '@/utils/format/filled'
import { subject } from '../subjects'
import { Beneficiaries } from './Beneficiaries'
import { BeneficiaryRequest } from './BeneficiaryRequest'
import { Billers } from './Billers'
import { Journey } from './Journey'
import { PayeeList } from './PayeeList'
import { nameOf, resultRecord } from './replies'
import { RequestStatus } from './RequestStatus'

type Receiver = (title: string, message: string) => void

/** The question before a beneficiary or a biller is deleted, and the return to the list afterwards. */
export class Deletion extends subject({
  uses: [Journey, PayeeList, RequestStatus, Beneficiaries, BeneficiaryRequest, Billers],
}) {
  beginDeleting(): void {
    const { beneficiaryDetails: details } = this
    this.endJourney()
    this.beginRequest({
      beneficiaryName: details.beneficaryName,
      beneficiaryNickName: details.beneficaryNickName,
      beneficiaryAccountNumber: details.beneficaryAccountNo,
      beneficiaryRoutingNo: details.beneficarybranchIden,
    })
    // Set last, because endJourney clears this mode along with the others.
    this.isDeleteBeneficiaryMode = true
  }

  /**
   * Only the mode decides the wording, so it must be set before this reply is handled. The records
   * aren't read.
   */
  processPayeeDeleteInitResponse(_records?: ResponseRecord[]): void {
    const { BILLDET_PAGE, ADDBENF_AUTHPAGE, DELBENF_CONFPAGE } = this.context.root.appLiterals.APP.PAYEE
    const deed = this.isDeleteBillerMode ? BILLDET_PAGE.BTN_DELBIL : ADDBENF_AUTHPAGE.DEL_PAY
    this.payeeModel.deleteConfirmationTitle = filled(DELBENF_CONFPAGE.TITLE, { deed })
  }

  PayeeDeleteAlertResponse(receive?: Receiver): void {
    this.askToDelete(nameOf(this.beneficiaryDetails), receive)
  }

  BillerDeleteAlertResponse(receive?: Receiver): void {
    this.askToDelete(this.billerTitle, receive)
  }

  /** Whether the reply that leads to the list is the end of a deletion. */
  isDeleteCompletionLoad(reply: EngineReply): boolean {
    // A reply without a message, or one outside a beneficiary's deletion, changes nothing here. A
    // biller's deletion has its own mode and answers false too.
    const { message } = firstOf(reply, resultRecord)
    if (!message || !this.isDeleteBeneficiaryMode) return false
    // The flag is used up by one alert, so the same message isn't raised again by a later load.
    if (this.doShowAlertProxyFlag) {
      this.doShowAlertProxyFlag = false
      this.doShowAlertMessage = true
      this.payeeStatusMessage = message
    }
    this.resetPayeeModule()
    return true
  }

  private askToDelete(name: string, receive?: Receiver): void {
    const texts = this.context.root.appLiterals.APP.PAYEE.DELBENF_CONFPAGE
    this.payeeModel.Title1 = ''
    // The name comes after the spread texts, so it wins over a text with the same key. Without a
    // receiver the question can still be read from payeeModel.
    this.payeeModel.message = filled(texts.MESSAGE, { ...texts, name })
    receive?.(this.payeeModel.Title1, this.payeeModel.message)
  }
}
