import { evaluate } from '@/utils/expressions/expressions'
import { fail, rule, type Validator } from './rules'
import { leadingDecimal, leadingInteger, looselyEqual, numericReading, textForm, wholePart } from './values'

const GROUPED = /^-?\d{1,3}(,\d{2,3})*,\d{3}(\.\d*)?$/

/** A money field that was left holds "1,500.00" or "1,50,000.00", which must not be compared as 1. */
function ungrouped(value: unknown): string {
  const text = textForm(value)
  return GROUPED.test(text) ? text.replace(/,/g, '') : text
}

const isNumber = (value: unknown) => !Number.isNaN(numericReading(value))

/** While the condition, an expression, holds, a number must lie between 2 and the highest. */
function fromTwoTo(highest: number, errorKey: string): Validator {
  return rule(errorKey, (value, condition) => {
    const count = leadingInteger(value)
    return looselyEqual(condition, true) && isNumber(value) && (count < 2 || count > highest)
  })
}

/** Whether a field is a number, and within its bounds. */
export const numberValidators = {
  isNumberValidator: rule('isNumber', value => !isNumber(value)),
  isNumberRange: fromTwoTo(98, 'isNumberRange'),
  isNumberRangeCondition: fromTwoTo(100, 'isNumberRangeCondition'),

  /** Takes the expression of a bound and the name of a comparison, and compares whole numbers. */
  numericValueLogicValidator(field, ...args) {
    if (args.length !== 2) return false
    const [bound, operation] = args
    const read = (expression: unknown) => leadingInteger(ungrouped(evaluate(this.root, expression)))
    // NaN when either is no number, and then the field passes.
    const excess = read(field) - read(bound)
    switch (operation) {
      case 'LOGIC_INT_GREATER_THAN':
        return !(excess <= 0) || fail(this, field, 'numericValueGreaterthan')
      case 'LOGIC_INT_LESSER_THAN':
        return !(excess >= 0) || fail(this, field, 'numericValueLesserthan')
      default:
        return fail(this, field, 'numericValueLogicValidation')
    }
  },
  lessThanOptionalValidator: rule(
    'lessThanOptional',
    (value, other) => leadingDecimal(ungrouped(value)) > leadingDecimal(ungrouped(other)),
  ),

  /** A period is 1 to 999 days, or 1 to 99 months and up to 31 days. The field holds the days. */
  monthDayCheck: rule('notvalidperiod', (givenDays, givenMonths) => {
    const [days, months] = [wholePart(givenDays), wholePart(givenMonths)]
    return months === 0 ? days === 0 || days > 999 : months > 99 || (months > 0 && days > 31)
  }),
} satisfies Record<string, Validator>
