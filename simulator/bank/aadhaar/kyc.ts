/*
 * Tells customers when their papers were last seen and when they are due again. The state is
 * worked out anew for each request from the kept day and today's date, so nothing has to be
 * updated when a customer becomes overdue.
 */
import dayjs from 'dayjs'
import type { KycState } from '../../../src/viewModels/serviceRequests/aadhaarReplies'
import type { Call } from '../adapter'
import { dateText } from '../dates'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

/** Years after which the bank has to see a customer's papers again. */
const LASTS = 10

/** When the bank last saw the papers of a customer. */
export const papersOf = perCustomer(({ userId }) => ({
  seen: userId === 'senior' ? '2014-11-03' : '2021-08-16',
}))

export function tellKycState({ session: { customer } }: Call): Sent<KycState>[] {
  const seen = dayjs(papersOf(customer).seen)
  const due = seen.add(LASTS, 'year')
  // Compared by day, so the due day itself still counts as in time: papers seen on 2021-08-16 are
  // overdue from 2031-08-17.
  const isOverdue = due.isBefore(dayjs(), 'day')
  const dueDate = dateText(customer, due.toDate())
  return [
    {
      KYC_STATUS: isOverdue
        ? 'Overdue - Please bring your papers to your branch'
        : 'Completed - There is nothing to do',
      DATE: dateText(customer, seen.toDate()),
      CKYC_NUMBER: `5004${customer.id}0`,
      KYC_DUE_DATE: dueDate,
      FLAGCHECK: 'N',
      REASON: isOverdue
        ? 'Please bring your papers to your branch.'
        : `The bank has to see your papers again by ${dueDate}.`,
    },
  ]
}
