import { dateOf, paddedDayParts, readDate } from '@/utils/format/dates'
import { subject } from '../subjects'

/** Dates as the profile's replies and requests write them: the month first, "07/15/2010". */
export class WrittenDates extends subject() {
  /** Local midnight of that day. Invalid for what names none. */
  parseDate(input: unknown): Date {
    return readDate(String(input), 'MM/DD/YYYY')
  }

  /** Empty for what is no date. A text is read as the customer writes dates. */
  setFormatedDate(date: Date | string | number): string {
    const { day, month, year } = paddedDayParts(dateOf(date, this.context.root.userDateFormat))
    return year && `${month}/${day}/${year}`
  }
}
