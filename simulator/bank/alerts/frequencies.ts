import dayjs from 'dayjs'

/** One day on which an alert comes. */
export interface AlertDay {
  /** 1 to 7, from Sunday on. */
  weekDay?: number
  /** 1 to 31. */
  date?: number
  /** 1 to 12. */
  month?: number
  /** The bank's own number of it. */
  freqSeqNumber: number
}

export interface Frequency {
  name: 'Daily' | 'Weekly' | 'Monthly' | 'Yearly'
  days: AlertDay[]
}

/** What is chosen for the 31st comes on the last day of a shorter month. */
export function isDue({ name, days }: Frequency, at: Date): boolean {
  const day = dayjs(at)
  const date = (chosen = 0) => Math.min(chosen, day.daysInMonth()) === day.date()
  return (
    name === 'Daily' ||
    days.some(one => {
      if (name === 'Weekly') return one.weekDay === day.day() + 1
      return date(one.date) && (name === 'Monthly' || one.month === day.month() + 1)
    })
  )
}
