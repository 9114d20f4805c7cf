import type { EngineReply } from '@/utils/connection/messages'
import type { DropDownOption } from '@/utils/format/options'
import type { PushMessage } from '../jsonStore/documents'
import type { CardDetails } from './accountReplies'
import type { AccountSummaryEntry, CardEntry, CustomerInfo, Relationship } from './customerInfo'
import { Mmid } from './mmid'

/** Holds nothing at first. */
const later = <Value>() => undefined as Value | undefined

const ofCustomer = () => ({
  customerName: '',
  userType: later<string>(),
  /** The time of day of the last sign-in. */
  loginTime: '',
  /** In brackets; empty when there are none. */
  unreadMailCount: '',
  /** Access codes of the menu entries that the customer may use. */
  menuOptionList: later<string[]>(),
  /** Each of these hides the control of a feature that the customer may not use. */
  setTransaction: later<boolean>(),
  setPayee: later<boolean>(),
  setMobRec: later<boolean>(),
  setDthRec: later<boolean>(),
  setBillPayment: later<boolean>(),
  setRegAndPay: later<boolean>(),
  /** The profiles to choose from, and the chosen one. */
  relationShipDetails: later<Relationship[]>(),
  relationUsertype: '',
  relationUserID: '',
  /** The push message that has been followed, or was not agreed to: coming home does not act on it. */
  settledPush: later<PushMessage>(),
})

const ofAccountPages = () => ({
  /** The statement and the details of the account on screen. */
  currSuccessResponse: later<EngineReply>(),
  /** The same, kept while a cheque is looked at. */
  prevSuccessResponse: later<EngineReply>(),
  chequeInstrumentId: '0',
  mmid: new Mmid(),
  dateOptions: later<DropDownOption<number>[]>(),
  transactionType: later<DropDownOption<string>[]>(),
  tmpTxnSrcMinAmt: later<string>(),
  tmpTxnSrcMaxAmt: later<string>(),
  tmpLastNTxn: later<string>(),
})

/** Pages of other features keep these here, mostly to know where their back arrow leads. */
const ofOtherFeatures = () => ({
  fromPageDashboardhotList: '',
  fromPageOpenDeposite: later<string>(),
  accName: '',
  /** The groups of the timeline that the customer has folded. */
  foldedTimeLine: {} as Record<string, boolean>,
})

const ofCardOverview = () => ({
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
  fromDateDay: '',
  fromDateMonth: '',
  fromDateYear: '',
  toDateDay: '',
  toDateMonth: '',
  toDateYear: '',
})

/** What the dashboard holds before anybody has signed in. */
export const dashboardValues = () => ({
  ...ofCustomer(),
  ...ofAccountPages(),
  ...ofOtherFeatures(),
  ...ofCardOverview(),
})
