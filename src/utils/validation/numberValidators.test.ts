import { expect, it } from 'vitest'
import { expectCase, plain, validate, type Case } from '@tests/fixtures/validation'

const greater = plain('LOGIC_INT_GREATER_THAN')
const lesser = plain('LOGIC_INT_LESSER_THAN')

it.each<Case>([
  ['isNumberValidator', 'isNumber', [], ['1.5', '', ' ', null], ['1a', NaN, undefined]],
  ['isNumberRange', 'isNumberRange', [true], ['2', '98.9', 'abc', '1a', ''], ['1', '99', '1e3']],
  ['isNumberRange', 'isNumberRange', ['true'], ['1'], []],
  ['isNumberRangeCondition', 'isNumberRangeCondition', ['1'], ['2', '100'], ['1', '101']],
  ['numericValueLogicValidator', 'numericValueGreaterthan', ['10', greater], ['11', ''], ['10', '10.9']],
  ['numericValueLogicValidator', 'numericValueLesserthan', ['10', lesser], ['9.9', ''], ['10']],
  ['numericValueLogicValidator', 'numericValueLogicValidation', ['10', plain('OTHER')], [], ['11']],
  ['lessThanOptionalValidator', 'lessThanOptional', ['100.5'], ['100.50', '', null], ['100.51']],
  ['lessThanOptionalValidator', 'lessThanOptional', [''], ['5'], []],
  ['monthDayCheck', 'notvalidperiod', [''], ['1', '999'], ['0', '', '1000']],
  ['monthDayCheck', 'notvalidperiod', ['12'], ['0', '31'], ['32']],
  ['monthDayCheck', 'notvalidperiod', ['100'], [], ['0', 'abc']],
  ['monthDayCheck', 'notvalidperiod', [undefined], ['0', '1000'], []],
])('%s, %s with %j', expectCase)

it.each<Case>([
  [
    'lessThanOptionalValidator',
    'lessThanOptional',
    ['1,200.00'],
    ['999.00', '1,200.00'],
    ['1,200.01', '1,00,000.00'],
  ],
  ['numericValueLogicValidator', 'numericValueGreaterthan', [100, greater], ['1,500.00'], ['1,50']],
  ['numericValueLogicValidator', 'numericValueLesserthan', ['50,000', lesser], ['600.00'], ['1,234,567.50']],
])('grouped amounts are compared by their worth: %s, %s', expectCase)

it('refuses a comparison that is not named, and marks nothing', () => {
  expect(validate('numericValueLogicValidator', '11', '10')).toEqual({ passes: false, errors: {} })
})
