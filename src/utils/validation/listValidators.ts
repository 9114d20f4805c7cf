import { evaluate } from '@/utils/expressions/expressions'
import { hasOtherLength, isTooLong } from './lengthValidators'
import { fail, rule, type Validator } from './rules'
import { ALPHANUMERIC, EMAIL } from './textValidators'
import {
  isEmpty,
  leadingInteger,
  lengthOf,
  looselyEqual,
  numericReading,
  textForm,
  typedText,
} from './values'

/** A text counts as the list of its characters, a gap in a list as an element without a value. */
function elementsOf(value: unknown): unknown[] {
  return typeof value === 'string' ? value.split('') : Array.isArray(value) ? [...value] : []
}

/** Unlike `every` it goes on after a failure, so that all that is wrong gets its mark. */
function allPass<T>(items: T[], passes: (item: T, index: number) => boolean): boolean {
  return items.map(passes).every(Boolean)
}

/** Marks the elements that fail. A missing list counts as one whose first element is missing. */
function elementRule(errorKey: string, fails: (element: unknown, limit: unknown) => boolean): Validator {
  return function (field, limit) {
    const elements = elementsOf(evaluate(this.root, field) ?? [undefined])
    return allPass(elements, (element, i) => !fails(element, limit) || fail(this, `${field}[${i}]`, errorKey))
  }
}

/** Applies a validator to the elements whose indexes another list holds. */
function atIndexes(validator: 'mandatoryValidator' | 'mandatoryAndNonZeroValidator'): Validator {
  return function (field, indexes) {
    return allPass(elementsOf(evaluate(this.root, indexes)), i => this[validator](`${field}[${textForm(i)}]`))
  }
}

interface Row {
  /** In lower case. */
  kind: string
  text: string
  member(name: unknown): unknown
}

/** For lists of records, given the names of the members that hold a row's kind and its value. Marks the values. */
function rowRule(errorOf: (row: Row, length: unknown) => string | undefined): Validator {
  return function (field, kindName, valueName, length) {
    return allPass(elementsOf(evaluate(this.root, field)), (_, i) => {
      const path = (name: unknown) => `${field}[${i}].${textForm(name)}`
      const member = (name: unknown) => evaluate(this.root, path(name))
      const kind = typedText(member(kindName)).toLowerCase()
      const errorKey = errorOf({ kind, text: typedText(member(valueName)), member }, length)
      return !errorKey || fail(this, path(valueName), errorKey)
    })
  }
}

/** A pair is a question's id and its answer, with "," between them. */
const isUnanswered = (pair?: string) => pair === undefined || /^[^,]*,(undefined)?(,|$)/.test(pair)

/** Fields that hold a list. */
export const listValidators = {
  arrayMaxLengthValidator: elementRule('arrayMaxLength', isTooLong),
  validateBasedOnArrayValidation: elementRule(
    'indexEmptyField',
    element => isEmpty(element) || textForm(element) === 'NaN',
  ),
  validateNonZeroArrayValidation: elementRule(
    'requiredNonZero',
    element => numericReading(element ?? 0) <= 0,
  ),
  isSameRoleSelectedValidator: rule('SameRoles', value =>
    elementsOf(value).some((role, i, roles) => roles.indexOf(role, i + 1) > 0),
  ),
  /** The first so many elements must be filled. @forBanks */
  requiredIfPresentInArrayValidator: rule('emptyField', (list, count) => {
    const [elements, wanted] = [elementsOf(list), numericReading(count)]
    return (
      elements.length < wanted || elements.some((element, i) => i < wanted && lengthOf(element ?? '') === 0)
    )
  }),

  validateBasedOnIndex: atIndexes('mandatoryAndNonZeroValidator'),
  rqdValidateBasedOnIndex: atIndexes('mandatoryValidator'),

  /** The answers to security questions come as one text, with "|" between the pairs. The field only names the marks. */
  arrayBasedOnKeyValidator(field, ...expressions) {
    const [answers, mode, selection, questions] = expressions.map(one => evaluate(this.root, one))
    const pairs = typeof answers === 'string' ? answers.split('|') : [undefined]
    const isAnswered = (pair: string | undefined, i: number) =>
      !isUnanswered(pair) || fail(this, `${field}[${i}]`, 'arrayBasedOnKey')
    if (looselyEqual(mode, 'SECURITY_QUESTIONS')) return allPass(pairs, isAnswered)
    if (!looselyEqual(mode, 'SET_SECURITY_QUESTIONS')) return true
    // Only the selected questions have a pair.
    const selected = elementsOf(selection)
    return allPass(elementsOf(questions ?? selected), (_, i) => !selected[i] || isAnswered(pairs.shift(), i))
  },

  /** Rows may be left empty. The last argument is the length of phone numbers. */
  fieldValueValidator: rowRule(({ kind, text, member }, length) => {
    if (!text) return undefined
    if (kind === 'email' && !EMAIL.test(text)) return 'Invalid Email'
    const isWrongPhone = ['sms', 'fax', 'mobile no'].includes(kind) && hasOtherLength(text, length)
    return isWrongPhone || isTooLong(text, leadingInteger(member('payeeInputSize')))
      ? 'lengthNotEquals'
      : undefined
  }),
  /** Every row must be filled. The last argument names the member that holds a row's greatest length. */
  fieldValueVariableValidator: rowRule(({ kind, text, member }, lengthName) => {
    if (kind === 'sms') return text ? undefined : 'lengthNotEquals'
    if (kind === 'email') return EMAIL.test(text) ? undefined : 'Invalid Email'
    if (isEmpty(text)) return 'emptyField'
    const isCode = kind === 'consumer code' || kind === 'generic number'
    if (isCode && !ALPHANUMERIC.test(text)) return 'Special Characters'
    if (!isCode && kind !== 'mobile no') return undefined
    return isTooLong(text, leadingInteger(member(lengthName))) || leadingInteger(text) === 0
      ? 'lengthNotEquals'
      : undefined
  }),
} satisfies Record<string, Validator>
