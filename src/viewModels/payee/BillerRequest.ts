/*
 * Takes a biller request from the authorisation reply to the result. That reply is merged into
 * what is already known of the biller, the modes choose the confirming event, and the success
 * reply leaves its message and ends both modes.
 */
import { firstOf, maybe, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { subject } from '../subjects'
import { Beneficiaries } from './Beneficiaries'
import { billerAuthDetails } from './billerReplies'
import { Billers, type KnownBiller } from './Billers'
import { Journey } from './Journey'
import { resultRecord } from './replies'

/** The request to add, change or delete a biller, from its authorisation to its result. */
export class BillerRequest extends subject({ uses: [Journey, Beneficiaries, Billers] }) {
  processBillerAuthInitResponse(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(billerAuthDetails))
    if (!details) return
    // A copy, so that the deletions below don't touch the stored details before the merged ones
    // replace them.
    const known = { ...this.billerAuthDetails }
    // Each of these has another name in some replies.
    if (details.billerSubscriptionDate) delete known.subscriptionDate
    if (details.debitAccount) delete known.billerDebitAccount
    // An earlier 'Yes' counts where the reply doesn't say: if it then brings an autoPayMode, the
    // known billerPayMode is dropped.
    const autoPayRequired = details.autoPayRequired || known.autoPayRequired
    if (details.autoPayMode && autoPayRequired === 'Yes') delete known.billerPayMode
    this.billerAuthDetails = withKnown<KnownBiller>(details, known)
    this.payeeModel.isAuthSet = proofIn(records) === this.context.root.txnpwdString
  }

  /**
   * In neither mode the request is an addition, so the modes must still stand when this is asked.
   */
  getBillerConfirmEvent(): string {
    if (this.isDeleteBillerMode) return 'onDeleteBillerAuthConfirmClick'
    return this.isEditBillerMode ? 'onEditBillerAuthConfirmClick' : 'onAddBillerAuthConfirmClick'
  }

  processBillerSuccessResponse(records?: ResponseRecord[]): void {
    this.payeeModel.billerAddSuccessResponse = firstOf(records, resultRecord).message
    this.isEditBillerMode = this.isDeleteBillerMode = false
  }
}
