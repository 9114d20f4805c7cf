/*
 * Checks the periods that are counted back from today, then those whose days are passed in. Today
 * comes with a time of 15:30, while the expected days are midnights, so a time that is kept would
 * fail.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import type { SearchDate } from './searchFields'
import { searchDates } from './searchPeriods'

const day = (text: string) => dayjs(text).toDate()

// A month before 2023-03-31 is 2023-02-28, and an option may also come as a text.
it.each([
  [1, '2024-03-07', '2024-02-29'],
  [1, '2024-01-03', '2023-12-27'],
  [2, '2024-01-15', '2023-12-15'],
  ['3', '2024-02-10', '2023-11-10'],
  [2, '2023-03-31', '2023-02-28'],
  [3, '2024-07-31', '2024-04-30'],
])('period %s up to %s begins on %s', (option, today, first) => {
  expect(searchDates(option, day(`${today}T15:30`), null, null)).toMatchObject({
    trxnSearchByDate1: day(first),
    trxnSearchByDate2: day(today),
    txnSrcFromDate_day: first.slice(8),
    txnSrcFromDate_year: first.slice(0, 4),
  })
})

const JANUARY = ['09', '00', '2015']
const NONE = ['', '', '']
const ninth = day('2015-01-09')

// The values are compared in the order of the object's keys: six parts, then the two dates. Period
// 6 has no dates, so its row ends after the parts.
it.each<[unknown, SearchDate, SearchDate, unknown[]]>([
  [4, '2015-01-09', 'null', [...JANUARY, ...JANUARY, ninth, ninth]],
  [4, 'null', ninth, [...NONE, ...NONE, '', '']],
  [5, ninth, undefined, [...JANUARY, ...NONE, ninth, '']],
  [5, new Date(NaN), ninth, [...NONE, ...JANUARY, new Date(NaN), ninth]],
  ['none', ninth, ninth, [...NONE, ...NONE, 'null', 'null']],
  [6, ninth, ninth, [...NONE, ...NONE]],
])('period %s with the dates %s and %s', (option, date1, date2, fields) => {
  expect(Object.values(searchDates(option, new Date(), date1, date2))).toEqual(fields)
})
