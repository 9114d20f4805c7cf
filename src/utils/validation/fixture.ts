import { expect } from 'vitest'
import { BaseValidationService, type ValidatorName } from './BaseValidationService'
import type { Validator } from './rules'

/** An argument that the validator is given as it stands, where any other is put into a field. */
class Plain {
  constructor(readonly value: unknown) {}
}
export const plain = (value: unknown) => new Plain(value)

/** The validators as a run calls them, on an app that was started in May 2024. */
export function validatorsOver(values: unknown[]): BaseValidationService {
  const root = { pageErrorArr: {}, currentDateObj: new Date(2024, 4, 15), values }
  return Object.create(new BaseValidationService(root)) as BaseValidationService
}

/** Calls a validator on a field and on further fields that hold the given values. */
export function validate(name: ValidatorName, ...values: unknown[]) {
  const service = validatorsOver(values)
  const args = values.map((value, i) => (value instanceof Plain ? value.value : `values[${i}]`))
  const validator: Validator = service[name]
  return { passes: validator.call(service, 'values[0]', ...args.slice(1)), errors: service.root.pageErrorArr }
}

/** The values of a field that pass a validator, and those that get its error key. */
export interface Verdicts {
  name: ValidatorName
  key: string
  args?: unknown[]
  passes: unknown[]
  fails: unknown[]
}

export function expectVerdicts({ name, key, args = [], passes, fails }: Verdicts): void {
  const verdictOn = (value: unknown) => [value, validate(name, value, ...args)]
  for (const value of passes) expect(verdictOn(value)).toEqual([value, { passes: true, errors: {} }])
  for (const value of fails) {
    expect(verdictOn(value)).toEqual([value, { passes: false, errors: { 'values[0]': key } }])
  }
}

/** For tables: the validator, its error key, its further arguments, the values that pass and those that fail. */
export type Case = [name: ValidatorName, key: string, args: unknown[], passes: unknown[], fails: unknown[]]

export const expectCase = (...[name, key, args, passes, fails]: Case) =>
  expectVerdicts({ name, key, args, passes, fails })
