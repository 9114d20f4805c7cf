/*
 * Runs tables of bank patterns and texts through the reading and writing of dates, and compares
 * the results with local days. The first two tables go both ways, so a pattern that cannot read
 * back what it writes fails. The later ones hold texts that are refused, kept or cut.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { dateOf, datePattern, displayDate, displayMoment, withoutTime } from './dates'

/**
 * The month counts from 0, so this is April. Day and month are both below 13: read in the wrong
 * order, they would give another real day, the 4th of March.
 */
const THIRD_OF_APRIL = new Date(2026, 3, 3)

it.each([
  ['dd/MM/yyyy', '03/04/2026', 'DD/MM/YYYY'],
  ['dd,MM,yyyy', '03,04,2026 10:10:40 AM', 'DD,MM,YYYY'],
  ['MM/DD/YY', '04/03/26', 'MM/DD/YY'],
  ['yyyy|dd|mm', '2026|03|04', 'YYYY|DD|MM'],
  ['dd:MM:yyyy HH:mm:ss', '03:04:2026 10:10:40', 'DD:MM:YYYY'],
  ['d.M.y', '3.4.2026', 'DD.MM.YYYY'],
  [' dd MMM yyyy ', '3 APR 2026', 'DD MMM YYYY'],
  ['MMMM d, yyyy', 'April 3, 2026', 'MMMM DD, YYYY'],
  ['yyMMdd', '260403', 'YYMMDD'],
])('the pattern %j reads %j, and what it writes itself', (ofBank, text, ours) => {
  expect(datePattern(ofBank)).toBe(ours)
  expect(dateOf(text, ofBank)).toEqual(THIRD_OF_APRIL)
  expect(dateOf(dayjs(THIRD_OF_APRIL).format(ours), ofBank)).toEqual(THIRD_OF_APRIL)
})

it.each([
  ['', '03-04-2026'],
  ['short', '03-04-2026'],
  ['dd/MM/yyyy', '03-04-2026'],
  ['dd-MMM-yy', '03-04-2026'],
  ['MM-dd-yyyy', '04-03-2026'],
  ['M/d/yy', '04/03/26'],
  ['MMM d, yyyy', 'Apr 03, 2026'],
  ['yyyy-MM-dd', '2026-04-03'],
])('where the bank writes %j, the app writes %s, and reads it as the same day', (ofBank, text) => {
  expect(displayDate(THIRD_OF_APRIL, ofBank)).toBe(text)
  expect(displayDate(text, ofBank)).toBe(text)
  expect(dateOf(text, ofBank)).toEqual(THIRD_OF_APRIL)
})

// Three parts are not enough: `dd-dd-yyyy` has them, but no month.
it.each(['', null, 'medium', 'dd-MM', 'dd-dd-yyyy', '--'])('%j is no pattern', ofBank => {
  expect(datePattern(ofBank)).toBeUndefined()
})

// Hyphens do not fit `MM/dd/yyyy`, so the first text is read in the usual pattern. A day that
// overflows is refused: 29/02/2026 rolls on to the 1st of March, whose month is not the one read.
it.each([
  ['03-04-2026', 'MM/dd/yyyy', THIRD_OF_APRIL],
  ['2026-04-03', 'dd-MM-yy', THIRD_OF_APRIL],
  [String(THIRD_OF_APRIL.getTime()), 'ddMMyyyy', THIRD_OF_APRIL],
  ['03/04/2026', '', new Date(NaN)],
  ['04/13/2026', 'dd/MM/yyyy', new Date(NaN)],
  ['29/02/2026', 'dd/MM/yyyy', new Date(NaN)],
  ['03/04/26', 'dd/MM/yyyy', new Date(NaN)],
  ['03/04/0026', 'dd/MM/yyyy', new Date(NaN)],
])('never guesses at the order of %j, which does not fit %j', (text, ofBank, date) => {
  expect(dateOf(text, ofBank)).toEqual(date)
})

// Twelve counts as zero before the half day is added: 12:04 AM gives 00:04, and 12:04pm gives
// 12:04.
it.each([
  ['11-03-2025 10:04', '11-03-2025 10:04'],
  ['11-03-2025 10:04:07', '11-03-2025 10:04'],
  ['11-03-2025 08:04:07 PM', '11-03-2025 20:04'],
  ['11/03/2025 12:04 AM', '11/03/2025 00:04'],
  ['11-MAR-2025, 12:04pm', '11-MAR-2025 12:04'],
  ['2025-03-11T10:04:07', '11-03-2025 10:04'],
  [new Date(2025, 2, 11, 9, 5), '11-03-2025 09:05'],
  ['11-03-2025', '11-03-2025'],
  ['2025-13-45T10:04', '2025-13-45T10:04'],
  ['Open from 10:00', 'Open from 10:00'],
])('writes the moment %j as %s', (moment, text) => {
  expect(displayMoment(moment, 'dd/MM/yyyy')).toBe(text)
})

// A zone is cut off with the time and nothing is converted, so the day stays as written.
it.each([
  ['14 Mar 2025', '14 Mar 2025'],
  ['14 Mar 2025, 9:05 PM', '14 Mar 2025'],
  ['14-03-2025 10:04', '14-03-2025'],
  ['2025-03-14T10:04:00+05:30', '2025-03-14'],
  ['14-MAR-25 10.04.07.000000 AM', '14-MAR-25'],
  ['14.03.2025 10.04', '14.03.2025'],
  ['Fri, 14.03.25', 'Fri, 14.03.25'],
  ['', ''],
])('%j without its time is %j', (moment, day) => {
  expect(withoutTime(moment)).toBe(day)
})
