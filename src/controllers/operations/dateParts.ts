import dayjs from 'dayjs'
import { dateOf, isValidDate } from '@/utils/format/dates'
import type { RootScope } from '../RootScope'

type GivenDate = Date | string | number | null | undefined

/**
 * The parts of a date as texts. They are empty for a date field without a date, which holds "null" or an invalid one.
 * @forBanks
 */
export function datePartOperations(root: RootScope) {
  const partOf = (pattern: string) => (given: GivenDate) => {
    const date = given && dateOf(given, root.userDateFormat)
    return isValidDate(date) ? dayjs(date).format(pattern) : ''
  }
  return { findDayFromDate: partOf('DD'), findMonthFromDate: partOf('MM'), findYearFromDate: partOf('YYYY') }
}
