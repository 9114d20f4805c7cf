import type { ChosenDate } from '@/utils/format/dates'
import { subject } from './subjects'

const values = () => ({
  upiTranHisFromDate: '' as ChosenDate,
  upiTranHisToDate: '' as ChosenDate,
  upiCompMgmtFromDate: '' as ChosenDate,
  upiCompMgmtToDate: '' as ChosenDate,
  /** The last day on which somebody can answer who is asked for money. */
  collectMoneyDate: '' as ChosenDate,
})

/** The days between which payments, requests and complaints are searched, by UPI and by other services. */
export class UpiPeriods extends subject({ values }) {
  /** Searches and requests begin with today. */
  setUPIDefaultDate(): void {
    const { root } = this.context
    const today = root.businessDay()
    this.upiTranHisFromDate = this.upiTranHisToDate = today
    this.upiCompMgmtFromDate = this.upiCompMgmtToDate = this.collectMoneyDate = today
    Object.assign(root.creditCard, { tranHisFromDate: today, tranHisToDate: today })
  }
}
