import { maybe, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { withValues } from '../ViewModel'
import { cardDetails } from './accountReplies'
import { customerInfo } from './customerInfo'
import { dashboardValues } from './values'

const partsOf = (date: Date | '' | undefined) =>
  (date ? [date.getDate(), date.getMonth() + 1, date.getFullYear()].map(String) : ['', '', '']) as [
    day: string,
    month: string,
    year: string,
  ]

/** For a dashboard that shows credit cards beside the accounts. The app's own pages use none of this. */
export abstract class CardOverview extends withValues(dashboardValues) {
  getDashboard(sent: ResponseRecord): void {
    const record = read(customerInfo, sent)
    this.oppAccountIndex = this.loanAccountIndex = this.depositAccountIndex = this.selectAcccountMax = 0
    this.customerInfo = record
    this.context.root.analytics.userProfile.customerName = record.customerName
    const { operativeAccountsList, depositAccountsList, loanAccountsList, ccList } = record
    Object.assign(this, { operativeAccountsList, depositAccountsList, loanAccountsList, ccList })
  }

  selectedCC(): void {
    const { AVL_BAL, CC, DASHBOARD } = this.context.root.appLiterals.APP.COMMON.TEXT
    this.ccIndexStr = String(this.ccIndex)
    this.selectedOprAccount = this.selectedAccount = this.ccList?.[this.ccIndex]
    this.selectAcccountMax = this.ccList?.length ?? 0
    this.accountAmountLabel = AVL_BAL
    this.accountBlockTitle = CC
    this.accountDetailSource = DASHBOARD
    this.browseAccountIndexInt = this.ccIndex
    this.dashboardResponseList = this.ccList
    this.currAccountDetails = { mainAccountType: 'CC' }
  }

  responseAcDetails(reply: EngineReply): void {
    const [first, second] = read([cardDetails], reply.responsesList)
    this.isViewDetails = false
    if (first && second) {
      this.cardDetails = first
      this.currencyCode = first.currencyCode
      this.statmentDate = first.statementDate.split(' ')[0]
      this.ccTxnHistory = second.ccTxnDetailsList
    } else if (first) {
      this.ccTxnHistory = first.ccTxnDetailsList ?? this.ccTxnHistory
      this.isCCSearch = false
    }
  }

  goResponseViewDetail(reply: EngineReply): void {
    this.cardDetails = read(maybe(cardDetails), reply.responsesList?.[0])
  }

  reset(): void {
    this.selectedFromDate = this.selectedToDate = ''
  }

  selectFromDate(): void {
    ;[this.fromDateDay, this.fromDateMonth, this.fromDateYear] = partsOf(this.selectedFromDate)
  }

  selectToDate(): void {
    ;[this.toDateDay, this.toDateMonth, this.toDateYear] = partsOf(this.selectedToDate)
  }

  getLastTransactionNumber<Value>(value: Value): Value | '' {
    return value === null || value === 'null' ? '' : value
  }

  isAbsent(value: unknown): boolean {
    return value === undefined
  }
}
