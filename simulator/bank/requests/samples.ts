/*
 * Gives the retail customer four service requests of different age and status, so that lists and
 * searches have something to find.
 */
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import { today } from '../dates'
import { requestsOf, type ServiceRequest } from './requests'

const SAMPLES: [daysAgo: number, reference: string, description: string, status: ServiceRequest['status']][] =
  [
    [52, 'DSR240058', 'Statement by post for 501004471926', 'Completed'],
    [17, 'DSR240096', 'Larger locker', 'Rejected'],
    [6, 'DSR240109', 'Passbook for 501004475538', 'Completed'],
    [0, 'DSR240115', 'Passbook for 501004471926', 'Pending'],
  ]

/** What was asked for at the branch. */
export function sampleRequests(bank: Bank): void {
  for (const [days, reference, description, status] of SAMPLES) {
    // Earlier ones are dated at noon. Today's gets the present time, so workOffRequests leaves it
    // pending until the next day.
    const at = days ? dayjs(today()).subtract(days, 'day').hour(12).toDate() : new Date()
    // The empty carryOut matters: workOffRequests passes over a pending request that has none.
    requestsOf(bank.customer('retail')).push({ reference, at, description, status, carryOut() {} })
  }
}
