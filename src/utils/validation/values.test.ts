import { expect, it } from 'vitest'
import { parseDate, parseDateTwo } from './parseDate'
import {
  isAfter,
  isBefore,
  isEmpty,
  leadingDecimal,
  leadingInteger,
  lengthOf,
  looselyEqual,
  numericReading,
  textForm,
  wholePart,
} from './values'

const invalidDate = new Date(NaN)

it.each<[(...values: unknown[]) => unknown, unknown[], unknown]>([
  [lengthOf, [''], 0],
  [lengthOf, [['a', 'b']], 2],
  [lengthOf, [12], undefined],
  [textForm, [undefined], 'undefined'],
  [textForm, [['a', null, 2]], 'a,,2'],
  [numericReading, [undefined], NaN],
  [numericReading, [null], 0],
  [numericReading, ['\u00a0\n'], 0],
  [numericReading, ['12px'], NaN],
  [numericReading, ['0x10'], 16],
  [numericReading, [['5']], 5],
  [numericReading, [['5', '6']], NaN],
  [leadingInteger, ['12.9'], 12],
  [leadingInteger, ['1e3'], 1],
  [leadingInteger, [' 42abc'], 42],
  [leadingInteger, ['0x1F'], 31],
  [leadingInteger, [''], NaN],
  [leadingDecimal, ['100.50 INR'], 100.5],
  [wholePart, ['-1.5'], -2],
  [looselyEqual, [undefined, null], true],
  [looselyEqual, [null, 0], false],
  [looselyEqual, ['1', true], true],
  [isBefore, ['10', '9'], true],
  [isBefore, ['10', 9], false],
  [isAfter, [new Date(2), new Date(1)], true],
  [isAfter, [invalidDate, 0], false],
  [isEmpty, ['null'], true],
  [isEmpty, [['null']], true],
  [isEmpty, [0], false],
])('%o of %j is %j', (notion, values, result) => {
  expect(notion(...values)).toEqual(result)
})

it.each([
  [parseDate, '2024-02-30', new Date(2024, 2, 1)],
  [parseDate, '2024-13-01', new Date(2025, 0, 1)],
  [parseDate, '2024-05-00', new Date(2024, 3, 30)],
  [parseDate, '24-01-01', new Date(1924, 0, 1)],
  [parseDate, '', ''],
  [parseDate, 'tomorrow', invalidDate],
  [parseDate, '2024-05', invalidDate],
  [parseDate, new Date(), invalidDate],
  [parseDateTwo, '12-31-2024', new Date(2024, 11, 31)],
])('%o of %j is %o', (parse, text, date) => {
  expect(parse<unknown>(text)).toEqual(date)
})
