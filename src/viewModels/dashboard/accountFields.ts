import type { EngineReply } from '@/utils/connection/messages'
import { noDateParts, type SearchDate } from '@/utils/format/searchFields'
import type { FoundTransaction } from './accountReplies'
import type { AccountSummaryEntry } from './customerInfo'

type Entry = AccountSummaryEntry | undefined

/** How the customer came to an account's page: from the dashboard, by an arrow, by a search, or from another of them. */
type Source = '' | 'DASHBOARD' | 'ACC_ITEM' | 'ACC_SEARCH_CLICK' | 'ACC_OTHER_PAGE'

export const TRANSACTION_TYPE = { CREDIT: '04', DEBIT: '05', BOTH: '05,04' } as const

export const noSearchDates = () => ({
  ...noDateParts(),
  trxnSearchByDate1: undefined as SearchDate,
  trxnSearchByDate2: undefined as SearchDate,
})

export const emptySearchForm = () => ({
  ...noSearchDates(),
  /** A `PERIOD`. Its drop-down writes it as a text. */
  trxnSearchByDateOption: 0 as number | string,
  TxnType: TRANSACTION_TYPE.BOTH as string,
  txnSrcMinAmt: '' as number | string,
  txnSrcMaxAmt: '' as number | string,
  tmpTxnSrcMinAmt: undefined as number | string | undefined,
})

/** What the pages of an account and their workflow share in the session record. */
export const accountFields = () => ({
  /** The entry that was last tapped in each list of the dashboard. */
  selectedOprAccount: undefined as Entry,
  selectedDepositAccount: undefined as Entry,
  selectedLoanAccount: undefined as Entry,
  /** The list in which the arrows browse, and its length. */
  dashboardResponseList: [] as AccountSummaryEntry[],
  selectAcccountMax: 0,
  /** The account that the bank was last asked for, its position in `dashboardResponseList`, and the event that asks. */
  selectedAccount: undefined as Entry,
  browseAccountIndexInt: 0,
  browseAccountIndex: '',
  acccountEventName: '',
  /** The same account, with its balance of now once the bank has answered. */
  currAccountDetails: undefined as Entry,
  accountDetailSource: '' as Source,
  accountBlockTitle: '',
  accountAmountLabel: '',
  selectedTransId: '',
  trxDetailsFlag: false,

  ...emptySearchForm(),
  /** The reply with which the search page opened. */
  selectedAccountDetails: undefined as EngineReply | undefined,
  applyFilter: '' as '' | 'lastntxn' | 'daterange',
  txnSrcLatestNoOfTxns: '',
  /** The results of a search stand in place of the statement. */
  trxSearchFlag: false,
  trxSeachResult: undefined as FoundTransaction[] | undefined,
  /** The period whose results are on screen. */
  trxnSearchByDate1Prev: undefined as SearchDate,
  trxnSearchByDate2Prev: undefined as SearchDate,

  // What became of a search, for documents and pages of a bank's own.
  transSearchResultFlag: false,
  transSearchResultData: undefined as boolean | undefined,
  successResponsePrev: undefined as EngineReply | undefined,
  entryAccountsFlag: undefined as boolean | undefined,
})

export type AccountFields = ReturnType<typeof accountFields>
