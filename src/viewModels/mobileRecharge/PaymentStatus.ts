import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import type { Code } from './billReplies'
import { Payments } from './Payments'
import { paymentHistory, type BillPayment } from './paymentReplies'
import { PaymentSearch, type SearchWay } from './PaymentSearch'

/** The search for what became of a payment. */
class TransactionStatus extends PaymentSearch {
  txnHistoryType: 'TxnDate' | 'TxnPeriod' = 'TxnDate'
  txnPeriod = ''
  bbpsTxnPeriodList: Code[] = []

  protected get tooLongTexts() {
    return this.context.root.appLiterals.HVLMISC.AUGUST2020
  }

  /** Begins anew, with what the bank offers. */
  initializeTxnStatusDropdowns(success: EngineReply, error?: unknown): void {
    const failed = read({ responsesList: maybe([{}]) }, error)
    const records = success.responsesList ?? failed.responsesList
    this.bbpsTxnPeriodList = this.takeOffer(records ?? []) ?? this.bbpsTxnPeriodList
    this.searchBy('0')
  }

  protected override searchBy(way: SearchWay): void {
    super.searchBy(way)
    this.txnHistoryType = this.txnDateFlag ? 'TxnDate' : 'TxnPeriod'
    if (this.txnDateFlag) this.txnPeriod = ''
  }
}

const values = (context: ViewModelContext) => ({
  transactionStatus: new TransactionStatus(context),
  /** What is typed above a list of payments, and what that is narrowed by. */
  searchTxnByReferId: '',
  searchText: { txnRefId: '' },
  /** The `vpaTxnIndex` of the payment that was tapped. */
  selectedMBTranIndex: '',
  /** The reply with the payments whose status was asked for. */
  bbpsTxnHistoryList: {} as EngineReply,
  /** The list whose entry lies on a sheet above it. */
  openedPaymentList: '' as '' | 'referIDTxnList',
})

/** The payments over the network that a search has found, and what became of each. */
export class PaymentStatus extends subject({ values, uses: [Payments] }) {
  clearSearch(): void {
    this.searchTxnByReferId = this.searchText.txnRefId = ''
  }

  /** Narrows the list to what is typed. */
  updateMBSearchField(): void {
    this.searchText.txnRefId = this.searchTxnByReferId
  }

  clearDate(search: PaymentSearch): void {
    search.TxnFromDate = search.TxnToDate = ''
  }

  loadBBPSTxnHistoryList(reply: EngineReply): void {
    if (!tellsOfError(reply.responsesList?.[0])) this.bbpsTxnHistoryList = reply
  }

  showBBPSListBottomSheet(list: 'referIDTxnList'): void {
    this.openedPaymentList = list
  }

  /** The payment that was tapped, while its details are open. */
  get openedPayment(): BillPayment | undefined {
    const { vpaTxnList } = firstOf(this.bbpsTxnHistoryList, paymentHistory)
    return this.openedPaymentList
      ? vpaTxnList.find(
          ({ vpaTxnIndex, requestId }) =>
            vpaTxnIndex === this.selectedMBTranIndex &&
            requestId === this.transactionStatus.selectedReferenceId,
        )
      : undefined
  }
}
