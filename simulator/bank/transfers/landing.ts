import type { LandingRecord } from '../../../src/viewModels/moveMoney/replies'
import type { Call } from '../adapter'
import { listPendingBills, listRejectedBills } from '../bills/presentedRequests'
import { dateText, patternOf } from '../dates'
import { pastRecord } from '../pastTransfers/past'
import { scheduleRecords } from '../schedules/schedules'
import type { Sent } from '../sparse'

/** The five records of the transfer home page, in the order in which it reads them. */
export function landing(call: Call): Sent<LandingRecord>[] {
  const { customer } = call.session
  return [
    {
      ServerDate: dateText(customer),
      userDateFormat: patternOf(customer),
      billerList: listPendingBills(customer),
      rejectedbillList: listRejectedBills(customer),
    },
    ...scheduleRecords(call),
    pastRecord(call, true),
    pastRecord(call, false),
  ]
}
