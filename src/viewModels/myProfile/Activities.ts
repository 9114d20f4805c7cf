import { dayParts } from '@/utils/format/dates'
import { subject } from '../subjects'

/** How many days back a search begins. */
const PERIOD = 5

/** The period that is searched for activities. The parts are as they are sent, and empty while a date is none. */
class ActivityModel {
  fromDate: Date | 'null'
  toDate: Date | 'null' = new Date()
  fromDay = ''
  fromMonth = ''
  fromYear = ''
  toDay = ''
  toMonth = ''
  toYear = ''

  constructor() {
    const from = new Date()
    from.setDate(from.getDate() - PERIOD)
    this.fromDate = from
    this.parseFromDate()
    this.parseToDate()
  }

  parseFromDate(): void {
    const { date, month, year } = dayParts(this.fromDate)
    Object.assign(this, { fromDay: date, fromMonth: month, fromYear: year })
  }

  parseToDate(): void {
    const { date, month, year } = dayParts(this.toDate)
    Object.assign(this, { toDay: date, toMonth: month, toYear: year })
  }
}

const values = () => ({ activityModel: new ActivityModel() })

/** What the customer has done in the app, and when. */
export class Activities extends subject({ values }) {}
