/*
 * Opens three lists through one shared table, each with a reply that holds two records and then
 * with replies that lack the list. Whether the old records survive depends on `isBack` and on the
 * kind of list.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'

const { root } = await startedContext(['billInstructions', 'billComplaints', 'networkBills'])
const { BbpsSI, BBPSTrackComplaint, BBPSRedo } = root.mobileRecharge

it.each<[string, (reply: EngineReply) => void, () => unknown[], ofAnotherVisit: number]>([
  ['BBPS_SI_LIST_ARRAY', reply => BbpsSI.openList(reply), () => BbpsSI.bbpsStandardTxnList, 2],
  [
    'bbpsComplaintList',
    reply => BBPSTrackComplaint.openList(reply),
    () => BBPSTrackComplaint.complaintList,
    0,
  ],
  [
    'BBPS_REDO_LIST_ARRAY',
    reply => BBPSRedo.parseLast10TxnDetails(reply),
    () => BBPSRedo.bbpsTxnHistoryList,
    2,
  ],
])(
  'keeps what came as %s on the way back from one of them, and for another visit what could be paid twice',
  (name, take, held, ofAnotherVisit) => {
    const open = (record: ResponseRecord) => {
      take({ responsesList: [record] })
      return held().length
    }
    expect(open({ [name]: [{}, {}] })).toBe(2)
    // One flag, held by the complaint model, marks the way back for all three lists.
    BBPSTrackComplaint.isBack = true
    expect(open({ of: 'the one that was open' })).toBe(2)
    BBPSTrackComplaint.isBack = false
    // On a new visit only the complaints are emptied by a reply without them.
    expect(open({})).toBe(ofAnotherVisit)
  },
)
