import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'

const { root } = await startedContext(['billInstructions', 'billComplaints', 'networkBills'])
const { BbpsSI, BBPSTrackComplaint, BBPSRedo } = root.mobileRecharge

interface Visited {
  isBack: boolean
  openList(reply: EngineReply): void
}

it.each<[string, Visited, () => unknown[]]>([
  ['BBPS_SI_LIST_ARRAY', BbpsSI, () => BbpsSI.bbpsStandardTxnList],
  ['bbpsComplaintList', BBPSTrackComplaint, () => BBPSTrackComplaint.complaintList],
  ['BBPS_REDO_LIST_ARRAY', BBPSRedo, () => BBPSRedo.bbpsTxnHistoryList],
])(
  'keeps what came as %s on the way back from one of them, and never for another visit',
  (name, list, held) => {
    const open = (record: ResponseRecord) => {
      list.openList({ responsesList: [record] })
      return held().length
    }
    expect(open({ [name]: [{}, {}] })).toBe(2)
    list.isBack = true
    expect(open({ of: 'the one that was open' })).toBe(2)
    expect(open({})).toBe(0)
  },
)
