import dayjs from 'dayjs'
import { firstOf, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isValidDate } from '@/utils/format/dates'
import { askAbout } from '../forms'
import type { ChosenDate } from '../services/Periods'
import { subject } from '../subjects'

export const rechargeHistory = {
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

const dayText = (date: ChosenDate) => dayjs(isValidDate(date) ? date : undefined).format('DD-MM-YYYY')

const values = () => ({
  searchFromDate: '' as ChosenDate,
  searchToDate: '' as ChosenDate,
  /** Both as they are sent. The fields keep dates, which each customer reads in a pattern of their own. */
  searchPeriod: { from: '', to: '' },
  TransactionList: [] as RechargeHistory['TransactionList'],
})

/** What was recharged, and when. */
export class Recharges extends subject({ values }) {
  rechargeHistoryResponse(record: ResponseRecord | undefined): void {
    this.TransactionList = firstOf(record && [record], rechargeHistory).TransactionList
  }

  /** Writes the two dates as they are sent: "05-03-2025". One that is left out is today. */
  dateFormat(): void {
    this.searchPeriod = { from: dayText(this.searchFromDate), to: dayText(this.searchToDate) }
  }

  /** A search that fails leaves the list as it was. */
  async searchRecharges(): Promise<void> {
    const { searchFromDate: from, searchToDate: to } = this
    if (!this.context.root.services.validateUPICompMgmtDate(from, to)) return
    this.dateFormat()
    await askAbout(
      'getHistoryClick',
      this.context,
      () => this.searchPeriod,
      reply => reply && this.rechargeHistoryResponse(reply.responsesList?.[0]),
    )
  }
}
