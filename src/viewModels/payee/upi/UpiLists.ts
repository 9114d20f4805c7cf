import { toRaw } from 'vue'
import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { askAbout } from '../../forms'
import { later, subject } from '../../subjects'
import { ListSheet } from '../ListSheet'
import { isAnother, turnAway } from '../opened'
import { Upi } from '../Upi'
import {
  collectRequests,
  ownVPAs,
  upiComplaintAnswer,
  upiComplaints,
  upiTransactions,
  upiTransactionState,
  vpaPayees,
  type CollectRequestEntry,
  type OwnVPA,
  type UpiComplaintEntry,
  type UpiTransactionEntry,
  type VPAPayee,
} from './replies'
import { UpiActions } from './UpiActions'

/** A reply that is held whole, or an empty list. */
type HeldList = EngineReply | never[]

const noLists = () => ({
  vpaList: [] as HeldList,
  vpaPayeeList: [] as HeldList,
  collectMoneyRqList: [] as HeldList,
  upiTxnHistoryList: [] as HeldList,
  sendMoneyFromVPAList: [] as OwnVPA[],
  sendMoneyToVPAList: [] as VPAPayee[],
})

const values = () => ({
  ...noLists(),
  upiComplaintsList: [] as HeldList,
  /** The indexes of the entries that were tapped last, and the entries. */
  selectedVPAIndex: '',
  selectedVPAPayeeIndex: '',
  selectedRequestIndex: '',
  selectedUPITranIndex: '',
  selectedUPICompIndex: '',
  selectedVPADetails: later<OwnVPA>(),
  selectedVPAPayeeDetails: later<VPAPayee>(),
  selectedRequestDetails: later<CollectRequestEntry>(),
  selectedUPITransactionDetails: later<UpiTransactionEntry>(),
  selectedComplaintDetails: later<UpiComplaintEntry>(),
  /** The bank's answer to the complaint that is open. */
  upiResponseToCustomer: '',
  upiComplaintComments: '',
})

/** Whether a reply brings a list. The list's page also opens with the reply of another event, and then stays as it was. */
export const bringsList = (reply: EngineReply | undefined, name: string): reply is EngineReply =>
  firstOf(reply, { [name]: maybe([{}]) })[name] !== undefined

/** What a list is called on the way to one of its entries. */
export type UpiListKind = 'upivpa' | 'vpaPayee' | 'collectMonRq' | 'upiTxnList' | 'upiCompList'

/** The events by which sheets lead on, and the pages that these open. */
const WAYS_ON = {
  deleteSelectedVPAPayee: ['onDeleteVPAPayeeClick', 'DeleteVPAPayeeConfirmationPage'],
  approveCollectMoney: ['onApproveCollectMoneyClick', 'CollectMoneyApproveConfirmationPage'],
  rejectCollectMoney: ['onRejectCollectMoneyClick', 'CollectMoneyRejectConfirmationPage'],
  dispMgmt: ['onDisputeMgmtClick', 'DisputeManagementPage'],
} as const

/** The lists of UPI, and the entry that is open. */
export class UpiLists extends subject({ values, uses: [ListSheet, Upi, UpiActions] }) {
  /** Nothing of an earlier action is left for the next. */
  resetUPIModule(): void {
    Object.assign(this, noLists())
    this.UPIErrorType = ''
    this.forgetActions()
  }

  /** Whether a reply is about what the customer has opened. If not, they are told, and a list opens anew. */
  protected isOpened(
    reply: EngineReply | undefined,
    opened: Record<string, string | undefined>,
    listEvent: string,
  ): boolean {
    if (!isAnother(reply, opened)) return true
    this.resetUPIModule()
    turnAway(this.context, listEvent)
    return false
  }

  /** Holds a list for its page. The sheet above it stays open for who comes back to the same one. */
  protected takeList(name: 'vpaPayeeList' | 'collectMoneyRqList', reply: EngineReply): void {
    if (toRaw(this[name]) === toRaw(reply)) return
    this[name] = reply
    this.forgetActions()
    this.hideBottomSheetOnBack()
  }

