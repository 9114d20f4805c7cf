import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { isApprovalRecord } from '../corpInit'
import { authMode, authModeOf } from './enumerations'
import { transferPreview, transferResult } from './replies'
import { destinationName } from './transferForm'
import { TransferSetUp } from './transferSetUp'

/** A transfer from its form, through the customer's authorisation, to its result. */
export class Transfers extends TransferSetUp {
  isPayNowClick = false

  /**
   * Makes the transfer ready and lets `raise` send it. Nothing is sent, and the customer learns why, unless the amount
   * is a number in a currency and both ends are among those that the bank has offered.
   */
  submit(raise: () => void): void {
    const { root } = this.context
    const { common, moveMoney } = this
    const { utils } = moveMoney
    const { ERROR_MESSAGE, MOVE_MONEY } = root.appLiterals.APP
    const refuse = (field: string, message: string) => {
      root.pageErrorArr[`moveMoney.common.${field}`] = 'notValid'
      root.showAlertReturnSamePage(message)
    }

    if (this.is('SFT')) this.settleNetwork()
    if (root.refuseMissing(this.missingChoices())) return
    if (!common.currency) return refuse('currency', MOVE_MONEY.ERRORS.NO_CURRENCY)
    if (!utils.unFormatNumbers()) return refuse('displayAmt', ERROR_MESSAGE.INVALID_AMOUNT)
    if (!this.findDestination()) return refuse('toIndex', MOVE_MONEY.ERRORS.NO_PAYEE)
    if (common.networkId === 'XFR' && common.toIndex === common.selectedFromAccount) {
      return refuse('toIndex', MOVE_MONEY.ERRORS.SAME_ACCOUNT)
    }

    root.resetAuthorisation()
    utils.parseNumbers()
    const network = common.networkIdList.find(one => one.networkTypeCode === common.networkId)
    common.networkType = network?.networkTypeDesc ?? ''
    this.populateNotificationDetails()
    // The request is built inside the call. The field keeps its date, for when the bank refuses.
    const day = common.displayDate
    utils.populateCurrentDateDetails()
    raise()
    common.displayDate = day
  }

  private missingChoices(): string[] {
    const { common } = this
    const missing = {
      selectedFromAccount: !this.getFromDetails(),
      toIndex: !common.toAccountString,
      paymentOption: common.paymentOption !== 'O' && !common.isScheduleTransfer,
    }
    return Object.entries(missing).flatMap(([field, isMissing]) =>
      isMissing ? `moveMoney.common.${field}` : [],
    )
  }

  /** Names whom `toIndex` stands for. */
  private findDestination(): boolean {
    const { common } = this
    if (this.is('AdhocTransfer')) return true
    if (this.is('None')) return common.networkId === 'XFR' ? this.getSelfDetails() : this.getDetails()
    const chosen = this.selectedBeneficiary ?? {}
    common.toName = destinationName(chosen)
    return isSameIndex(this.is('SFT') ? chosen.accountIndex : this.getSelectedToIndex(), common.toIndex)
  }

  /** Nothing while the customer has not chosen when to pay. */
  getTransferClickEvent(): string | undefined {
    const { common } = this
    const isOwn = common.networkId === 'XFR'
    if (common.paymentOption === 'O') {
      this.isPayNowClick = true
      if (this.is('AdhocTransfer')) return 'onAdhocTransferPayNowClick'
      return isOwn ? 'onSFTPayNowClick' : 'onTransfersPayNowClick'
    }
    if (!common.isScheduleTransfer) return undefined
    if (isOwn) return 'onSFTSchedulePayClick'
    if (this.is('AdhocTransfer')) {
      common.frequencyType = 'O'
      return 'onAdhocSchedulePayClick'
    }
    return common.scheduleType === 'R' ? 'onRecurringSchedulePayClick' : 'onTransfersSchedulePayClick'
  }

  getScheduleClickEvent(): string {
    const repeats = this.common.scheduleType === 'R'
    if (this.is('SFT')) return repeats ? 'onSFTRecurringPayClick' : 'onSFTSchedulePayClick'
    if (this.is('AdhocTransfer')) return 'onAdhocSchedulePayClick'
    return repeats ? 'onRecurringSchedulePayClick' : 'onTransfersSchedulePayClick'
  }

  getAdhocConfirmClickEvent(): string {
    return this.common.isOtherBankAdhoc
      ? 'onAdhocOtherBankTransferConfirmClick'
      : 'onAdhocTransferConfirmClick'
  }

  getAuthConfirmEvent(): string {
    const { networkId, isScheduleTransfer, scheduleType } = this.common
    if (networkId !== 'XFR') {
      return isScheduleTransfer ? 'onScheduleTransferAuthConfirmClick' : 'onTransfersAuthConfirmClick'
    }
    if (!isScheduleTransfer) return 'onSFTAuthConfirmClick'
    return scheduleType === 'R' ? 'onRecurringSFTAuthConfirmClick' : 'onScheduleSFTAuthConfirmClick'
  }

  initAuthPage(records?: ResponseRecord[]): void {
    const { common } = this
    const [first, second] = read([transferPreview], records)
    common.authValue = ''
    common.transactionDate = common.displayDate
    this.clearAuthBackData()
    if (!first || tellsOfError(first)) return

    // Some kinds are described in the second record, unless that is about their approval.
    const later = second && !isApprovalRecord(second) ? second : first
    const amounts = this.is('BeneficiaryTransfer') && common.isScheduleTransfer ? later : first
    const rules = this.is('AdhocTransfer') ? later : amounts
    common.displayAmount = amounts.enteredAmt
    common.nDays = amounts.recNdays
    common.instalments = amounts.recNoInstall
    common.frequency = rules.recFreq
    common.holidayCriteriaDisplay = rules.holCrit

    common.authType = authModeOf(first.auth || second?.auth)
    common.isAuthSet = common.authType !== authMode.None
    common.exchangeRate = first.exchangeRate || second?.exchangeRate || ''
    common.isExchangeRate = Boolean(common.exchangeRate)
  }

  clearAuthBackData(): void {
    this.common.exchangeRate = ''
    this.common.isExchangeRate = false
  }

  initSuccessPage(records?: ResponseRecord[]): void {
    this.common.successMessage = firstOf(records, transferResult)[this.resultField()]
  }

  private resultField() {
    const { isScheduleTransfer, scheduleType, networkId } = this.common
    if (this.is('BeneficiaryTransfer')) {
      return isScheduleTransfer && scheduleType === 'R' ? 'messagedescription' : 'transferBeneficiaryResponse'
    }
    if (networkId === 'XFR') return 'transferStatusMessage'
    return this.is('AdhocTransfer') ? 'adhocTransferResponse' : 'transferBeneficiaryResponse'
  }
}
