import dayjs from 'dayjs'
import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { ChosenDate } from '@/utils/format/dates'
import { filled } from '@/utils/format/filled'
import { checkPeriod } from '../forms'
import { businessDay, withValues, type ViewModelContext } from '../ViewModel'
import { codeList, type Code } from './billReplies'
import { searchLimits, type BillPayment } from './paymentReplies'

/** How many days a search goes back at first, and how many it may cover, where the bank doesn't say. */
const USUAL_DAYS = 30
const MOST_DAYS = 365

const BY_DATE = '0'
const BY_PERIOD = 'TXN_PERIOD'
export type SearchWay = typeof BY_DATE | typeof BY_PERIOD

const values = (context: ViewModelContext) => ({
  TxnFromDate: '' as ChosenDate,
  TxnToDate: businessDay(context) as ChosenDate,
  /** The first day of a search that nobody has changed. */
  tempDate: '' as ChosenDate,
  /** What is looked for: the payments between two days, or those of a period from the bank's list. */
  txnDateFlag: true,
  txnPeriodFlag: false,
  SELECTED_RADIO_INDEX: BY_DATE,
  /** The most days that a search may cover. */
  totalDays: '' as string | number,
  /** The payment that was chosen: the network's reference, the bank's, and who was paid. */
  selectedReferenceId: '',
  merchantRefNo: '',
  selectedBillerName: '',
})

/** A search for payments over the network. Each kind has its own field for the chosen period. */
export abstract class PaymentSearch extends withValues(values) {
  /** Tell of the most days that may be searched. */
  protected abstract readonly tooLongTexts: { PERIOD_TOO_LONG: string }

  setTxnDateValues(): void {
    this.searchBy(BY_DATE)
    this.TxnFromDate = this.tempDate
    this.TxnToDate = this.context.root.businessDay()
  }

  setTxnPeriodValues(): void {
    this.searchBy(BY_PERIOD)
    this.context.root.mobileRecharge.clearDate(this)
  }

  /** Tells what is wrong with the days. */
  validateBBPSTxnHisDate(from: ChosenDate, to: ChosenDate): boolean {
    const texts = this.tooLongTexts
    const count = Number.parseInt(String(this.totalDays))
    return checkPeriod(this.context, from, to, count, filled(texts.PERIOD_TOO_LONG, { ...texts, count }))
  }

  choosePayment({ vpaTxnIndex, requestId, txnRefId, billerName }: BillPayment): void {
    const { mobileRecharge } = this.context.root
    mobileRecharge.searchTxnByReferId = ''
    mobileRecharge.selectedMBTranIndex = vpaTxnIndex
    this.selectedReferenceId = requestId
    this.merchantRefNo = txnRefId
    this.selectedBillerName = billerName
  }

  protected searchBy(way: SearchWay): void {
    this.SELECTED_RADIO_INDEX = way
    this.txnDateFlag = way === BY_DATE
    this.txnPeriodFlag = way === BY_PERIOD
  }

  /** Takes the days that the bank proposes. Answers the periods that it offers, if it names any. */
  protected takeOffer([periods, limits]: ResponseRecord[]): Code[] | undefined {
    const { initialDate, totalDays } = limits
      ? read(searchLimits, limits)
      : { initialDate: USUAL_DAYS, totalDays: MOST_DAYS }
    if (initialDate !== undefined && totalDays !== undefined) {
      this.TxnToDate = this.context.root.businessDay()
      this.TxnFromDate = this.tempDate = dayjs(this.TxnToDate)
        .subtract(Math.trunc(initialDate), 'day')
        .toDate()
      this.totalDays = totalDays
    }
    return read(codeList, periods).cocdList
  }
}
