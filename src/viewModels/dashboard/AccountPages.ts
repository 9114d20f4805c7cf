import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { hasFailed } from '@/utils/connection/records'
import { splitMoney } from '@/utils/format/amounts'
import { later, subject } from '../subjects'
import {
  accountDetails,
  searchRecord,
  statementRecord,
  type AccountDetails,
  type StatementLine,
} from './accountReplies'
import type { AccountKind, AccountSummaryEntry } from './customerInfo'
import { Mmid } from './mmid'

/** What differs between the three lists of accounts. The texts are those of the dashboard page. */
export const ACCOUNT_KINDS = {
  OPR: {
    list: 'operativeAccountsList',
    selected: 'selectedOprAccount',
    title: 'OPERATIVE_HEADER',
    amountLabel: 'OPERATIVE_AVAIL_BALANCE',
    event: 'onOprAccountDetailsClick',
  },
  DEP: {
    list: 'depositAccountsList',
    selected: 'selectedDepositAccount',
    title: 'DEPOSIT_HEADER',
    amountLabel: 'LEDG_AMT',
    event: 'onDepositAccountDetailsClick',
  },
  LON: {
    list: 'loanAccountsList',
    selected: 'selectedLoanAccount',
    title: 'LOANS_HEADER',
    amountLabel: 'LOAN_BAL',
    event: 'onLoanAccountDetailsClick',
  },
} as const

const values = () => ({
  /** The account on screen, with its balance of now. An arrow has `fields` name the next one before it is there. */
  shownAccount: later<AccountSummaryEntry>(),
  /** Its statement and its details. */
  currSuccessResponse: later<EngineReply>(),
  /** The reply of the account on screen, kept while a cheque is looked at. */
  prevSuccessResponse: later<EngineReply>(),
  chequeInstrumentId: '0',
  /** The cheque on screen was opened from a transaction of this account. */
  isChequeShown: false,
  mmid: new Mmid(),
})

/** Opening an account, browsing to its neighbours, and what its pages show. */
export class AccountPages extends subject({ values }) {
  get statement(): StatementLine[] {
    return firstOf(this.currSuccessResponse, statementRecord).transactions
  }

  get accountDetails(): AccountDetails {
    return read(accountDetails, this.currSuccessResponse?.responsesList?.[1])
  }

  /** The bank has the account, but could not give its statement. */
  get lacksStatement(): boolean {
    return this.lacks(0)
  }

  get lacksDetails(): boolean {
    return this.lacks(1)
  }

  /** Where the account on screen stands in its list. */
  get shownPosition(): number {
    return this.context.root.fields.dashboardResponseList.findIndex(entry =>
      isSameIndex(entry.accountIndex, this.shownAccount?.accountIndex),
    )
  }

  accountsOf(kind: AccountKind): AccountSummaryEntry[] {
    return this.context.root.fields.customerInfo?.[ACCOUNT_KINDS[kind].list] ?? []
  }

  openAccount(kind: AccountKind, position: number): void {
    if (this.chooseAccount(kind, position)) this.askForAccount()
  }

  /** Before an event that leads to an account's page from elsewhere than the dashboard. */
  chooseFirstAccount(): void {
    this.chooseAccount('OPR', 0)
  }

  private chooseAccount(kind: AccountKind, position: number): boolean {
    const { fields, appLiterals } = this.context.root
    const { title, amountLabel, event } = ACCOUNT_KINDS[kind]
    const texts = appLiterals.APP.DASHBOARD.DASHBOARD_PAGE
    const accounts = this.accountsOf(kind)
    fields.dashboardResponseList = accounts
    fields.selectAcccountMax = accounts.length
    fields.accountBlockTitle = texts[title]
    fields.accountAmountLabel = texts[amountLabel]
    fields.acccountEventName = event
    return this.selectAccount(position, 'DASHBOARD')
  }

  /** Beyond either end of the list it goes on at the other. */
  browseTo(position: number): void {
    const count = this.context.root.fields.selectAcccountMax
    if (this.selectAccount((position + count) % count, 'ACC_ITEM')) this.askForAccount()
  }

