/*
 * Prepares the search form of an account and turns what was entered into the session fields of a
 * search. Opening the page fills the drop-downs and empties the form, unless an arrow led there.
 * Submitting first makes plain numbers of the amounts, then settles the dates, and raises the
 * event for the kind of account last, when the fields are complete. Some inputs live in this
 * object and not in the session record, so a reset has to clear both.
 */
import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { isBlank } from '@/utils/format/amounts'
import type { DropDownOption } from '@/utils/format/options'
import { PERIOD } from '@/utils/format/searchPeriods'
import { later, subject } from '../subjects'
import { emptySearchForm, noSearchDates, TRANSACTION_TYPE } from './accountFields'
import { AccountPages } from './AccountPages'

const values = () => ({
  dateOptions: later<DropDownOption<number>[]>(),
  transactionType: later<DropDownOption<string>[]>(),
  tmpTxnSrcMinAmt: later<string>(),
  tmpTxnSrcMaxAmt: later<string>(),
  tmpLastNTxn: later<string>(),
})

/** The form by which an account's transactions are searched. */
export class TransactionSearch extends subject({ values, uses: [AccountPages] }) {
  initTransactionHistory(reply: EngineReply): void {
    const { fields, appLiterals } = this.context.root
    const texts = appLiterals.APP.DASHBOARD.TRANSACTION_SEARCH_PAGE
    this.dateOptions = [
      { label: texts.BUTTON_TRANSACTION_PERIOD1, value: PERIOD.WEEK },
      { label: texts.BUTTON_SPECIFIC_DATE, value: PERIOD.ONE_DAY },
      { label: texts.BUTTON_PICK_DATE_RANGE, value: PERIOD.RANGE },
    ]
    this.transactionType = [
      { label: texts.BUTTON_CREDIT, value: TRANSACTION_TYPE.CREDIT },
      { label: texts.BUTTON_DEBIT, value: TRANSACTION_TYPE.DEBIT },
      { label: texts.BUTTON_BOTH, value: TRANSACTION_TYPE.BOTH },
    ]
    // The options are set by now, so the drop-downs have their texts even after an error. The form
    // and the reply held before stay as they are.
    if (tellsOfError(reply.responsesList?.[0])) return
    fields.selectedAccountDetails = reply
    // An arrow brings the next account to the same form.
    if (fields.accountDetailSource !== 'ACC_ITEM') this.transactionHistoryReset()
  }

  transactionHistoryReset(): void {
    const { root } = this.context
    Object.assign(root.fields, emptySearchForm())
    this.tmpTxnSrcMinAmt = this.tmpTxnSrcMaxAmt = undefined
    this.tmpLastNTxn = ''
    root.resetPageError()
  }

  initTransactionHistoryClearData(): void {
    const { fields } = this.context.root
    fields.entryAccountsFlag = fields.successResponsePrev = fields.transSearchResultData = undefined
  }

  onchangeClearDateFields(): void {
    const { root } = this.context
    Object.assign(root.fields, noSearchDates())
    root.resetPageError()
  }

  transactionHistorySubmit(): void {
    const { root, page } = this.context
    const { fields } = root
    const period = Number(fields.trxnSearchByDateOption)
    // This comes before the amounts are made texts below, since it leaves numbers in the fields.
    this.unFormatNumbers()
    fields.accountDetailSource = 'ACC_SEARCH_CLICK'
    fields.trxSearchFlag = true
    fields.txnSrcMinAmt = String(fields.txnSrcMinAmt ?? '')
    fields.txnSrcMaxAmt = String(fields.txnSrcMaxAmt ?? '')
    // The empty form's option is 0, which means no period: the search then goes by the latest
    // transactions, 'lastntxn'.
    if (period) {
      root.transactionSearchSetup(period, fields.trxnSearchByDate1, fields.trxnSearchByDate2)
      // To be run once for each setup: it adds 1 to whatever it finds, so a second run would move
      // the search by a month.
      this.dateCorrection()
    }
    fields.successResponsePrev = undefined
    fields.transSearchResultData = false
    fields.trxnSearchByDate1Prev = fields.trxnSearchByDate1
    fields.trxnSearchByDate2Prev = fields.trxnSearchByDate2
    fields.transSearchResultFlag = true
    fields.applyFilter = period ? 'daterange' : 'lastntxn'
    fields.txnSrcLatestNoOfTxns = this.tmpLastNTxn ?? ''
    page.setEvent(this.getSearchEvent())
  }

  /**
   * Any kind other than 'LON' and 'OPR' counts as a deposit, and so does a missing account.
   */
  getSearchEvent(): string {
    const kind = this.context.root.fields.selectedAccount?.mainAccountType
    if (kind === 'LON') return 'onLoanTransSearchClick'
    return kind === 'OPR' ? 'onOprTransSearchClick' : 'onDepTransSearchClick'
  }

  unFormatNumbers(): void {
    const { root, services } = this.context
    const { fields } = root
    const currency = fields.currAccountDetails?.currency
    for (const name of ['tmpTxnSrcMinAmt', 'txnSrcMinAmt', 'txnSrcMaxAmt'] as const) {
      // A blank has to stay blank: Number('') is 0, which would turn a limit left open into a
      // limit of zero.
      if (isBlank(fields[name])) continue
      fields[name] = Number(services.CurrencyConfigProcessor.unFormatAmount(fields[name], currency))
    }
  }

  /** The bank counts months from 1. */
  dateCorrection(): void {
    const { fields } = this.context.root
    for (const month of ['txnSrcFromDate_month', 'txnSrcToDate_month'] as const) {
      // An empty month stays empty. The text '0' is not falsy, so it becomes '1', and '11' becomes
      // '12'.
      fields[month] &&= String(Number(fields[month]) + 1)
    }
  }

  /** @forBanks */
  transactionHistoryOnLeftArrowClick(): void {
    this.browseTo(this.shownPosition - 1)
  }

  /** @forBanks */
  transactionHistoryOnRightArrowClick(): void {
    this.browseTo(this.shownPosition + 1)
  }
}
