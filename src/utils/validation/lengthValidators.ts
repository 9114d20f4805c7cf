/*
 * Builds length rules from three small comparisons, two of which the list validators share. An
 * empty value fails a minimum or an exact length, unless the rule is made by `lengthIfFilled`.
 */
import { limitRule, rule, type Validator } from './rules'
import { isAfter, isBefore, lengthOf, looselyEqual, typedText } from './values'

/**
 * A maximum of NaN refuses nothing, which list rows without a readable size rely on.
 */
export const isTooLong = (value: unknown, maximum: unknown) => isAfter(typedText(value).length, maximum)
/**
 * Null and undefined have length 0. A number is not measured by its digits: 12 passes a minimum of
 * 4.
 */
const isTooShort = (value: unknown, minimum: unknown) => isBefore(lengthOf(value ?? ''), minimum)
export const hasOtherLength = (value: unknown, length: unknown) =>
  !looselyEqual(typedText(value).length, length)

/** The texts with which a field counts as not filled pass. */
function lengthIfFilled(errorKey: string, unfilled: string[]): Validator {
  return limitRule(
    errorKey,
    (value, length) => !unfilled.includes(typedText(value)) && hasOtherLength(value, length),
  )
}

/** How many characters a field holds. */
export const lengthValidators = {
  maxLengthValidator: limitRule('maxLength', isTooLong),
  numberMaxLengthValidator: limitRule('numberMaxLength', isTooLong),
  minLengthValidator: limitRule('minLength', isTooShort),
  pinAndCVVMinLengthValidator: rule('pinAndCVVMinLength', isTooShort),
  lengthEqualsValidator: limitRule('lengthNotEquals', hasOtherLength),
  nonEmptylengthEqualsValidator: lengthIfFilled('nonEmptylengthNotEquals', ['', 'null', 'undefined']),
  lengthEqualsNotReqValidator: lengthIfFilled('lengthNotEqualsAndNotMandetory', ['', 'null']),
} satisfies Record<string, Validator>
