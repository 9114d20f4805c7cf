import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isValidDate } from '@/utils/format/dates'
import { byDay } from '@/utils/lists/byDay'
import { subject } from '../../subjects'
import {
  landingRecord,
  searchChoices,
  type LandingRecord,
  type SearchAccount,
  type SearchDestination,
} from '../replies'

type List = 'Complete' | 'Incomplete' | 'Schedule'

/** As a date field leaves it: empty, it holds a text. */
type Day = Date | string | null

/** What is sent of the chosen accounts. Empty stands for all of them. */
const noCriteria = () => ({
  selectedFromIndex: '',
  /** For a bank's own workflow: no account that pays is of a type. */
  selectedFromType: '',
  selectedToIndex: '',
  selectedToType: '',
  selectedToTxnType: '',
})

/** The periods of the three lists. */
const noPeriods = () => ({
  searchFromDate: null as Day,
  searchToDate: null as Day,
  scheduleSearchFromDate: null as Day,
  scheduleSearchToDate: null as Day,
  completeSearchFromDate: null as Day,
  completeSearchToDate: null as Day,
})

const noSearch = () => ({
  ...noCriteria(),
  ...noPeriods(),
  /** The accounts that pay, with the choice of all of them at the end. */
  searchFromList: [] as SearchAccount[],
  /** Whom they pay. The bank's list begins with the choice of all. */
  searchToList: [] as SearchDestination[],
  /** The `index` and the `description` of what is chosen. */
  selectedSearchFrom: '' as string | number,
  selectedSearchTo: '',
})

const values = () => ({
  ...noSearch(),
  /** The list that is searched. */
  searchFrom: '' as '' | List,
  /** The search was opened on the transfer home page. */
  searchFromLanding: false,
  fromSearchResult: false,
  /** The pattern of the dates in the lists, and the period of the one on screen. */
  dateFormat: '',
  fromaDateDisplay: '',
  toDateDisplay: '',
})

/** Where each list keeps the ends of its period. */
const PERIODS = {
  Schedule: ['scheduleSearchFromDate', 'scheduleSearchToDate'],
  Complete: ['completeSearchFromDate', 'completeSearchToDate'],
  Incomplete: ['searchFromDate', 'searchToDate'],
} as const

/** The search for transfers by their dates and accounts, and what the lists of transfers have in common. */
export class TransferSearch extends subject({ values }) {
  /** The names of the two dates between which the list is searched. */
  get searchDates() {
    return PERIODS[this.searchFrom || 'Complete']
  }

  /** Before the search page opens. Its way back leads to the list, or else home. */
  beginSearch(list: List, isFromLanding = false): void {
    this.clearSearchData()
    this.searchFrom = list
    this.searchFromLanding = isFromLanding
  }

  initSearchPage(records?: ResponseRecord[]): void {
    const { fromAccount, toAccount } = firstOf(records, searchChoices)
    if (fromAccount) {
      this.searchFromList = fromAccount
      this.searchToList = toAccount
      this.context.root.moveMoney.compInCompTransfers.addAllToTransferList()
    } else if (this.searchFrom === 'Complete') {
      this.searchFromList = []
      this.searchToList = []
    }
  }

  populateFromDetails(): void {
    const isForAll = isSameIndex(this.searchFromList.at(-1)?.index, this.selectedSearchFrom)
    this.selectedFromIndex = isForAll ? '' : String(this.selectedSearchFrom)
  }

  populateToDetails(): void {
    const chosen = this.searchToList.find(({ description }) => description === this.selectedSearchTo)
    if (!chosen) return
    this.selectedToIndex = String(chosen.index)
    this.selectedToType = chosen.toType
    this.selectedToTxnType = chosen.txnType
  }

  clearSearchData(): void {
    Object.assign(this, noSearch())
  }

  resetSearchData(): void {
    this.context.root.resetPageError()
    Object.assign(this, noPeriods())
    this.chooseAll()
  }

  /** Shows the choice of all accounts on both sides, and searches by none. */
  chooseAll(): void {
    Object.assign(this, noCriteria())
    this.selectedSearchFrom = String(this.searchFromList.at(-1)?.index ?? '')
    this.selectedSearchTo = this.searchToList[0]?.description ?? ''
  }

  /** Nothing is sent, and the customer learns why, when the period ends before it begins. */
  submitSearch(): void {
    const { root, page } = this.context
    const event = this.getSearchClickEvent()
    const [from, to] = this.searchDates.map(name => this[name])
    root.resetPageError()
    if (isValidDate(from) && isValidDate(to) && from > to) {
      const { DATES_REVERSED } = root.appLiterals.APP.DASHBOARD.TRANSACTION_SEARCH_PAGE
      root.refuseField(`moveMoney.common.${this.searchDates[1]}`, DATES_REVERSED)
    } else if (event) {
      this.fromSearchResult = true
      this.keepLists(false)
      page.setEvent(`${event}|root.moveMoney.common.forgetLists`)
    }
  }

  getSearchClickEvent(): string | undefined {
    if (this.searchFrom === 'Schedule') return 'onScheduleSearchClick'
    if (this.searchFrom === 'Complete') return 'onCompleteTransferSearchClick'
    return this.searchFrom && 'onInCompleteTransferSearchClick'
  }

  getSearchBackClickEvent(): string | undefined {
    if (this.searchFrom === 'Schedule') return 'onScheduleSearchBackClick'
    if (this.searchFrom === 'Complete') return 'onCompleteTransfersSearchBackClick'
    return this.searchFrom && 'onInCompleteTransfersSearchBackClick'
  }

  /** Whether the pages of the lists open on what they have, or on their replies. */
  keepLists(isKept: boolean): void {
    const { schedule, compInCompTransfers: past } = this.context.root.moveMoney
    schedule.backFromSearch = past.backFromCompSearch = past.backFromInCompSearch = isKept
  }

  /** Once the bank has answered, and before a page reads that: a list that the reply lacks is not the one of before. */
  forgetLists(): void {
    const { schedule, compInCompTransfers: past } = this.context.root.moveMoney
    schedule.scheduleList = []
    past.clearData()
    this.fromaDateDisplay = this.toDateDisplay = ''
  }

  /** Only the first list counts: behind what a search has found, a bank may repeat all transfers. */
  initSearchPageResult(records?: ResponseRecord[]): void {
    const { schedule } = this.context.root.moveMoney
    const found = read([landingRecord], records).find(record => record.scheduleList)
    if (schedule.backFromSearch || !found) return
    schedule.scheduleList = found.scheduleList ?? []
    this.takePeriod(found)
  }

  takePeriod({ userDateFormat, fromDate, toDate }: LandingRecord): void {
    this.dateFormat = userDateFormat
    this.fromaDateDisplay = fromDate
    this.toDateDisplay = toDate
  }

  /** By the days that the rows name, in the customer's own pattern. Those without one come last. */
  byDay<Row>(rows: readonly Row[], dayOf: (row: Row) => string): Row[] {
    return byDay(rows, dayOf, this.dateFormat || this.context.root.userDateFormat)
  }
}
