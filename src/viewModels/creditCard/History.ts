import dayjs from 'dayjs'
import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { hasFailed, tellsOfError } from '@/utils/connection/records'
import { isValidDate, type ChosenDate } from '@/utils/format/dates'
import { fromDateParts, noPeriodParts, toDateParts } from '@/utils/format/periodParts'
import { later, subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { Cards, type Period } from './Cards'
import { cardDetails, cardHistory } from './replies'

const values = (context: ViewModelContext) => ({
  /** The period that the bank was asked for. */
  askedPeriod: later<Period>(),
  /** The form of a search is open. */
  isCCSearch: false,
  selectedFromDate: businessDay(context) as ChosenDate,
  selectedToDate: '' as ChosenDate,
  ...noPeriodParts(),
  ...fromDateParts(businessDay(context)),
})

/** The transactions of the card on screen. */
export class History extends subject({ values, uses: [Cards] }) {
  /** The card, perhaps with its latest transactions, or what a search has found: nothing, where that has no list. */
  responseAcDetails(reply: EngineReply): void {
    const records = reply.responsesList ?? []
    const card = firstOf(records, maybe(cardDetails))
    const hasBoth = records.length > 1
    // What a search has found may name the card, too. One that was never sent is no reason to keep another card away.
    const isSearch = this.askedPeriod && this.ccIndexStr === this.shownIndex
    const isOfCard = hasBoth || Boolean(card?.creditCardNumber && !isSearch)
    this.isViewDetails = false
    if (card && isOfCard) this.showCard(card)
    else this.stayAtCard()

    const listed = records.slice(hasBoth ? 1 : 0)
    const found = firstOf(listed, cardHistory).ccTxnDetailsList
    // Without a card they are those of another than the one on screen.
    const isAnswer = hasBoth ? card : (found ?? (isSearch && !tellsOfError(records[0])))
    if (isAnswer) {
      this.ccTxnHistory = found ?? (hasFailed(listed[0]) ? undefined : [])
      this.foundPeriod = isOfCard ? undefined : (this.askedPeriod ?? this.foundPeriod)
      this.isCCSearch = false
    }
    this.askedPeriod = undefined
    this.resetFilterDates()
  }

  goResponseViewDetail(reply: EngineReply): void {
    const records = reply.responsesList ?? []
    if (records.length > 1) {
      const { isViewDetails } = this
      this.responseAcDetails(reply)
      this.isViewDetails = isViewDetails
      return
    }
    const card = firstOf(records, maybe({ ...cardDetails, noOfRecs: '' }))
    // One with a count tells of a list, and not of a card.
    if (card && !card.noOfRecs) this.showCard(card)
    else this.stayAtCard()
  }

  selectFromDate(): void {
    Object.assign(this, fromDateParts(this.selectedFromDate))
  }

  selectToDate(): void {
    Object.assign(this, toDateParts(this.selectedToDate))
  }

  ifToDateBlank(): void {
    if (!this.toDateDay || !this.toDateMonth || !this.toDateYear)
      Object.assign(this, toDateParts(this.context.root.businessDay()))
  }

  resetFilterDates(): void {
    this.selectedFromDate = this.selectedToDate = ''
  }

  /** Lets `raise` ask for a period. One that is open at its end goes on until today. */
  search(raise: () => void): void {
    const { root } = this.context
    const period = this.chosenPeriod()
    const { from, to } = period
    root.resetPageError()
    if (from && dayjs(to).isBefore(from, 'day')) {
      const { FROM_DATE_GREATER_TO_DATE } = root.appLiterals.APP.GENERIC_ERRORS
      return root.refuseField('creditCard.selectedToDate', FROM_DATE_GREATER_TO_DATE)
    }
    this.selectFromDate()
    this.selectToDate()
    this.ifToDateBlank()
    this.askedPeriod = period
    raise()
  }

  private chosenPeriod(): Period {
    const { selectedFromDate: from, selectedToDate: to } = this
    return {
      from: isValidDate(from) ? from : undefined,
      to: isValidDate(to) ? to : this.context.root.businessDay(),
    }
  }
}
