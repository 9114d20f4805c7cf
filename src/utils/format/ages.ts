import { isValidDate } from './dates'

/** Under 18 years. Who was born on 29 February comes of age on 1 March. Without a date nobody is. */
export const isMinor = (birthday: unknown): boolean => isValidDate(birthday) && yearsSince(birthday) < 18

/** The full years of somebody's age. */
export function yearsSince(birthday: Date): number {
  const now = new Date()
  const year = now.getFullYear()
  const birthdayThisYear = new Date(year, birthday.getMonth(), birthday.getDate())
  return year - birthday.getFullYear() - (now < birthdayThisYear ? 1 : 0)
}