  /**
   * Every page of an account begins with this. The account on screen changes only here, together with its statement:
   * after a request that failed, nothing of one account stands under the name of another.
   */
  takeAccount(reply: EngineReply): void {
    const { fields } = this.context.root
    const entry = fields.selectedAccount
    if (!entry || !['DASHBOARD', 'ACC_ITEM'].includes(fields.accountDetailSource)) return
    if (this.shownAccount && fields.accountDetailSource === 'ACC_ITEM' && this.hasNothing(reply))
      return this.stayAtAccount()
    this.currSuccessResponse = reply
    fields.trxSearchFlag = false
    fields.currAccountDetails = this.shownAccount = {
      ...entry,
      // Money may have moved since the dashboard was drawn.
      balance: this.accountDetails.balance || entry.balance,
      currency: entry.currency || (splitMoney(entry.balance).currency ?? ''),
    }
  }

  /** Another account was asked for, and could not be had: requests are about the one on screen again. */
  stayAtAccount(): void {
    const { shownAccount, shownPosition } = this
    if (shownAccount && shownPosition >= 0) this.nameAccount(shownAccount, shownPosition)
  }

  initTransactionsPage(reply: EngineReply): void {
    const { fields } = this.context.root
    this.takeAccount(reply)
    if (fields.accountDetailSource === 'ACC_SEARCH_CLICK') {
      if (this.hasNothing(reply)) this.closeSearchResults()
      else fields.trxSeachResult = firstOf(reply, searchRecord).transactionList
    }
    this.initRetailAccountsPage(this.isChequeShown)
    this.isChequeShown = false
    this.mmid.initRetailUserAccountsPage(this.accountDetails)
  }

  initRetailAccountsPage(isBackFromCheque: boolean): void {
    if (isBackFromCheque) this.currSuccessResponse = this.prevSuccessResponse
    else this.prevSuccessResponse = this.currSuccessResponse
  }

  /** Before an event that comes back to this account with some other reply. */
  keepAccount(): void {
    this.context.root.fields.accountDetailSource = 'ACC_OTHER_PAGE'
  }

  closeSearchResults(): void {
    this.keepAccount()
    this.context.root.fields.trxSearchFlag = false
  }

  /** Before the details of a transaction are asked for. */
  selectTransaction(id: string | number): void {
    const { fields } = this.context.root
    this.showOverScreen()
    fields.selectedTransId = String(id)
    fields.trxDetailsFlag = true
  }

  selectCheque(instrumentId: string): void {
    this.keepAccount()
    this.isChequeShown = true
    this.chequeInstrumentId = instrumentId
  }

  /** Covers the page until the next reply. */
  showOverScreen(): void {
    this.context.root.showOverlayFlag = true
  }

  private lacks(part: 0 | 1): boolean {
    const reply = this.currSuccessResponse ?? {}
    return hasFailed(reply.responsesList?.[part]) || this.hasNothing(reply)
  }

  /** The bank has refused all of it, or no reply has come and a workflow leads here then. */
  private hasNothing({ responsesList: records = [] }: EngineReply): boolean {
    return records.length
      ? records.every(hasFailed)
      : this.context.services.PageRoute.current.whyFailed !== ''
  }

  private askForAccount(): void {
    const { root, page } = this.context
    page.setEvent(root.fields.acccountEventName)
  }

  /** Answers whether the bank can be asked about it. */
  private selectAccount(position: number, source: 'DASHBOARD' | 'ACC_ITEM'): boolean {
    const { root } = this.context
    const { fields } = root
    const entry = fields.dashboardResponseList[position]
    if (!entry || root.refuseWithout(entry.accountIndex)) return false
    this.nameAccount(entry, position)
    fields.accountDetailSource = source
    // A cheque that never opened must not bring back the statement of the account before.
    this.isChequeShown = false
    return true
  }

  /** Whatever a request names an account by is that of this one. */
  private nameAccount(entry: AccountSummaryEntry, position: number): void {
    const { fields } = this.context.root
    const kind = Object.values(ACCOUNT_KINDS).find(({ event }) => event === fields.acccountEventName)
    if (kind) fields[kind.selected] = entry
    fields.selectedAccount = { ...entry }
    fields.currAccountDetails = { ...entry }
    fields.browseAccountIndexInt = position
    fields.browseAccountIndex = String(position)
    if (kind === ACCOUNT_KINDS.OPR) this.mmid.accountIndex = String(position)
  }
}
