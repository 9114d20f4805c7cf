import dayjs from 'dayjs'
import { evaluate } from '@/utils/expressions/expressions'
import { isValidDate } from '@/utils/format/dates'
import { parseDate, parseDateTwo } from './parseDate'
import { fail, rule, type Validator, type ValidatorHost } from './rules'
import { isAfter, isBefore, isEmpty, leadingInteger, looselyEqual, textForm } from './values'

type Order = typeof isBefore

const isDate = (value: unknown) => value instanceof Date
/** A date field that was left empty holds "null", which is not missing: only a presence rule makes it required. */
const isUnfilled = (value: unknown) => value === 'null'
const isMissing = (value: unknown) => isEmpty(value) && !isUnfilled(value)
const isAfterNow = (value: unknown) => isAfter(value, Date.now())
const isBeforeToday = (value: unknown) => isBefore(value, new Date().setHours(0, 0, 0, 0))

/** The day of a date, or of a text such as "2024-05-31", as a number in calendar order: 20240531. Else NaN. */
export function getStringifiedDate(value: unknown): number {
  const [year = NaN, month = NaN, day = NaN] = isDate(value)
    ? [value.getFullYear(), value.getMonth() + 1, value.getDate()]
    : textForm(value).split('-').map(leadingInteger)
  return year * 10_000 + month * 100 + day
}

function daysAre(host: ValidatorHost, order: Order, first: unknown, second: unknown): boolean {
  return order(host.getStringifiedDate(first), host.getStringifiedDate(second))
}

/** Compares a day with a limit, a plain text of year, month and day. */
function againstLimit(errorKey: string, wrongOrder: Order): Validator {
  return function (field, limit) {
    return !daysAre(this, wrongOrder, evaluate(this.root, field), limit) || fail(this, field, errorKey)
  }
}

/** Compares the days of two fields, neither of which may be missing. */
function againstField(errorKey: string, wrongOrder: Order): Validator {
  return function (field, otherField) {
    const [value, other] = [evaluate(this.root, field), evaluate(this.root, otherField)]
    if (isMissing(value)) return fail(this, field, 'emptyField')
    if (isMissing(other)) return fail(this, textForm(otherField), 'emptyField')
    return !daysAre(this, wrongOrder, value, other) || fail(this, field, errorKey)
  }
}

function notAfterNow(errorKey: string): Validator {
  return function (field) {
    return this.checkForDateGreaterThanCurrentDate(field) || fail(this, field, errorKey)
  }
}

/** What the field holds must name a day, and none after today. */
function upToToday(errorKey: string, parse: (value: unknown) => unknown): Validator {
  return rule(errorKey, value => {
    if (isUnfilled(value)) return false
    const day = getStringifiedDate(isDate(value) ? value : parse(value))
    return Number.isNaN(day) || day > getStringifiedDate(new Date())
  })
}

const filledAndNotAfterNow = rule('dateGreaterThanNow', value => value === '' || isAfterNow(value))

/** Dates against each other, against a limit and against the phone's clock. */
export const dateValidators = {
  validDateValidator: rule('invalidDate', value => !isValidDate(value)),

  dateLessThanValidator: againstLimit('dateLessThan', isAfter),
  dateGreaterThanValidator: againstLimit('dateGreaterThan', isBefore),
  dateLessThanVarValidator: againstField('dateLessThanVar', isAfter),
  dateGreaterThanVarValidator: againstField('dateGreaterThanVar', isBefore),
  /** While the condition has a value, the period may be left open. */
  conditionalDateGreaterThanVarValidator(field, condition, otherField) {
    const dates = [evaluate(this.root, field), evaluate(this.root, otherField)]
    const isOpen = dates.some(date => date === undefined || date === '')
    const mayBeOpen = !isEmpty(evaluate(this.root, condition))
    return (isOpen && mayBeOpen) || this.dateGreaterThanVarValidator(field, otherField)
  },

  actualDateLessThanValidator: rule(
    'actualDateLessThan',
    (value, other) => isDate(value) && isDate(other) && isAfter(value, other),
  ),
  actualDateGreaterThanValidator: rule(
    'actualDateGreaterThan',
    (value, other) => value === null || value === '' || isBefore(value, other),
  ),
  /** When one of two fields holds a date, the other must be filled. */
  conditionalBaseFromAndToDateValidator(field, otherField) {
    const isChosen = (expression: unknown) => typeof evaluate(this.root, expression) === 'object'
    if (isChosen(field) === isChosen(otherField)) return true
    return this.requiredValidator(isChosen(field) ? textForm(otherField) : field)
  },

  /** Marks nothing: other validators build on it. */
  checkForDateGreaterThanCurrentDate(field) {
    return !isAfterNow(evaluate(this.root, field))
  },
  dateGreaterThanFromDateNowValidator: notAfterNow('dateGreaterThanFromDateNow'),
  dateGreaterThanToDateNowValidator: notAfterNow('dateGreaterThanToDateNow'),
  dateGreaterThanNowValidator: rule('dateGreaterThanNow', isAfterNow),
  dateGreaterThanNowUpdateWorkAddrValidator: filledAndNotAfterNow,
  dateGreaterThanNowUpdateCommAddrValidator: filledAndNotAfterNow,
  dateGreaterThanNowUpdatePermAddrValidator: filledAndNotAfterNow,
  dateGreaterThanNowAndEqualValidator: rule(
    'dateGreaterThanNowAndEqual',
    value => value === '' || isBeforeToday(value),
  ),
  dateLessThanNowValidator: rule('dateLessThanNow', value => isMissing(value) || isBeforeToday(value)),
  futureDateCheckValidator: upToToday('futureDateCheck', parseDate),
  futureDateCheckTwoValidator: upToToday('futureDateCheckTwo', parseDateTwo),

  dateYearLimitValidator: rule('dateYearLimit', value => isDate(value) && value.getFullYear() > 10_000),
  stringDateYearLimitValidator: rule('stringDateYearLimit', value => {
    const year = value ? dayjs(value as dayjs.ConfigType).year() : NaN
    return year < 1900 || year > 10_000
  }),
  isDayGreaterThanThirtyValidator: rule(
    'Invalid date',
    (day, month) => isAfter(day, 31) && (month === undefined || !isEmpty(month)),
  ),
  /** The field holds the month, from 1. A card is good to the end of its month. */
  cardExpiryYearAndMonthValidator(field, yearField) {
    const [month, year] = [evaluate(this.root, field), evaluate(this.root, yearField)]
    if (!month || !year) return true
    const start = this.root.currentDateObj
    const hasExpired = looselyEqual(year, start.getFullYear())
      ? isBefore(month, start.getMonth() + 1)
      : isBefore(year, start.getFullYear())
    return !hasExpired || fail(this, field, 'cardExpiryYearAndMonth')
  },
} satisfies Record<string, Validator>
