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
    this.upiTranHisFromDate = this.upiTranHisToDate = new Date()
    this.upiCompMgmtFromDate = this.upiCompMgmtToDate = this.collectMoneyDate = new Date()
    Object.assign(this.context.root.creditCard, { tranHisFromDate: new Date(), tranHisToDate: new Date() })
  }
}
