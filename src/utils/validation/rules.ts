import type { RootScope } from '@/controllers/RootScope'
import { evaluate } from '@/utils/expressions/expressions'

/**
 * What validators use of the object on which they are called: beside the root scope, the validators that others
 * build on. One that a bank replaces there is replaced for all.
 */
export interface ValidatorHost {
  readonly root: Pick<RootScope, 'pageErrorArr' | 'currentDateObj'>
  requiredValidator(field: string): boolean
  requiredNonZeroValidator(field: string): boolean
  NonZeroifValueConditionallyValidator(field: string): boolean
  mandatoryValidator(field: string): boolean
  mandatoryAndNonZeroValidator(field: string): boolean
  dateGreaterThanVarValidator(field: string, other: unknown): boolean
  checkForDateGreaterThanCurrentDate(field: string): boolean
  getStringifiedDate(value: unknown): number
}

/** Checks the field that an expression names: answers whether it passes, and marks it when it does not. */
export type Validator = (this: ValidatorHost, field: string, ...args: unknown[]) => boolean

/** Marks a field as in error, and answers that it failed. */
export function fail(host: ValidatorHost, field: string, errorKey: string): false {
  host.root.pageErrorArr[field] = errorKey
  return false
}

/** Fails on the value of the field; the further arguments are expressions too. */
export function rule(errorKey: string, fails: (value: unknown, ...others: unknown[]) => boolean): Validator {
  return function (field, ...expressions) {
    const others = expressions.map(expression => evaluate(this.root, expression))
    return !fails(evaluate(this.root, field), ...others) || fail(this, field, errorKey)
  }
}

/** Fails on the value of the field and a limit that the validation document holds as a plain value. */
export function limitRule(errorKey: string, fails: (value: unknown, limit: unknown) => boolean): Validator {
  return function (field, limit) {
    return !fails(evaluate(this.root, field), limit) || fail(this, field, errorKey)
  }
}