  get ownVPAs(): OwnVPA[] {
    return firstOf(this.vpaList, ownVPAs).vpaList
  }

  get vpaPayees(): VPAPayee[] {
    return firstOf(this.vpaPayeeList, vpaPayees).VPAPayeeAccountList
  }

  get collectRequests(): CollectRequestEntry[] {
    return firstOf(this.collectMoneyRqList, collectRequests).reqList
  }

  get upiTransactions(): UpiTransactionEntry[] {
    return firstOf(this.upiTxnHistoryList, upiTransactions).vpaTxnList
  }

  get upiComplaints(): UpiComplaintEntry[] {
    return firstOf(this.upiComplaintsList, upiComplaints).complaintList
  }

  /** Opens the entry that was tapped: on a page of its own, or on a sheet above its list. */
  showUPIListBottomSheet(kind = this.selectedBenfType as UpiListKind | ''): void {
    const { page } = this.context
    this.selectedBenfType = kind
    switch (kind) {
      case 'upivpa':
        this.selectedVPADetails = this.ownVPAs.find(({ vpaIndex }) => vpaIndex === this.selectedVPAIndex)
        page.setEvent('onVPAListClick')
        return
      case 'vpaPayee':
        this.selectedVPAPayeeDetails = this.vpaPayees.find(
          ({ vpaPayeeIndex }) => vpaPayeeIndex === this.selectedVPAPayeeIndex,
        )
        return this.openSheet(kind, 'onVPAPayeeListClick')
      case 'collectMonRq':
        this.selectedRequestDetails = this.collectRequests.find(
          ({ reqIndex }) => reqIndex === this.selectedRequestIndex,
        )
        return this.openSheet(kind, 'onCollectMoneyRqListClick')
      case 'upiTxnList':
        this.selectedUPITransactionDetails = this.upiTransactions.find(
          ({ vpaTxnIndex }) => vpaTxnIndex === this.selectedUPITranIndex,
        )
        this.isDisputeMgmtMode = true
        this.openedSheet = kind
        page.setEvent('onUPITranHisListClick|root.payee.updateUPITransaction')
        return
      case 'upiCompList':
        this.selectedComplaintDetails = this.upiComplaints.find(
          ({ index }) => index === this.selectedUPICompIndex,
        )
        void this.openComplaint()
    }
  }

  /** Closes the sheet, and goes on with what its button stands for. */
  hideUPIBottomSheet(way: keyof typeof WAYS_ON): void {
    this.hideBottomSheetOnBack()
    this.forgetAsked()
    const [event, nextPage] = WAYS_ON[way]
    this.goOn(event, nextPage)
  }

  /** Takes how the open payment stands by now: it may have gone on since its list came. */
  updateUPITransaction(reply?: EngineReply): void {
    const { txnId, status } = firstOf(reply, upiTransactionState)
    const payment = this.selectedUPITransactionDetails
    if (status && payment?.txnId === txnId) payment.status = status
  }

  getUPIComplaintDetails(reply?: EngineReply): void {
    const { upiResponseToCustomer, upiComplaintComments } = firstOf(reply, upiComplaintAnswer)
    Object.assign(this, { upiResponseToCustomer, upiComplaintComments })
  }

  /** The sheet is there at once, while the bank is asked whether the entry still stands. */
  private openSheet(kind: UpiListKind, eventName: string): void {
    this.openedSheet = kind
    this.context.page.setEvent(eventName)
  }

  private openComplaint(): Promise<void> {
    return askAbout(
      'onUPICompListClick',
      this.context,
      () => this.selectedUPICompIndex,
      reply => {
        if (!reply) return
        this.getUPIComplaintDetails(reply)
        this.openedSheet = 'upiCompList'
      },
    )
  }
}
