import type { ChosenDate } from './dates'

/** One end of a period, which may be open. */
export type SearchDate = ChosenDate | null | undefined

/** No period in a search of transactions. Its days and months have two digits, and the months count from 0. */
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
