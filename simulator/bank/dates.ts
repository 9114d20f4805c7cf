import dayjs from 'dayjs'
import { Refusal } from './adapter'
import type { Customer } from './customers'

/** How the bank writes dates for a customer. */
export const patternOf = (customer: Customer): string => customer.datePattern ?? 'dd-MM-yyyy'

export const dateText = (customer: Customer, date = new Date()): string =>
  dayjs(date).format(patternOf(customer).toUpperCase())

export const today = (): Date => dayjs().startOf('day').toDate()

/** A day as requests name it, with the month counted from 1. */
export function readDay(day?: string, month?: string, year?: string): Date {
  const date = new Date(Number(year), Number(month) - 1, Number(day))
  const exists = date.getDate() === Number(day) && date.getMonth() === Number(month) - 1
  if (!year || !exists) throw new Refusal('Please enter a valid date.')
  return date
}
