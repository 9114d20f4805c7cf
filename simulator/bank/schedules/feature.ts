/*
 * Connects the services that list, search, show and stop scheduled transfers to their handlers.
 * The list and the search build the same record and differ in which orders they want. Stopping
 * takes a preview, which asks for authorisation, and then a submit.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { readSearch } from '../pastTransfers/search'
import { transfersOf } from '../transfers/transfers'
import { detailsOf, scheduledOrderOf, scheduleRecord } from './schedules'
import { askToStop } from './stop'

/** Scheduled transfers: their list, their details, and their end. */
export const schedules = {
  adapters: {
    // Wants every order, so stopped ones that are still held appear too, as "Cancelled".
    ScheduledTransfersService: call => [scheduleRecord(call, { isWanted: () => true })],
    ScheduledTransfersSearchService: call => [scheduleRecord(call, readSearch(call))],
    // Looks the order up without the check for a stop, so a cancelled row can still be opened.
    ScheduledTransferDetailsService: call => [detailsOf(scheduledOrderOf(call))],
    ScheduledTransferStopPreviewService: askToStop,
    ScheduledTransferStopSubmitService: authorises('stopSchedule'),
  },
  optionalMembers: ['fromDate', 'toDate', 'txnFrequency', 'txnStatus', 'selectedHolCriteriaDesc'],

  stubs({ bank, customer, ask }) {
    const orders = transfersOf(bank).scheduled.filter(({ payer }) => payer === customer)
    // The customer needs one single and one monthly order among the samples; without either, this
    // throws.
    const [single, repeating] = ['O', 'M'].map(
      code => orders.find(({ schedule }) => schedule.frequency === code)!.reference,
    )
    for (const referenceID of [single, repeating]) ask('ScheduledTransferDetailsService', { referenceID })
    ask('ScheduledTransferStopPreviewService', { referenceID: single, onlyNext: false })
  },
} satisfies Feature
