import { firstOf, maybe, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { readDate, sentDate, USUAL_PATTERN, type ChosenDate } from '@/utils/format/dates'
import { askAbout, checkPeriod } from '../forms'
import { later, subject } from '../subjects'

const rechargeHistory = {
  TransactionList: [
    {
      TransactionDate: '',
      TotalAmount: '',
      TransactionStatus: '',
      /** The number that was recharged, and with whom. */
      DestinationAccountId: '',
      BillerName: '',
    },
  ],
}
export type RechargeHistory = Read<typeof rechargeHistory>

const values = () => ({
  searchFromDate: '' as ChosenDate,
  searchToDate: '' as ChosenDate,
  /** What the last search has found. Nothing while it has no answer: a refusal is no empty result. */
  TransactionList: later<RechargeHistory['TransactionList']>(),
})

/** What was recharged, and when. */
export class Recharges extends subject({ values }) {
  rechargeHistoryResponse(record: ResponseRecord | undefined): void {
    this.TransactionList = firstOf(record && [record], maybe(rechargeHistory))?.TransactionList
  }

  /** Makes texts of both dates, as they are sent: "05-03-2025". One that is left out is today. */
  dateFormat(): void {
    const textOf = (date: ChosenDate) =>
      sentDate(typeof date === 'string' ? readDate(date, USUAL_PATTERN) : date) ||
      sentDate(this.context.root.businessDay())
    this.searchFromDate = textOf(this.searchFromDate)
    this.searchToDate = textOf(this.searchToDate)
  }

  async searchRecharges(): Promise<void> {
    const { searchFromDate, searchToDate } = this
    if (!checkPeriod(this.context, searchFromDate, searchToDate, Infinity)) return
    this.dateFormat()
    this.TransactionList = undefined
    await askAbout(
      'getHistoryClick',
      this.context,
      () => `${this.searchFromDate} ${this.searchToDate}`,
      reply => {
        // Each customer reads dates in a pattern of their own. The fields know it, and need dates for it.
        Object.assign(this, { searchFromDate, searchToDate })
        if (reply) this.rechargeHistoryResponse(reply.responsesList?.[0])
      },
    )
  }
}
