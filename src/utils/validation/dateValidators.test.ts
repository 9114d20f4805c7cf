/*
 * Runs tables of values through the date validators with the clock stopped at noon on 15 May 2024.
 * Each row gives a validator, the error key it should leave, its further arguments, the values
 * that pass and those that fail. The tables cover dates against each other, then against the
 * clock, then bounds on years, months and days. Separate tests look at marks on the second field
 * and at date routines replaced on one service.
 */
import { afterAll, expect, it, vi } from 'vitest'
import type { ValidatorName } from './BaseValidationService'
import { expectCase, plain, validate, validatorsOver, type Case } from '@tests/fixtures/validation'

// Before any date is made: the set clock comes with a class of dates of its own.
vi.setSystemTime(new Date(2024, 4, 15, 12))

const may = (day: number, hour = 0) => new Date(2024, 4, day, hour)
/**
 * `yesterday` lies one hour before `today`, and `tonight` 22 hours after it on the same day. Rules
 * that compare whole days treat `today` and `tonight` alike; rules that compare moments do not.
 */
const [yesterday, today, tonight, tomorrow] = [may(14, 23), may(15), may(15, 22), may(16)]
const inYear = (year: number) => new Date(year, 0, 1)
/**
 * Its parts are NaN, and a comparison with NaN is false, so order rules let it pass and
 * `validDateValidator` has to catch it.
 */
const invalid = new Date(NaN)

afterAll(() => void vi.useRealTimers())

// Days compare as numbers: "2024-5-15" becomes 20240515, which equals the limit and passes without
// a leading zero. `plain` hands over the limit itself, where other arguments become fields.
it.each<Case>([
  [
    'dateLessThanValidator',
    'dateLessThan',
    [plain('2024-05-15')],
    ['2024-5-15', '2023-12-31', tonight, '', 'null', undefined],
    ['2024-05-16', '2025-01-01', tomorrow],
  ],
  [
    'dateGreaterThanValidator',
    'dateGreaterThan',
    [plain('2024-02-01')],
    ['2024-02-01', today, 'soon', null],
    ['2024-01-31', inYear(2024)],
  ],
  [
    'dateLessThanVarValidator',
    'dateLessThanVar',
    ['2024-01-31'],
    ['2024-01-31', '2023-12-31'],
    ['2024-02-01'],
  ],
  ['dateGreaterThanVarValidator', 'dateGreaterThanVar', [tonight], [today, tomorrow, invalid], [yesterday]],
  ['dateGreaterThanVarValidator', 'emptyField', [today], ['null'], ['', null, undefined]],
  ['dateLessThanVarValidator', 'emptyField', ['null'], [today, 'null'], ['']],
  [
    'conditionalDateGreaterThanVarValidator',
    'dateGreaterThanVar',
    ['Y', today],
    [today, '', 'null', undefined],
    [yesterday],
  ],
  ['conditionalDateGreaterThanVarValidator', 'emptyField', ['', today], [today, 'null'], ['']],
  ['actualDateLessThanValidator', 'actualDateLessThan', [today], [today, yesterday, '', 'null'], [tonight]],
  [
    'actualDateGreaterThanValidator',
    'actualDateGreaterThan',
    [today],
    [today, 'null', undefined],
    [yesterday, '', null],
  ],
  ['conditionalBaseFromAndToDateValidator', 'emptyField', [today], [today, '2024-05-15'], ['', 'null']],
  ['conditionalBaseFromAndToDateValidator', 'emptyField', ['null'], ['', 'null'], []],
  ['validDateValidator', 'invalidDate', [], [today], [invalid, 'null', '2024-05-15', undefined]],
])('order of dates: %s, %s with %j', expectCase)

