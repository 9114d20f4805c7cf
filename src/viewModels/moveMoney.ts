import dayjs from 'dayjs'
import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { hasFailed } from '@/utils/connection/records'
import { BillPayment } from './moveMoney/billPayment'
import { Common, noOffer } from './moveMoney/common'
import { CompInCompTransfers } from './moveMoney/compInCompTransfers'
import { nobodyToTell, nobodyTyped, noConsumerCodes, noPayment } from './moveMoney/entries'
import {
  authMode,
  moveMoneyType,
  subFeature,
  type MoveMoneyType,
  type SubFeature,
} from './moveMoney/enumerations'
import {
  landingRecord,
  payeesAndBillers,
  transferOffer,
  type BankBranch,
  type Beneficiary,
  type LandingRecord,
} from './moveMoney/replies'
import { Schedule } from './moveMoney/schedule'
import { SDTransferModel } from './moveMoney/SDTransferModel'
import { Transfers } from './moveMoney/transfers'
import { MoveMoneyUtils } from './moveMoney/utils'
import { ViewModel } from './ViewModel'

/**
 * Where the five records begin from which the transfer home page is set up. After a result page's OK most banks put one
 * more in front. The lists that stand in one record alone tell whether it is there.
 */
function beginningOf(records: readonly LandingRecord[], isAfterResult: boolean): number {
  const bills = records.findIndex(({ billerList }) => billerList)
  const completed = records.findIndex(({ completeTransferList }) => completeTransferList) - 3
  const incomplete = records.findIndex(({ inCompleteTransferList }) => inCompleteTransferList) - 4
  return [bills, completed, incomplete].find(at => at === 0 || at === 1) ?? Number(isAfterResult)
}

/** Everything that moves money. `common` is the transfer itself; the rest leads to it or follows from it. */
export class MoveMoney extends ViewModel {
  readonly moveMoneyType = moveMoneyType
  readonly subFeature = subFeature
  readonly authMode = authMode
  readonly payeeObj = this.context.root.payee

  readonly common = new Common(this.context)
  readonly transfers = new Transfers(this.context)
  readonly utils = new MoveMoneyUtils(this.context, this.common)
  readonly billPayment = new BillPayment(this.context)
  readonly schedule = new Schedule(this.context)
  readonly SDTransferModel = new SDTransferModel(this.context)
  readonly compInCompTransfers = new CompInCompTransfers(this.context)

  currentSubFeature: SubFeature = subFeature.None
  /** With this and `NewTransfer`, the transfer page offers every kind of transfer and every payee. */
  initFrmLandingPage = false
  NewTransfer = false
  isBack = false
  /** What the last search for an IFSC found, and the last check of one. */
  bankDetails: BankBranch[] = []
  bankList: BankBranch[] = []
  /**
   * The payees among whom the customer has chosen. A form puts those of its own reply into `transfers`. Nothing while the
   * bank hasn't told whom there is to pay.
   */
  payeesToChoose: Beneficiary[] | undefined = undefined

  /** Before the transfer page is opened with everything still to choose. */
  beginNewTransfer(): void {
    this.beginTransfer(moveMoneyType.None)
    this.transfers.onPayNowTabClick()
    this.initFrmLandingPage = this.NewTransfer = true
  }

  /** Begins the transfer that is under way anew. It keeps its network and its note. */
  returnToNewTransfer(): void {
    const { networkId, remarks } = this.common
    this.beginNewTransfer()
    Object.assign(this.common, { networkId, remarks, fromAuthPage: true })
    this.transfers.clearAuthBackData()
  }

  /** Before any transfer or payment: nothing of the last one stays, and the way to it counts no more. */
  beginTransfer(kind: MoveMoneyType): void {
    const { payeeObj: payee, common } = this
    Object.assign(common, noPayment(this.context.root.businessDay()), noOffer())
    Object.assign(this.transfers, nobodyTyped(), nobodyToTell())
    Object.assign(this.billPayment, noConsumerCodes())
    payee.MakePayment = payee.isToAccountEditable = false
    payee.DetailsPageOnMakePayment = payee.billerDetailsPageOnMakePayment = false
    this.transfers.isPayNowClick = this.transfers.isNewPayee = this.schedule.editSchedule = false
    this.initFrmLandingPage = this.NewTransfer = this.isBack = common.fromAuthPage = false
    this.currentSubFeature = subFeature.MoveMoney
    common.currentMoveMoneyType = kind
  }

  /** Before a payment to somebody who has been chosen. A push message that has led nowhere counts no more. */
  beginPayment(kind: MoveMoneyType, toIndex: string | number = ''): void {
    this.beginTransfer(kind)
    this.common.toIndex = String(toIndex)
    this.billPayment.scanQRCode = false
    this.context.root.pushData.isClicked = 'false'
  }

  /** Before a transfer to somebody whom the customer will name. `common.isOtherBankAdhoc` tells where their account is. */
  beginAdhocTransfer(): void {
    const { common, transfers } = this
    transfers.clearTransfersData()
    this.utils.clearAdhocCommonData()
    this.beginTransfer(moveMoneyType.AdhocTransfer)
    transfers.isAddPayeeMoveMoneyPageReloaded = true
    Object.assign(common, this.adhocKind)
  }

