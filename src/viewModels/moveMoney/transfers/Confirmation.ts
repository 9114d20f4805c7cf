/*
 * Fills the authorisation page from the bank's preview, names the event that confirms it, and
 * picks the message of the result. initAuthPage completes the records with the customer's own
 * entries and writes the outcome to common. The event and the message are chosen from the network
 * and schedule fields there, which must still describe the transfer being confirmed.
 */
import { firstOf, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn, tellsOfError } from '@/utils/connection/records'
import { confirmedMoney } from '../../bankMoney'
import { subject } from '../../subjects'
import { namesOfDays } from '../entries'
import { authMode, authModeOf } from '../enumerations'
import { transferPreview, transferResult, type TransferPreview } from '../replies'
import { UnderWay } from './UnderWay'

/** The transfer as the bank has understood it, the customer's consent, and the result. */
export class Confirmation extends subject({ uses: [UnderWay] }) {
  initAuthPage(records?: ResponseRecord[]): void {
    const { common } = this
    const [first, second] = read([transferPreview], records)
    this.moveMoney.utils.keepAsSent()
    this.clearAuthBackData()

    // Without any record an empty preview is read, so the customer's entries alone are shown.
    const told = withKnown(first ?? read(transferPreview, {}), this.entered)
    // Some kinds are described in the second record, which may also tell of a company's approvers, or only of them.
    const later = second ? withKnown(second, told) : told
    // A scheduled payment to a registered payee takes both amounts and rules from the second
    // record, an ad hoc transfer just the rules, and other kinds neither.
    const amounts = this.is('BeneficiaryTransfer') && common.isScheduleTransfer ? later : told
    const rules = this.is('AdhocTransfer') ? later : amounts
    common.displayAmount = amounts.enteredAmt
    Object.assign(common, confirmedMoney(this.context, amounts.enteredAmt, common))
    common.nDays = amounts.recNdays
    common.instalments = amounts.recNoInstall
    common.frequency = rules.recFreq
    common.holidayCriteriaDisplay = rules.holCrit
    // After an error the amounts and rules are still shown, but the authorisation type isn't
    // touched and the exchange rate stays cleared.
    if (!first || tellsOfError(first)) return

    common.authType = authModeOf(proofIn(records))
    common.isAuthSet = common.authType !== authMode.None
    common.exchangeRate = first.exchangeRate || second?.exchangeRate || ''
    common.isExchangeRate = Boolean(common.exchangeRate)
  }

  clearAuthBackData(): void {
    this.common.exchangeRate = ''
    this.common.isExchangeRate = false
  }

  getAuthConfirmEvent(): string {
    const { networkId, isScheduleTransfer, scheduleType } = this.common
    // Outside XFR a repeating schedule and a single one share one event.
    if (networkId !== 'XFR') {
      return isScheduleTransfer ? 'onScheduleTransferAuthConfirmClick' : 'onTransfersAuthConfirmClick'
    }
    if (!isScheduleTransfer) return 'onSFTAuthConfirmClick'
    return scheduleType === 'R' ? 'onRecurringSFTAuthConfirmClick' : 'onScheduleSFTAuthConfirmClick'
  }

  initSuccessPage(records?: ResponseRecord[]): void {
    this.common.successMessage = firstOf(records, transferResult)[this.resultField()]
  }

  /** What the customer has entered, in the words of a preview: it stands where the bank repeats nothing. */
  private get entered(): Partial<TransferPreview> {
    const { common } = this
    const { frequency, holiday } = namesOfDays(common)
    return {
      enteredAmt: common.amount,
      recFreq: frequency,
      recNdays: common.noOfDays,
      recNoInstall: common.installments,
      holCrit: holiday,
    }
  }

  private resultField() {
    const { isScheduleTransfer, scheduleType, networkId } = this.common
    // Asked before the network, so a registered payee's message never comes from
    // transferStatusMessage, even over XFR.
    if (this.is('BeneficiaryTransfer')) {
      return isScheduleTransfer && scheduleType === 'R' ? 'messagedescription' : 'transferBeneficiaryResponse'
    }
    if (networkId === 'XFR') return 'transferStatusMessage'
    return this.is('AdhocTransfer') ? 'adhocTransferResponse' : 'transferBeneficiaryResponse'
  }
}
