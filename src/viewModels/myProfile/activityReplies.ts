import type { Read } from '@/utils/connection/blanks'
import { displayDate } from '@/utils/format/dates'
import { joined } from '@/utils/format/names'

const activity = {
  selfAuditRecordDesc: '',
  selfAuditRecordTime: '',
  date: '',
  selfAuditData: '',
  selfAuditChannel: '',
}
export const activityList = { selfAuditList: [activity] }
export const activitySearch = { channelList: [{ channelIdDescription: '', channelIdCode: '' }] }

export type Activity = Read<typeof activity>
export type ActivityList = Read<typeof activityList>
export type ActivitySearch = Read<typeof activitySearch>

/** When it was done: "08:00, 11-03-2025". */
export const momentOf = ({ selfAuditRecordTime, date }: Activity): string =>
  joined(', ', selfAuditRecordTime, displayDate(date))
