import type { EngineReply } from '@/utils/connection/messages'
import { withValues } from '../ViewModel'
import type { CustomerInfo } from './customerInfo'
import { dashboardValues } from './values'

const partsOf = (date: Date | '' | undefined) =>
  (date ? [date.getDate(), date.getMonth() + 1, date.getFullYear()].map(String) : ['', '', '']) as [
    day: string,
    month: string,
    year: string,
  ]

/** For a dashboard that shows credit cards beside the accounts. The app's own pages use none of this. */
export abstract class CardOverview extends withValues(dashboardValues) {
  getDashboard(record: CustomerInfo): void {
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

  responseAcDetails({ responsesList: [first, second] = [] }: EngineReply): void {
    this.isViewDetails = false
    if (first && second) {
      this.cardDetails = first
      this.currencyCode = first.currencyCode as string | undefined
      this.statmentDate = (first.statementDate as string | undefined)?.split(' ')[0]
      this.ccTxnHistory = second.ccTxnDetailsList
    } else if (first) {
      this.ccTxnHistory = first.ccTxnDetailsList ?? this.ccTxnHistory
      this.isCCSearch = false
    }
  }

  goResponseViewDetail(reply: EngineReply): void {
    this.cardDetails = reply.responsesList?.[0]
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
