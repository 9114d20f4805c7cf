import { subject } from '../../subjects'
import { Ends } from './Ends'
import { Networks } from './Networks'
import { Notices } from './Notices'
import { UnderWay } from './UnderWay'

const values = () => ({ isPayNowClick: false })

/** Checks the filled form, and names the event that takes it to the bank. */
export class Sending extends subject({ values, uses: [UnderWay, Ends, Networks, Notices] }) {
  /**
   * Makes the transfer ready and lets `raise` send it. Nothing is sent, and the customer learns why, unless the amount
   * is a number in a currency and both ends are among those that the bank has offered. Only the forms of bills send one:
   * elsewhere, the biller's index would be taken for a payee's.
   */
  submit(raise: () => void, canPayBill = true): void {
    const { root } = this.context
    const { common, moveMoney } = this
    const { utils } = moveMoney
    const { ERROR_MESSAGE, MOVE_MONEY } = root.appLiterals.APP
    const refuse = (field: string, message: string) => root.refuseField(`moveMoney.common.${field}`, message)

    if (this.isBill && !canPayBill) return refuse('toIndex', MOVE_MONEY.ERRORS.NO_PAYEE)
    if (this.is('SFT')) this.settleNetwork()
    if (root.refuseMissing(this.missingChoices())) return
    if (!common.currency) return refuse('currency', MOVE_MONEY.ERRORS.NO_CURRENCY)
    if (!utils.unFormatNumbers()) return refuse('displayAmt', ERROR_MESSAGE.INVALID_AMOUNT)
    if (!this.findDestination()) return refuse('toIndex', MOVE_MONEY.ERRORS.NO_PAYEE)
    if (common.networkId === 'XFR' && this.paidAccountIn(common.ownAccounts) === common.selectedFromAccount) {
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

  /** For the forms that show where the payee is told. */
  submitWithAddresses(raise: () => void): void {
    const { root } = this.context
    const { wrongAddress } = this
    if (wrongAddress) root.refuseField(wrongAddress, root.appLiterals.APP.PAYEE.EDIT_PAGE.INVALID_EMAIL)
    else this.submit(raise, false)
  }

  /** Sends the money once, on a date. */
  get onceEvent(): string {
    if (this.common.networkId === 'XFR') return 'onSFTSchedulePayClick'
    return this.is('AdhocTransfer') ? 'onAdhocSchedulePayClick' : 'onTransfersSchedulePayClick'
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
    // Neither of these two repeats, also where a failure has led here from the page that asks how often.
    if (this.is('AdhocTransfer') || (isOwn && common.scheduleType === 'R')) {
      common.frequencyType = 'O'
      common.onFrequencyTypeSelected()
    }
    const repeats = !isOwn && !this.is('AdhocTransfer') && common.scheduleType === 'R'
    return repeats ? 'onRecurringSchedulePayClick' : this.onceEvent
  }

  getScheduleClickEvent(): string {
    const repeats = this.common.scheduleType === 'R'
    if (this.is('SFT')) return repeats ? 'onSFTRecurringPayClick' : 'onSFTSchedulePayClick'
    if (this.is('AdhocTransfer')) return 'onAdhocSchedulePayClick'
    return repeats ? 'onRecurringSchedulePayClick' : 'onTransfersSchedulePayClick'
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
}
