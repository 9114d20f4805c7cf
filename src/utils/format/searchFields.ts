/** What a date field holds. Without a date it is empty, or the text "null". */
export type ChosenDate = Date | string | null | undefined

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
  trxnSearchByDate1?: ChosenDate
  trxnSearchByDate2?: ChosenDate
}
