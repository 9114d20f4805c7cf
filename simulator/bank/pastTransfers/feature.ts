import type { Feature } from '../Feature'
import { pastRecord } from './past'
import { readSearch, searchAccounts } from './search'

/** The transfers that are over, and the search for transfers by their dates and accounts. */
export const pastTransfers = {
  adapters: {
    CompletedTransfersService: call => [pastRecord(call, true)],
    IncompleteTransfersService: call => [pastRecord(call, false)],
    TransferSearchInitService: searchAccounts,
    CompletedTransfersSearchService: call => [pastRecord(call, true, readSearch(call))],
    IncompleteTransfersSearchService: call => [pastRecord(call, false, readSearch(call))],
  },
  optionalMembers: ['fromDate', 'toDate', 'txnStatus', 'message', 'subAccountTypeDesc'],
} satisfies Feature
