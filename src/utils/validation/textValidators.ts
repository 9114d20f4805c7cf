import { rule, type Validator } from './rules'
import { upiAddressFault } from './upiAddress'
import { looselyEqual, textForm, typedText } from './values'

export const ALPHANUMERIC = /^[a-zA-Z0-9]*$/
const WORDS_AND_HYPHENS = /^[a-zA-Z0-9 -]*$/

export const EMAIL =
  /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}]|([a-zA-Z0-9-]+\.)+[a-zA-Z]{2,})$/

/** Ten digits, after India's dialling code or a 0 if the customer likes. */
const MOBILE = /^((\+|0{0,2})91(\s*-\s*)?|0)?[789]\d{9}$/

/**
 * Ends in area code, exchange, line and perhaps an extension. No two runs of blanks may meet in this pattern:
 * a text with many blanks would then hold up the phone.
 */
const PHONE =
  /[2-9](?!11)[0-8]\d\s*([.-]\s*)?[2-9][02-9]\d\s*([.-]\s*)?\d{4}\s*((#|x\.?|ext\.?|extension)\s*\d+\s*)?$/

const matching = (errorKey: string, pattern: RegExp) =>
  rule(errorKey, value => !pattern.test(typedText(value)))

const matchingIfFilled = (errorKey: string, pattern: RegExp) =>
  rule(errorKey, value => typedText(value) !== '' && !pattern.test(textForm(value)))

/** The prefix is a pattern. One such as "+91", which is none, is compared as it stands. */
function beginsWith(text: string, prefix: string): boolean {
  try {
    return new RegExp(`^${prefix}`).test(text)
  } catch {
    return text.startsWith(prefix)
  }
}

/** Which characters a field holds. */
export const textValidators = {
  isAlphaNumericValidator: matching('isAlphaNumeric', ALPHANUMERIC),
  isAlphaNumericWithSpaceValidator: matching('isAlphaNumericWithSpace', /^[a-zA-Z0-9 ]*$/),
  isAlphaNumericWithSpaceAndDotValidator: matching('isAlphaNumericWithSpaceAndDot', /^[a-zA-Z0-9 .]*$/),
  isAlphaNumericWithUnderScoreValidator: matching('isAlphaNumericWithUnderScore', /^\w*$/),
  alphabetsOnly: matching('notValid', /^[a-zA-Z ]*$/),
  specialCharaterValidator: matching('notValid', WORDS_AND_HYPHENS),
  /** @forBanks */
  mandatoryNonZeroSpecialCharValidator: matching('requiredNonZero', WORDS_AND_HYPHENS),
  hasSpaceValidator: matching('hasSpace', /^\S*$/),

  isUpiAddressValidator: rule('notValid', value => upiAddressFault(typedText(value)) !== ''),
  isPasswordValidator: matching('Invalid Password', /^[a-zA-Z0-9]{8,}$/),
  isNumericPasswordValidator: rule('isNumericPassword', value => !/^\d*$/.test(textForm(value))),

  notAllCapsValidator: rule(
    'notAllCaps',
    value => typeof value === 'string' && value !== '' && value === value.toUpperCase(),
  ),
  /** The field must not begin with the other value. */
  startValueValidator: rule('notValid', (value, prefix) => beginsWith(typedText(value), textForm(prefix))),
  stringEqualsValidator: rule(
    'stringNotEqual',
    (value, other) => value !== '' && other !== '' && !looselyEqual(value, other),
  ),

  isEmailValidator: rule(
    'Invalid Email',
    value => value !== '' && value !== 'undefined' && !EMAIL.test(textForm(value)),
  ),
  isEmailNotReqValidator: matchingIfFilled('Invalid Email', EMAIL),
  isMobNumberNotReqValidator: matchingIfFilled('Invalid Contact', MOBILE),
  isPhnNumberNotReqValidator: matchingIfFilled('Invalid Contact', PHONE),
} satisfies Record<string, Validator>