// Kept apart from the tables because `expectCase` looks for the mark on `values[0]`, while here
// the first field is filled and `values[1]` gets it.
it.each<[ValidatorName, unknown]>([
  ['dateLessThanVarValidator', ''],
  ['dateGreaterThanVarValidator', null],
  ['conditionalBaseFromAndToDateValidator', 'null'],
])('%s marks the other field when that holds %j', (name, other) => {
  expect(validate(name, today, other)).toEqual({ passes: false, errors: { 'values[1]': 'emptyField' } })
})

// At noon `today`, which is midnight, is already past, but `tonight` is still to come and fails
// `dateGreaterThanNow`. `futureDateCheck` compares days, so it accepts `tonight`. The last row
// reads the month first: "06-01-2024" is 1 June and fails.
it.each<Case>([
  [
    'dateGreaterThanNowValidator',
    'dateGreaterThanNow',
    [],
    [today, '', 'null', null, '2999-01-01'],
    [tonight, tomorrow],
  ],
  ['dateGreaterThanNowUpdateWorkAddrValidator', 'dateGreaterThanNow', [], [today, 'null'], [tomorrow, '']],
  ['dateGreaterThanFromDateNowValidator', 'dateGreaterThanFromDateNow', [], [today, 'null'], [tomorrow]],
  ['dateGreaterThanToDateNowValidator', 'dateGreaterThanToDateNow', [], [today, ''], [tomorrow]],
  [
    'dateGreaterThanNowAndEqualValidator',
    'dateGreaterThanNowAndEqual',
    [],
    [today, 'null', undefined],
    [yesterday, '', null],
  ],
  [
    'dateLessThanNowValidator',
    'dateLessThanNow',
    [],
    [today, tomorrow, 'null'],
    [yesterday, '', null, undefined],
  ],
  [
    'futureDateCheckValidator',
    'futureDateCheck',
    [],
    ['2024-05-15', tonight, 'null'],
    ['2024-05-16', tomorrow, '', 'soon', undefined],
  ],
  ['futureDateCheckTwoValidator', 'futureDateCheckTwo', [], ['05-01-2024', '05-15-2024'], ['06-01-2024', '']],
])('against the clock: %s', expectCase)

// The years 1900 and 10,000 themselves pass. Card expiry is measured from `root.currentDateObj`,
// not from the set clock: month "05" of 2024 is still good, "04" is not.
it.each<Case>([
  ['dateYearLimitValidator', 'dateYearLimit', [], [inYear(10_000), invalid, '', 'null'], [inYear(10_001)]],
  [
    'stringDateYearLimitValidator',
    'stringDateYearLimit',
    [],
    [inYear(1900), inYear(10_000), '1900-01-01', 'no date', ' ', 'null', null],
    [inYear(1899), inYear(-1), inYear(10_001), '1899-12-31'],
  ],
  ['isDayGreaterThanThirtyValidator', 'Invalid date', ['02'], ['31', '4', ''], ['32', 100]],
  ['isDayGreaterThanThirtyValidator', 'Invalid date', [''], ['32'], []],
  ['cardExpiryYearAndMonthValidator', 'cardExpiryYearAndMonth', ['2024'], ['05', '12', ''], ['04']],
  ['cardExpiryYearAndMonthValidator', 'cardExpiryYearAndMonth', ['2025'], ['01'], []],
  ['cardExpiryYearAndMonthValidator', 'cardExpiryYearAndMonth', ['2023'], [], ['12']],
  ['cardExpiryYearAndMonthValidator', 'cardExpiryYearAndMonth', [''], ['04'], []],
])('years, months and days: %s, %s with %j', expectCase)

it("builds on a bank's own date routines", () => {
  const service = validatorsOver([tomorrow, today])
  service.checkForDateGreaterThanCurrentDate = () => true
  // Both days become 0, and 0 is not after 0, so `tomorrow` passes against `today`; the real
  // numbers, 20240516 and 20240515, would fail.
  service.getStringifiedDate = () => 0
  expect(service.dateGreaterThanToDateNowValidator('values[0]')).toBe(true)
  expect(service.dateLessThanVarValidator('values[0]', 'values[1]')).toBe(true)
})
