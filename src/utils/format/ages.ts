import dayjs from 'dayjs'
import { isValidDate } from './dates'

/** Under 18 years. Who was born on 29 February comes of age on 1 March. Without a date nobody is. */
export const isMinor = (birthday: unknown): boolean => isValidDate(birthday) && yearsSince(birthday) < 18

/** The full years of somebody's age. */
export function yearsSince(birthday: Date): number {
  const now = dayjs()
  const years = now.year() - birthday.getFullYear()
  const isBeforeBirthday =
    now.month() < birthday.getMonth() ||
    (now.month() === birthday.getMonth() && now.date() < birthday.getDate())
  return isBeforeBirthday ? years - 1 : years
}
