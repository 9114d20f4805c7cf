import { evaluate } from '@/utils/expressions/expressions'
import { fail, rule, type Validator } from './rules'
import { isEmpty, leadingInteger, lengthOf, looselyEqual, numericReading } from './values'

const isTrue = (condition: unknown) => condition === true
const isFilledText = (value: unknown) => Boolean(lengthOf(value))
const isZero = (value: unknown) => numericReading(value) === 0

/** The field must be filled while the condition, an expression, is such that the rule applies. */
function requiredWhen(applies: (condition: unknown) => boolean): Validator {
  return function (field, condition) {
    return !applies(evaluate(this.root, condition)) || this.requiredValidator(field)
  }
}

/** While the last expression holds, the fields before it must not all be empty. The first two are marked. */
const atLeastOne: Validator = function (...expressions) {
  const fields = expressions.slice(0, -1) as string[]
  const isWanted = evaluate(this.root, expressions.at(-1))
  if (!isWanted || fields.some(field => evaluate(this.root, field) !== '')) return true
  for (const field of fields.slice(0, 2)) this.requiredValidator(field)
  return false
}

/** Whether a field is filled, and with something other than zero. */
export const presenceValidators = {
  requiredValidator: rule('emptyField', isEmpty),
  byPassRequiredValidator: rule('byPassRequired', isEmpty),
  stepUpRequiredValidator: rule(
    'stepUpRequired',
    (value, mode) =>
      ['RSA_SECURE_ID', 'SMS_OTP'].some(code => looselyEqual(mode, code)) &&
      (value === '' || looselyEqual(value, null) || looselyEqual(value, 'null')),
  ),

  mandatoryValidator: rule('requiredNonZero', value => isEmpty(value) || numericReading(value) <= 0),
  mandatoryAndNonZeroValidator: rule(
    'requiredNonZero',
    value => value === undefined || numericReading(value) <= 0,
  ),
  requiredNonZeroValidator: rule('requiredNonZero', value => value === 0),
  textWithoutZeroValidator: rule(
    'textWithoutZero',
    value => (typeof value === 'number' || isFilledText(value)) && isZero(value),
  ),
  ifValuethanNumberValidator: rule('ifValuethanNumber', value => Boolean(value) && isZero(value)),
  NonZeroifValueConditionallyValidator: rule(
    'NonZeroifValueConditionally',
    value => isFilledText(value) && isZero(value),
  ),

  nonZeroMultipleFieldValidator(field, second) {
    const values = [evaluate(this.root, field), evaluate(this.root, second)]
    const hasNoOther = values.every(value => value === 0 || Number.isNaN(numericReading(value)))
    if (!values.includes(0) || !hasNoOther) return true
    this.requiredNonZeroValidator(field)
    this.requiredNonZeroValidator(second as string)
    return fail(this, field, 'nonZeroMultipleField')
  },

  conditionalRequiredValidator: requiredWhen(condition => isEmpty(condition) || isTrue(condition)),
  conditionalMandatoryValidator: requiredWhen(
    condition => !isEmpty(condition) && !looselyEqual(condition, false),
  ),
  conditionalRequiredNullValidator: requiredWhen(
    condition => condition !== null && condition !== '' && !looselyEqual(condition, 'null'),
  ),
  conditionalAccountRequiredValidator: requiredWhen(condition =>
    ['Debit to Account', 'Credit to Account', 'account'].some(kind => looselyEqual(condition, kind)),
  ),
  conditionalRequiredValidatorForForcePasword: requiredWhen(isTrue),
  conditionalRequiredValidatorForTrueCondition: requiredWhen(isTrue),

  /** Required while the condition, an expression, has the value `expected`, which is a plain one. */
  conditionalParamEqualValidator(field, condition, expected) {
    return !looselyEqual(evaluate(this.root, condition), expected) || this.requiredValidator(field)
  },
  /** Required while none of the fields is filled whose expressions the list holds, separated by ",". */
  conditionalRequiredNotOneValidator(field, list) {
    const others = typeof list === 'string' ? list.split(',') : []
    return others.some(other => !isEmpty(evaluate(this.root, other))) || this.requiredValidator(field)
  },
  conditionalRequiredForDateValidator(field, condition, otherDate) {
    const given = evaluate(this.root, condition)
    const isHalfPeriod = evaluate(this.root, field) === '' && evaluate(this.root, otherDate) !== ''
    const isRequired = isEmpty(given) || isTrue(given) || (numericReading(given) > 0 && isHalfPeriod)
    return !isRequired || this.requiredValidator(field)
  },

  conditionalNonZeroRequiredValidatorForTrueCondition: rule(
    'requiredNonZero',
    (value, condition) => isTrue(condition) && !(leadingInteger(value) > 0),
  ),
  /** @forBanks */
  requiredNonZeroConditionallyValidator(field, condition) {
    return !isTrue(evaluate(this.root, condition)) || this.NonZeroifValueConditionallyValidator(field)
  },

  atleatOneFieldSelectedValidator: atLeastOne,
  atleatOneYearFieldSelectedValidator: atLeastOne,
} satisfies Record<string, Validator>
