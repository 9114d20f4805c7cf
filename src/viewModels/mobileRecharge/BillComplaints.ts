import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { askAbout, keepsEntries } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { codeList, type Code } from './billReplies'
import { complaintList, complaintState, type BillComplaint } from './paymentReplies'
import { PaymentSearch, type SearchWay } from './PaymentSearch'
import { PaymentStatus } from './PaymentStatus'

/** A complaint about a payment, from the search for that payment on. */
class RaiseComplaint extends PaymentSearch {
  SelectionType: 'DATE' | 'PERIOD' = 'DATE'
  transactionPeriod = ''
  transactionPeriodList: Code[] = []
  /** The customer returns to the search. */
  isBack = false
  /** The reply with the payments that can be complained of. */
  bbpsTxnHistoryList: EngineReply = {}
  /** The next page with payments shows those of its reply, and not the ones that were there. */
  txnHistoryFlag = true
  transactionDespositionList: Code[] = []
  transactionDesposition = ''
  description = ''
  successMessage = ''

  protected get tooLongTexts() {
    return this.context.root.appLiterals.APP.GENERIC_ERRORS
  }

  /** Begins a search, with what the bank offers. */
  fetchTransactionPeriodList(): Promise<void> {
    this.TxnToDate = this.context.root.businessDay()
    this.searchBy('0')
    return askAbout(
      'onfetchTransactionPeriodList',
      this.context,
      () => this.TxnToDate,
      reply => {
        const { responsesList: records = [] } = reply ?? {}
        if (!reply || tellsOfError(records[0])) return
        this.transactionPeriodList = this.takeOffer(records) ?? this.transactionPeriodList
      },
    )
  }

  protected override searchBy(way: SearchWay): void {
    super.searchBy(way)
    this.SelectionType = this.txnDateFlag ? 'DATE' : 'PERIOD'
    if (this.txnDateFlag) this.transactionPeriod = ''
  }

  loadBBPSTxnHistoryList(reply: EngineReply, isNew: boolean): void {
    if (isNew && !tellsOfError(reply.responsesList?.[0])) this.bbpsTxnHistoryList = reply
  }

  /** Opens the form for the payment that was chosen, with the reasons that there can be. */
  async fetchTransactionDespositionList(): Promise<void> {
    this.description = this.transactionDesposition = ''
    const { ActionProcessor } = this.context.services
    const reply = await ActionProcessor.setEvent('onfetchTransactionDespositionList').catch(() => undefined)
    this.takeReasons(reply)
  }

  /** The form reads them, too: the bank may have asked for more proof before it sent them. */
  takeReasons(reply: EngineReply | undefined): void {
    this.transactionDespositionList = firstOf(reply, codeList).cocdList ?? this.transactionDespositionList
  }

  successMessageFunction(reply?: EngineReply): string {
    if (reply) this.successMessage = firstOf(reply, { successMessage: '' }).successMessage
    return this.successMessage
  }
}

const nothingChosen = () => ({
  selectedComplaintId: '',
  selectedComplaintType: '',
  selectedDisposition: '',
  selectedDesc: '',
  selectedComplaintStatus: '',
  selectedComplaintAssigned: '',
})

/** The complaints that were made, and how far one of them has come. */
class TrackComplaint extends withValues(nothingChosen) {
  complaintList: BillComplaint[] = []
  /** The customer returns to the list. */
  isBack = false
  selectedComplaintDetails = read(complaintState, {})

  /** Complaints come anew with each visit. On the way back from one of them they are still there. */
  openList(reply: EngineReply): void {
    if (!keepsEntries(this, reply.responsesList)) this.complaintList = []
    this.loadComplaintList(reply)
  }

  /** A reply without a list leaves the one that is there. */
  loadComplaintList(reply: EngineReply): void {
    const { ruleAuthority, bbpsComplaintList } = firstOf(reply, complaintList)
    if (!ruleAuthority) this.complaintList = bbpsComplaintList ?? this.complaintList
  }

  chooseComplaint(complaint: BillComplaint): void {
    this.selectedComplaintId = complaint.complaintId
    this.selectedComplaintType = complaint.complaintType
    this.selectedDisposition = complaint.disposition
    this.selectedDesc = complaint.complaintDesc
    this.selectedComplaintStatus = complaint.complaintStatus
    this.selectedComplaintAssigned = complaint.assigned
  }

  leaveComplaint(): void {
    this.isBack = true
    this.selectedComplaintId = ''
    this.selectedComplaintDetails = read(complaintState, {})
  }

  showBBPSComplaintBottomSheet(reply: EngineReply): void {
    this.selectedComplaintDetails = read(complaintState, reply.responsesList?.[0])
  }
}

const values = (context: ViewModelContext) => ({
  BBPSRaiseComplaint: new RaiseComplaint(context),
  BBPSTrackComplaint: new TrackComplaint(context),
  /** The chosen reason in words. */
  transactionDespositionDesc: '',
})

/** Complaints about payments over the network. */
export class BillComplaints extends subject({ values, uses: [PaymentStatus] }) {}
