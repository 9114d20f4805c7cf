/*
 * Keeps a customer's accounts and cards on this object and tracks the card being looked at.
 * getDashboard fills the lists, selectedCC takes the card at ccIndex, and responseAcDetails sorts
 * the reply into card details and transaction history. The dates picked for a search are turned
 * into separate parts by selectFromDate and selectToDate.
 */
import { maybe, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { fromDateParts, noPeriodParts, toDateParts } from '@/utils/format/periodParts'
import { withoutTime } from '@/utils/format/dates'
import { later, subject } from '../subjects'
import { cardDetails, type CardDetails } from './accountReplies'
import { customerInfo, type AccountSummaryEntry, type CardEntry, type CustomerInfo } from './customerInfo'

/**
 * Several names that AccountPages uses for accounts hold cards here, among them
 * selectedOprAccount, selectedAccount and dashboardResponseList.
 */
const values = () => ({
  customerInfo: later<CustomerInfo>(),
  operativeAccountsList: later<AccountSummaryEntry[]>(),
  depositAccountsList: later<AccountSummaryEntry[]>(),
  loanAccountsList: later<AccountSummaryEntry[]>(),
  oppAccountIndex: 0,
  depositAccountIndex: 0,
  loanAccountIndex: 0,
  ccList: later<CardEntry[]>(),
  ccIndex: 0,
  ccIndexStr: '',
  selectAcccountMax: 0,
  selectedOprAccount: later<CardEntry>(),
  selectedAccount: later<CardEntry>(),
  currAccountDetails: later<{ mainAccountType: 'CC' }>(),
  accountAmountLabel: later<string>(),
  accountBlockTitle: later<string>(),
  accountDetailSource: later<string>(),
  browseAccountIndexInt: 0,
  dashboardResponseList: later<CardEntry[]>(),
  cardDetails: later<CardDetails>(),
  currencyCode: later<string>(),
  statmentDate: later<string>(),
  ccTxnHistory: later<unknown>(),
  isCCSearch: false,
  isViewDetails: false,
  selectedFromDate: later<Date | ''>(),
  selectedToDate: later<Date | ''>(),
  ...noPeriodParts(),
})

/** For a dashboard that shows credit cards beside the accounts. The app's own pages use none of this. */
export class CardOverview extends subject({ values }) {
  /** @forBanks */
  getDashboard(sent: ResponseRecord): void {
    const record = read(customerInfo, sent)
    this.oppAccountIndex = this.loanAccountIndex = this.depositAccountIndex = this.selectAcccountMax = 0
    this.customerInfo = record
    this.context.root.analytics.userProfile.customerName = record.customerName
    const { operativeAccountsList, depositAccountsList, loanAccountsList, ccList } = record
    // These are the same arrays that customerInfo holds, not copies, so a change made through one
    // shows in the other.
    Object.assign(this, { operativeAccountsList, depositAccountsList, loanAccountsList, ccList })
  }

  /** @forBanks */
  selectedCC(): void {
    const { AVL_BAL, CC, DASHBOARD } = this.context.root.appLiterals.APP.COMMON.TEXT
    this.ccIndexStr = String(this.ccIndex)
    // ccIndex has to be set before this. An index outside the list, or no list yet, leaves both
    // selections undefined.
    this.selectedOprAccount = this.selectedAccount = this.ccList?.[this.ccIndex]
    this.selectAcccountMax = this.ccList?.length ?? 0
    this.accountAmountLabel = AVL_BAL
    this.accountBlockTitle = CC
    this.accountDetailSource = DASHBOARD
    this.browseAccountIndexInt = this.ccIndex
    this.dashboardResponseList = this.ccList
    this.currAccountDetails = { mainAccountType: 'CC' }
  }

  /** @forBanks */
  responseAcDetails(reply: EngineReply): void {
    // The number of records decides what the reply means. Two are the details and then the
    // history: the first fills cardDetails, currencyCode and statmentDate, the second
    // ccTxnHistory. A single record is read for its history only, and the details stay. With none,
    // only isViewDetails changes.
    const [first, second] = read([cardDetails], reply.responsesList)
    this.isViewDetails = false
    if (first && second) {
      this.cardDetails = first
      this.currencyCode = first.currencyCode
      this.statmentDate = withoutTime(first.statementDate)
      this.ccTxnHistory = second.ccTxnDetailsList
    } else if (first) {
      // A lone record without a list keeps the history already there, whereas the second record of
      // a pair replaces it regardless.
      this.ccTxnHistory = first.ccTxnDetailsList ?? this.ccTxnHistory
      this.isCCSearch = false
    }
  }

  /** @forBanks */
  goResponseViewDetail(reply: EngineReply): void {
    // Replaces the details alone; the history, currency and statement date stay as
    // responseAcDetails left them.
    this.cardDetails = read(maybe(cardDetails), reply.responsesList?.[0])
  }

  /** @forBanks */
  reset(): void {
    // Clears the picked dates only. The parts made from them change when selectFromDate and
    // selectToDate run again.
    this.selectedFromDate = this.selectedToDate = ''
  }

  /** @forBanks */
  selectFromDate(): void {
    Object.assign(this, fromDateParts(this.selectedFromDate))
  }

  /** @forBanks */
  selectToDate(): void {
    Object.assign(this, toDateParts(this.selectedToDate))
  }

  /** @forBanks */
  getLastTransactionNumber<Value>(value: Value): Value | '' {
    // The text 'null' counts as null too; undefined, 0 and an empty string come back unchanged.
    return value === null || value === 'null' ? '' : value
  }

  /** @forBanks */
  isAbsent(value: unknown): boolean {
    // Null is not absent here, only undefined is.
    return value === undefined
  }
}