  /** What is known of such a transfer before anything is typed. */
  get adhocKind() {
    return {
      currentMoveMoneyType: moveMoneyType.AdhocTransfer,
      networkId: this.common.isOtherBankAdhoc ? '' : 'WIB',
      isScheduleTransfer: false,
    }
  }

  /** Sets up the form in which a scheduled transfer is changed. From here on, a transfer page is for a new transfer again. */
  scheduleTransferEditResponse(records?: ResponseRecord[]): void {
    this.schedule.editSchedule = false
    this.SDTransferModel.takeOffer(records)
  }

  /** After the OK of a result page. It leads to the home page of transfers, unless a payee or biller was paid from their page. */
  endPayment(changesSchedule = true): void {
    this.transfers.clearTransfersData()
    this.billPayment.clearBillPaymentData()
    this.SDTransferModel.clearData()
    this.utils.clearCommonData()
    // A home page that lacks the list would show what was stopped or changed as it was.
    if (changesSchedule) this.schedule.scheduleList = []
    this.common.isSuccessLandingPage = !this.payeeObj.MakePayment
  }

  scheduleTransferAuthResponse(records?: ResponseRecord[]): void {
    this.SDTransferModel.takeConfirmation(records)
  }

  /** Answers whether the bank has told what there is. A bank may leave out lists that are empty, and then even all of them. */
  initMoveMoneyLandingPage(success: EngineReply, error?: unknown): boolean {
    const { root, services } = this.context
    const { common, billPayment, schedule, compInCompTransfers: past } = this
    const told = success.responsesList ?? read({ responsesList: maybe([{}]) }, error).responsesList
    const records = read([landingRecord], told)
    services.Logger.info(`initMoveMoneyLandingPage: ${records.length} records`)
    billPayment.clearBillPaymentData()
    this.transfers.clearTransfersData()
    this.utils.clearCommonData()
    past.clearData()

    services.Logger.info(`isSuccessLandingPage:${common.isSuccessLandingPage}`)
    const [bills, single, recurring, completed, incomplete] = records.slice(
      beginningOf(records, common.isSuccessLandingPage),
    )
    common.isSuccessLandingPage = false

    const scheduled = [single, recurring].filter(record => record?.scheduleList)
    const [period] = scheduled
    if (bills?.billerList) {
      billPayment.pendingBillsList = bills.billerList
      billPayment.selectedBiller = bills.billerList[0]
      billPayment.rejectedBillList = bills.rejectedbillList
      root.serverBusinessDate = bills.ServerDate || root.serverBusinessDate
    }
    if (period) {
      schedule.scheduleList = scheduled.flatMap(record => record?.scheduleList ?? [])
      common.fromaDateDisplay = period.fromDate
      common.toDateDisplay = period.toDate
    }
    schedule.selectedScheduleItem = schedule.scheduleList[0]
    past.compTransferList = completed?.completeTransferList ?? []
    past.compTransfersLandingPage = past.showTransfersLandingPage(past.compTransferList)
    past.inCompTransferList = incomplete?.inCompleteTransferList ?? []
    past.inCompTransfersLandingPage = past.showTransfersLandingPage(past.inCompTransferList)

    const dated = [
      period,
      completed?.completeTransferList && completed,
      incomplete?.inCompleteTransferList && incomplete,
    ].filter(record => record !== undefined)
    for (const { userDateFormat, ServerDate } of dated) {
      common.dateFormat = userDateFormat
      root.serverBusinessDate = ServerDate || root.serverBusinessDate
    }
    const isFailed = !told || services.PageRoute.current.whyFailed !== '' || records.some(hasFailed)
    return Boolean(bills?.billerList) || dated.length > 0 || !isFailed
  }

  initBeneficiaryBillerListPage(records?: ResponseRecord[]): void {
    const { transfers, billPayment } = this
    const [payees, billers] = read([payeesAndBillers], records)
    // The way back from a form may bring only the form's reply, or none.
    const bringsLists = !payees?.fromAccountsList && (payees?.beneficiaryList ?? billers?.billerList)
    const latest = <Row, Held>(listed: Row[] = [], held: Held) =>
      bringsLists || listed.length ? listed : held
    this.payeesToChoose = latest(payees?.beneficiaryList, this.payeesToChoose)
    transfers.beneficiaryList = this.payeesToChoose ?? []
    billPayment.billersList = latest(billers?.billerList, billPayment.billersList)
    this.common.selectedFromAccount ||= '0'
  }

  /** Elsewhere payees and billers can be deleted. */
  forgetWhomToChoose(): void {
    this.payeesToChoose = undefined
    this.billPayment.billersList = []
  }

  searchIFSCLoad(records?: ResponseRecord[]): void {
    this.bankDetails = firstOf(records, transferOffer).bankDetails ?? []
  }

  setPPFDate(): void {
    const today = this.context.root.businessDay()
    this.common.displayDate = today
    this.common.actualDate = dayjs(today).format('DD/MM/YYYY')
  }

  /** The index of the other account, where there are two. @forBanks */
  getValue(): '0' | '1' {
    return this.common.fromIndex === '1' ? '0' : '1'
  }
}
