import type { ValidationRecord } from '@/processors/ValidationProcessor'
import type { ValidatorName } from './BaseValidationService'

/** A key of the validation record, or what else the validator is given. */
type Argument = string | ((record: ValidationRecord) => unknown)

/** The validator of a type, and what it is called with after the field's expression. */
type Call = readonly [validator: ValidatorName, ...args: Argument[]]

/** Types whose validator bears their name with "Validator" appended and is given the field alone. */
const ofFieldAlone = [
  'required',
  'requiredNonZero',
  'notAllCaps',
  'dateGreaterThanNowUpdateWorkAddr',
  'dateGreaterThanNowUpdateCommAddr',
  'dateGreaterThanNowUpdatePermAddr',
  'dateGreaterThanNow',
  'dateGreaterThanFromDateNow',
  'dateGreaterThanToDateNow',
  'dateGreaterThanNowAndEqual',
  'dateLessThanNow',
  'futureDateCheck',
  'futureDateCheckTwo',
  'isEmail',
  'isAlphaNumeric',
  'isEmailNotReq',
  'isPhnNumberNotReq',
  'isMobNumberNotReq',
  'isUpiAddress',
  'isPassword',
  'isNumericPassword',
  'isAlphaNumericWithSpace',
  'isAlphaNumericWithSpaceAndDot',
  'isAlphaNumericWithUnderScore',
  'dateYearLimit',
  'stringDateYearLimit',
  'ifValuethanNumber',
  'isNumber',
  'hasSpace',
  'textWithoutZero',
  'byPassRequired',
  'isSameRoleSelected',
] as const

const others: Record<string, Call> = {
  validateBasedOnArray: ['validateBasedOnArrayValidation'],
  validateNonZeroArray: ['validateNonZeroArrayValidation'],
  dateValid: ['validDateValidator'],
  spclCharacterValidator: ['specialCharaterValidator'],
  alphaOnly: ['alphabetsOnly'],

  NonZeroifValueConditionally: ['NonZeroifValueConditionallyValidator', 'conditionVar'],
  conditionalRequired: ['conditionalRequiredValidator', 'conditionVar'],
  conditionalMandatory: ['conditionalMandatoryValidator', 'conditionVar'],
  conditionalRequiredForDate: ['conditionalRequiredForDateValidator', 'conditionVar', 'dateField'],
  conditionalRequiredNull: ['conditionalRequiredNullValidator', 'conditionVar'],
  conditionalRequiredNotOne: ['conditionalRequiredNotOneValidator', 'conditionVar'],
  conditionalRequiredForForcePassword: ['conditionalRequiredValidatorForForcePasword', 'conditionVar'],
  conditionalParamEqualRequired: ['conditionalParamEqualValidator', 'conditionVar', 'valueEqual'],
  conditionalRequiredValidatorForTrueCondition: [
    'conditionalRequiredValidatorForTrueCondition',
    'conditionVar',
  ],
  conditionalNonZeroRequiredValidatorForTrueCondition: [
    'conditionalNonZeroRequiredValidatorForTrueCondition',
    'conditionVar',
  ],
  conditionalAccountRequired: ['conditionalAccountRequiredValidator', 'conditionVar'],

  maxLength: ['maxLengthValidator', 'maxLengthValue'],
  arrayMaxLength: ['arrayMaxLengthValidator', 'maxLengthValue'],
  numberMaxLength: ['numberMaxLengthValidator', 'maxLengthValue'],
  minLength: ['minLengthValidator', 'minLengthValue'],
  pinAndCVVMinLength: ['pinAndCVVMinLengthValidator', 'minLengthValue'],
  lengthEquals: ['lengthEqualsValidator', 'length'],
  nonEmptylengthEquals: ['nonEmptylengthEqualsValidator', 'length'],
  lengthEqualsNotReq: ['lengthEqualsNotReqValidator', 'length'],

  stringEquals: ['stringEqualsValidator', 'newPassword'],
  lessThanOptional: ['lessThanOptionalValidator', 'lessThanOptional'],
  numericValueGreaterthan: ['numericValueLogicValidator', 'numericValue', () => 'LOGIC_INT_GREATER_THAN'],
  numericValueLesserthan: ['numericValueLogicValidator', 'numericValue', () => 'LOGIC_INT_LESSER_THAN'],
  isNumberRange: ['isNumberRange', 'conditionVar'],
  isNumberRangeCondition: ['isNumberRangeCondition', 'conditionVar'],
  nonZeroMultipleField: ['nonZeroMultipleFieldValidator', 'secondParam'],
  startValueValidator: ['startValueValidator', 'conditionVar'],

  isDayGreaterThanThirty: ['isDayGreaterThanThirtyValidator', 'conditionVar'],
  checkMonthDayPeriod: ['monthDayCheck', 'conditionVar'],
  dateLessThan: ['dateLessThanValidator', 'dateLessThan'],
  dateGreaterThan: ['dateGreaterThanValidator', 'dateGreaterThan'],
  dateLessThanVar: ['dateLessThanVarValidator', 'dateLessThanVar'],
  dateGreaterThanVar: ['dateGreaterThanVarValidator', 'dateGreaterThanVar'],
  conditionalDateGreaterThanVar: [
    'conditionalDateGreaterThanVarValidator',
    'conditionVar',
    'dateGreaterThanVar',
  ],
  actualDateGreaterThan: ['actualDateGreaterThanValidator', 'dateGreaterThanVar'],
  actualDateLessThan: ['actualDateLessThanValidator', 'dateLessThanVar'],
  conditionalBaseFromAndToDate: ['conditionalBaseFromAndToDateValidator', 'conditionVar'],
  cardExpiryYearAndMonth: ['cardExpiryYearAndMonthValidator', 'secondFieldName'],

  atleatOneFieldSelected: ['atleatOneFieldSelectedValidator', 'secondFieldName', 'selectedStatus'],
  atleatOneYearFieldSelected: [
    'atleatOneYearFieldSelectedValidator',
    'yearMonth1',
    'yearDate2',
    'yearMonth2',
    'yearDate3',
    'yearMonth3',
    'yearDate4',
    'yearMonth4',
    'yearDate5',
    'yearMonth5',
    'yearDate6',
    'yearMonth6',
    'selectedStatus',
  ],

  fieldValue: ['fieldValueValidator', 'field', 'value', record => record.length || record.mobileLength],
  fieldValueVariable: ['fieldValueVariableValidator', 'field', 'value', 'length'],
  validateBasedOnIndex: ['validateBasedOnIndex', 'data'],
  reqvalidateBasedOnIndex: ['rqdValidateBasedOnIndex', 'data'],
  arrayBasedOnKey: ['arrayBasedOnKeyValidator', 'key', 'stepUpAuthString', 'selectedQuestions', 'questions'],
  stepUpRequired: ['stepUpRequiredValidator', 'stepUpAuthString'],
}

/** Every validation type that the validation document can name. */
export const validationTypes: ReadonlyMap<string, Call> = new Map([
  ...ofFieldAlone.map((type): [string, Call] => [type, [`${type}Validator`]]),
  ...Object.entries(others),
])

export function argumentsOf([, ...args]: Call, record: ValidationRecord): unknown[] {
  return args.map(argument => (typeof argument === 'string' ? record[argument] : argument(record)))
}
