/*
 * Checks the number, letter, ordinal and date helpers of Utils without starting the app. One
 * instance serves every case, built on a context reduced to the date format, because these methods
 * read nothing else from it.
 */
import { describe, expect, it } from 'vitest'
import { Utils } from './utils'
import type { ViewModelContext } from './ViewModel'

const utils = new Utils({ root: { userDateFormat: 'dd/MM/yyyy' } } as ViewModelContext)

describe('range', () => {
  // The looser signature lets the cases below pass arguments that the overloads would reject at
  // compile time.
  const range = utils.range.bind(utils) as (...args: unknown[]) => unknown[]

  // A negative step turns the count away from the end: for 5 to 1 with -1, the step becomes +1, 5
  // is already above 1, and the list stays empty.
  it.each([
    [
      [1, 3],
      [1, 2, 3],
    ],
    [
      [5, 1],
      [5, 4, 3, 2, 1],
    ],
    [
      [1, 6, 2],
      [1, 3, 5],
    ],
    [[5, 1, -1], []],
    [[1, 5, -1], []],
  ])('of the numbers %j', (args, values) => {
    expect(range(...args)).toEqual(values.map(value => ({ index: value, value })))
  })

  it('of letters', () => expect(range('a', 'e')).toEqual(['a', 'b', 'c', 'd', 'e']))

  // The step is checked before the arguments, so a zero step is reported although the start is
  // absent too.
  it.each([
    [[undefined, 5, 0], 'Step cannot be zero.'],
    [[1], 'Must pass start and end arguments.'],
    [[1, 'e'], 'Start and end arguments must be of same type.'],
    [['ab', 'e'], 'Only strings with one character are supported.'],
    [[true, false], 'Only string and number types are supported'],
  ])('refuses %j', (args, message) => {
    expect(() => range(...args)).toThrow(new TypeError(message))
  })
})

it.each([
  ['st', [1, 21, '31']],
  ['nd', [2, 22]],
  ['rd', [3, 23]],
  ['th', [4, 11, 12, 13, 30]],
])('%s follows %j', (suffix, days) => {
  expect(days.map(day => utils.getDayNumberSuffix(day))).toEqual(days.map(() => suffix))
})

// Months count from zero in the Date constructor, so 3 is April: the first text is read with the
// day first.
it.each([
  ['03/04/2026', [2026, 3, 3]],
  ['12/25/2026', [2026, 11, 25]],
  ['25/12/2026', [2026, 11, 25]],
  ['25-12-2026', [2026, 11, 25]],
])('reads the date %s', (text, [year, month, day]) => {
  expect(utils.convertStringToUTCformattedDateString(text)).toEqual(new Date(year!, month!, day!))
})
