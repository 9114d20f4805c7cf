import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, nickName, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { filled } from '@/utils/format/filled'
import { openForm } from '../../forms'
import { subject } from '../../subjects'
import { moveMoneyType, subFeature } from '../enumerations'
import { transferOffer, type TransferOffer } from '../replies'
import { UnderWay } from '../transfers/UnderWay'
import { AdhocBillers } from './AdhocBillers'
import { billerTitle, ChosenBiller } from './ChosenBiller'
import { PendingBills } from './PendingBills'
import { asOwnAccounts, pendingBillOffer } from './replies'

/** The form of a bill payment. */
export class BillForm extends subject({ uses: [UnderWay, ChosenBiller, PendingBills, AdhocBillers] }) {
  initSchedulePayPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const first = firstOf(records, maybe(transferOffer))
    if (first) this.takeNotifiedBiller(first)
    const begin = () => {
      if (moveMoney.schedule.editSchedule) return
      common.paymentOption = common.defaultPaymentOption
      common.offerPaymentOptions()
      common.onPaymentOptionChange()
      this.offerBill(records)
    }
    openForm(common, first, begin, () => this.findEndsAnew(records), 'fromAuthPage')
  }

  /** Sets up a page that only pays now. @forBanks */
  initPayNowPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    openForm(moveMoney, firstOf(records, maybe(transferOffer)), first => {
      this.takeNotifiedBiller(first)
      moveMoney.utils.populateCurrentDateDetails()
      if (common.fromAuthPage) this.findEndsAnew(records)
      else this.offerBill(records)
    })
  }

  /** Whether `toIndex` stands for the biller who was chosen. */
  findBiller(): boolean {
    const { toIndex } = this.common
    if (this.is('PendingBillPayment')) return toIndex !== ''
    if (this.is('AdhocBillPayment') && this.selectedBiller)
      return (this.getSelectedToIndex() ?? '') === toIndex
    return isSameIndex(this.getSelectedToIndex(), toIndex)
  }

  /** Empties the form for a payment that is made now. @forBanks */
  onPayNowTabClick(): void {
    this.moveMoney.transfers.onPayNowTabClick()
    this.selectedBiller = undefined
  }

  onScheduleTabClick(): void {
    this.moveMoney.transfers.onScheduleTabClick()
    this.selectedBiller = undefined
  }

  /** The way back from the payment of a pending bill on a page that only pays now. @forBanks */
  getPayNowBackEvent(): string | undefined {
    if (this.pendingBillPayFrom === 'DetailsPage') return 'onDetailsBackClick'
    if (this.pendingBillPayFrom === 'ViewPage') return 'onViewBackClick'
    return this.pendingBillPayFrom === 'LandingPage' ? 'onLandingBackClick' : undefined
  }

  /**
   * A push message about a bill names the biller. It counts before whatever payment was left unfinished, but only with
   * the accounts to pay from: the way back from a confirmation brings none.
   */
  private takeNotifiedBiller({ billerList, fromAccountsList }: TransferOffer): void {
    const { pushData } = this.context.root
    if (!fromAccountsList || pushData.isClicked !== 'true' || pushData.eventName !== 'BillPayNotification')
      return
    const { BillerNickName: name } = read({ BillerNickName: nickName }, pushData.payload)
    this.moveMoney.beginPayment(moveMoneyType.BillPayment)
    const found = billerList.filter(biller => name && biller.billerNickName === name).at(-1)
    this.selectedBiller = found ?? { billerNickName: name }
  }

  /** On the way back all that was entered stays, but the lists that come with it may count both ends anew. */
  private findEndsAnew(records?: ResponseRecord[]): void {
    const offers = read([{ ...transferOffer, ...pendingBillOffer }], records)
    const accounts = offers.flatMap(one => one.fromAccountsList ?? asOwnAccounts(one.fromAccountDetails))
    const billers = offers.flatMap(one => one.billerList)
    if (accounts.length) this.common.takeAccounts(accounts)
    if (!this.is('BillPayment') || !billers.length) return
    this.billerList = billers
    this.common.toIndex = this.getSelectedToIndex() ?? ''
  }

  private offerBill(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const { root } = this.context
    // A biller whose details are open counts before whatever payment was left unfinished.
    if (moveMoney.currentSubFeature === subFeature.Payee) {
      const { billerDetailsModel, selectedBillerIndex } = moveMoney.payeeObj
      common.currentMoveMoneyType = moveMoneyType.BillPayment
      this.selectedBiller = {
        ...billerDetailsModel,
        billerIndex: selectedBillerIndex,
        consumerCode: billerDetailsModel.billerConsumerCode,
      }
    }
    if (this.is('PendingBillPayment')) return this.offerPendingBill(records)

    const isScanned = this.is('AdhocBillPayment') && this.scanQRCode
    const offer = read(transferOffer, records?.[isScanned ? 1 : 0])
    common.takeOffer(offer)
    if (this.is('AdhocBillPayment')) {
      const texts = root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
      common.frequencyType = 'O'
      common.toAccountString = filled(texts.TO_UNLISTED, { ...texts, name: billerTitle(this.selectedBiller) })
      if (isScanned) {
        common.currency = this.billerDataFromQRCode.billerCurrency || common.currency
        common.displayAmt = this.billerDataFromQRCode.billerAmount
      }
      return
    }
    // Not every bank repeats the list from which the biller was chosen.
    this.billerList =
      offer.billerList.length || !this.selectedBiller ? offer.billerList : [this.selectedBiller]
    common.toIndex = this.getSelectedToIndex() ?? ''
    common.toAccountString = common.toIndex && billerTitle(this.selectedBiller)
    if (this.selectedBiller && !common.toIndex)
      root.showAlertReturnSamePage(root.appLiterals.APP.MOVE_MONEY.ERRORS.NO_PAYEE)
  }
}
