import dayjs from 'dayjs'
import type { ViewModelContext } from './ViewModel'

/** How many days somebody who is asked for money may take. */
const LATEST_ANSWER = 45

/**
 * What a payment has until the customer chooses something else, and the days that bound it. The app may have started
 * days ago, on a phone with another date: the days are those at the bank when a form opens.
 */
export const paymentDefaults = ({ root }: ViewModelContext) => ({
  holidayCriteria: 'NEXT',
  networkID: 'WIB',
  /** The earliest day of a payment, and the latest that can be searched for. */
  get minDate(): Date {
    return root.businessDay()
  },
  get collectMoneyMaxExpDate(): number {
    return dayjs(root.businessDay()).add(LATEST_ANSWER, 'day').valueOf()
  },
})
