import type { ChosenDate } from './dates'

/** A period may have one end, or none. */
export type SearchDate = ChosenDate | null | undefined

/** Days and months have two digits, and months count from 0. */
export const noDateParts = () => ({
  txnSrcFromDate_day: '',
  txnSrcFromDate_month: '',
  txnSrcFromDate_year: '',
  txnSrcToDate_day: '',
  txnSrcToDate_month: '',
  txnSrcToDate_year: '',
})

export type SearchDates = ReturnType<typeof noDateParts> & {
  trxnSearchByDate1?: SearchDate
  trxnSearchByDate2?: SearchDate
}
