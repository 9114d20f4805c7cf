import { withValues } from '../ViewModel'
import type { ScheduledTransfer } from './replies'

const noSchedule = () => ({
  scheduleList: [] as ScheduledTransfer[],
  selectedScheduleItem: undefined as ScheduledTransfer | undefined,
  /** The transfer page is opened to change a scheduled transfer. */
  editSchedule: false,
  backFromSearch: false,
})

/** The scheduled transfers and bill payments. */
export class Schedule extends withValues(noSchedule) {}
