import dayjs from 'dayjs'
import { firstOf, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isValidDate, type ChosenDate } from '@/utils/format/dates'
import { filled } from '@/utils/format/filled'
import { offerIn, openForm } from '../forms'
import { withValues } from '../ViewModel'

const requestList = {
  requestList: [{ requestDate: '', requestStatus: '', referenceId: '', requestDescription: '' }],
}
export type RequestList = Read<typeof requestList>

const searchOffer = {
  status: [{ content: '', value: '' }],
  /** Days that are searched when no period is given. */
  defaultDateRangeForSearch: 0,
}
export type SearchOffer = Read<typeof searchOffer>

const ALL = 'All'
export const REFERENCE_LENGTH = 10
/** Letters and digits, and no zero at its start. An empty one is none to search by. */
const REFERENCE = new RegExp(`^(?!0+(?!\\d))[0-9a-z]{0,${REFERENCE_LENGTH}}$`, 'i')

const noSearch = () => ({
  requestType: '',
  /** What the chosen status is called. */
  selectedItemName: '',
  referenceID: '',
  fromDate: '' as ChosenDate,
  toDate: '' as ChosenDate,
})

const noSearchForm = () => ({
  ...noSearch(),
  requestTypeResponse: [] as SearchOffer['status'],
  configDay: 0,
  validationError: false,
  /** The search has filled in the date, not the customer. */
  isDefaultFromDate: false,
  isDefaultToDate: false,

  searchResponse: [] as RequestList['requestList'],
  messageString: '',
  /** The result names its period. */
  dateFieldSelected: false,

  /** The next page is one that was left: it keeps what it had, whatever the last reply was. */
  isBackClick: false,
  isCloseClick: false,
})

const values = () => ({ response: [] as RequestList['requestList'], ...noSearchForm() })

/** What the customer has asked the bank for and waits for, and the search for all such requests. */
export class ServiceRequestStatusModel extends withValues(values) {
  /** Nothing waits. @forBanks */
  get emptyPendingRecord(): boolean {
    return !this.response.length
  }

  resetServiceRequestStatusSearchForm(): void {
    Object.assign(this, noSearchForm())
  }

  /** @forBanks */
  resetServiceRequestStatusModel(): void {
    Object.assign(this, values())
  }

  /** The requests that wait. */
  serviceRequestInitService(records?: ResponseRecord[]): void {
    if (!this.comesBack()) this.response = firstOf(records, requestList).requestList
  }

  initForm(records?: ResponseRecord[]): void {
    openForm({ isBack: this.comesBack() }, offerIn(records, searchOffer), offer => {
      this.requestTypeResponse = offer.status
      Object.assign(this, noSearch())
    })
    this.configDay = Math.trunc(firstOf(records, searchOffer).defaultDateRangeForSearch) || this.configDay
    if (this.requestType === ALL) this.requestType = ''
    this.dropDefaultDates()
  }

  selelctedItem(name: string): void {
    this.selectedItemName = name
  }

  /** Empties what the last search has filled in itself. */
  dropDefaultDates(): void {
    if (this.isDefaultFromDate) this.fromDate = ''
    if (this.isDefaultToDate) this.toDate = ''
    this.isDefaultFromDate = this.isDefaultToDate = false
  }

  /**
   * Fills in what is missing of the period. Answers whether to go on: the customer has been told of a wrong reference
   * or order. Of a date that is none, or still to come, its field tells when the event is checked.
   */
  searchClick(): boolean {
    const { fromDate, toDate } = this
    const { root } = this.context
    const { SERVICES, GENERIC_ERRORS } = root.appLiterals.APP
    const given = [fromDate, toDate].filter(day => day instanceof Date)
    const isReference = REFERENCE.test(this.referenceID)
    const isReversed = given.length === 2 && given[0]! > given[1]!
    const hasWrongDate = given.some(day => !isValidDate(day) || dayjs(day).isAfter(root.businessDay(), 'day'))
    this.validationError = !isReference || isReversed || hasWrongDate
    this.isDefaultFromDate = !(fromDate instanceof Date)
    this.isDefaultToDate = !(toDate instanceof Date)

    root.resetPageError()
    const refuse = (field: 'referenceID' | 'toDate', message: string) =>
      root.refuseField(`services.serviceRequestStatusModel.${field}`, message)
    if (!isReference) refuse('referenceID', SERVICES.SERVICE_REQ_SEARCH.INVALID_REF_ID)
    else if (isReversed) refuse('toDate', GENERIC_ERRORS.FROM_DATE_GREATER_TO_DATE)
    else if (!hasWrongDate) this.fillInPeriod()
    return isReference && !isReversed
  }

  /** The heading of the result. */
  displayMessage(): void {
    const { COMMON, SERVICES } = this.context.root.appLiterals.APP
    const { REQUESTS, REQUESTS_OF } = SERVICES.COMMON
    const requests = (status: string) => `${filled(REQUESTS_OF, { REQUESTS, status })} `
    this.messageString = ''
    this.dateFieldSelected = !this.referenceID && isValidDate(this.fromDate)
    if (this.referenceID) this.messageString = `${COMMON.TEXT.REF_ID} ${this.referenceID}`
    else if (this.requestType === ALL) this.messageString = requests(COMMON.TEXT.ALL)
    else if (this.requestType) {
      this.dateFieldSelected &&= isValidDate(this.toDate) && !(this.isDefaultFromDate && this.isDefaultToDate)
      this.messageString = requests(this.selectedItemName)
    }
  }

  serviceRequestSearchResultService(records?: ResponseRecord[]): void {
    this.searchResponse = firstOf(records, requestList).requestList
  }

  /** The period as it is sent: "03-25-2025" is the 25th of March. */
  get displayFromDate(): string {
    return this.sentDay(this.fromDate, this.isDefaultFromDate)
  }
  get displayToDate(): string {
    return this.sentDay(this.toDate, this.isDefaultToDate)
  }

  /** Who names a reference looks for it at any time, unless they have named a period, too. */
  private sentDay(day: ChosenDate, isDefault: boolean): string {
    if (!isValidDate(day) || (this.referenceID && isDefault)) return ''
    return this.context.root.services.setFormattedDate(day)
  }

  private fillInPeriod(): void {
    const today = this.context.root.businessDay()
    if (this.isDefaultFromDate && this.configDay) {
      const end = this.isDefaultToDate ? today : this.toDate
      this.fromDate = dayjs(end).subtract(this.configDay, 'day').toDate()
    }
    if (this.isDefaultToDate) this.toDate = today
  }

  /** The way back has failed: whatever opens that page next begins it anew. */
  stay(): void {
    this.isBackClick = this.isCloseClick = false
  }

  private comesBack(): boolean {
    const comesBack = this.isBackClick || this.isCloseClick
    this.stay()
    return comesBack
  }
}
