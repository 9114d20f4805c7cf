import dayjs from 'dayjs'
import { perCustomer } from '../state'

/** The hours as customers read them: "22:00". */
export const TIMES = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`)

/** When the bank sends a customer no alerts. They may begin in the evening and end in the morning. */
export interface QuietHours {
  isOn: boolean
  from: string
  to: string
}

export const quietHoursOf = perCustomer<QuietHours>(() => ({ isOn: false, from: '22:00', to: '06:00' }))

export function isQuiet({ isOn, from, to }: QuietHours, at = new Date()): boolean {
  const time = dayjs(at).format('HH:mm')
  const isAfterStart = time >= from
  const isBeforeEnd = time < to
  return isOn && (from < to ? isAfterStart && isBeforeEnd : isAfterStart || isBeforeEnd)
}
