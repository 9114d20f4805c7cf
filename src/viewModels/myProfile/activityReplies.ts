import type { Read } from '@/utils/connection/blanks'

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
