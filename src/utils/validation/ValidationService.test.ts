/*
 * Runs the validation service with the real validators over made-up fields and a made-up
 * validation document. The outcome is read from the returned boolean, the marks on the root object
 * and the log. `setUp` wires these together and hands out the validator object as well, so that a
 * test can replace a validator between two runs; the service looks each one up anew at every
 * check.
 */
import { describe, expect, it, vi } from 'vitest'
import type { ValidationRecord } from '@/processors/ValidationProcessor'
import { BaseValidationService } from './BaseValidationService'
import { ValidationService } from './ValidationService'
import { validationTypes } from './validationTypes'

type Marks = Record<string, string | null>

/** A run's surroundings: the fields' values, and what the validation document asks of them. */
function setUp(fields: object, document: Record<string, ValidationRecord[]>) {
  // The mark `old` stands for what an earlier run left behind. The fields come last, so a test can
  // override the surroundings too.
  const root = {
    pageErrorArr: { old: 'emptyField' } as Marks,
    pageErrorCode: {},
    fieldFaults: {},
    currentDateObj: new Date(),
    ...fields,
  }
  const Logger = { init: vi.fn(), info: vi.fn(), debug: vi.fn(), fatal: vi.fn() }
  // A validator assigned to this object hides the inherited one, as a bank's own does, and leaves
  // the prototype that the other tests share untouched.
  const ExtValidationService = Object.create(new BaseValidationService(root)) as BaseValidationService
  const ValidationProcessor = { getValidationsForField: (field: string) => document[field] }
  const service = new ValidationService(root, {
    Logger,
    ExtValidationService,
    ValidationProcessor,
  } as unknown as ConstructorParameters<typeof ValidationService>[1])
  return { root, Logger, ExtValidationService, run: (...names: string[]) => service.performValidation(names) }
}

describe('a validation run', () => {
  it('marks every failing field, and keeps the first check that each failed', () => {
    const { root, run } = setUp(
      { payee: { name: '', amount: '0', vpa: 'a@b' } },
      {
        'payee.amount': [{ validationType: 'textWithoutZero' }, { validationType: 'ifValuethanNumber' }],
        'payee.vpa': [{ validationType: 'required' }],
        'payee.name': [{ validationType: 'required' }],
      },
    )
    expect(run('payee.amount', 'payee.vpa', 'payee.name')).toBe(false)
    // The amount '0' fails both of its checks. Its error code stays with the first,
    // textWithoutZero, while its mark is 'ifValuethanNumber'. The name is still checked after that
    // failure.
    expect(root.pageErrorArr).toEqual({ 'payee.amount': 'ifValuethanNumber', 'payee.name': 'emptyField' })
    // Compared as entries because toEqual ignores the order of an object's keys, and here the
    // codes must stand in the order of the fields given.
    expect(Object.entries(root.pageErrorCode)).toEqual([
      ['payee.amount', 'textWithoutZero'],
      ['payee.name', 'required'],
    ])
  })

  it('takes away the marks of the last one when all is well', () => {
    const { root, Logger, run } = setUp({ name: 'Asha' }, { name: [{ validationType: 'required' }] })
    expect(run('name')).toBe(true)
    expect(root).toMatchObject({ pageErrorArr: {}, pageErrorCode: {} })
    // toMatchObject accepts additional properties, so the empty objects above would let a leftover
    // mark through.
    expect(root.pageErrorArr).not.toHaveProperty('old')
    expect(Logger.info).toHaveBeenCalledWith('Validation of Service ValidationService: true')
  })

  it('says in the log what it could not check, and goes on', () => {
    // Types are matched exactly, capitals included, and 'constructor' must not find a member that
    // plain objects inherit.
    const document = { name: [{ validationType: 'Required' }, { validationType: 'constructor' }] }
    const { root, Logger, run } = setUp({ name: '' }, document)
    expect(run('name', 'unknown')).toBe(true)
    expect(root.pageErrorArr).toEqual({})
    // Two unknown types and one field without records make three entries; none of them fails the
    // run.
    expect(Logger.fatal).toHaveBeenCalledTimes(3)
  })

  it("uses a bank's own validator, also where others build on it", () => {
    const record = { validationType: 'conditionalRequired', conditionVar: 'isWanted' }
    const { ExtValidationService, run } = setUp({ name: '', isWanted: true }, { name: [record] })
    expect(run('name')).toBe(false)
    // The record asks for conditionalRequired, not required. The replacement takes effect because
    // validators are called on this object and reach each other through it.
    ExtValidationService.requiredValidator = () => true
    expect(run('name')).toBe(true)
  })

  it('refuses a field whose check breaks off', () => {
    const { root, ExtValidationService, run } = setUp(
      { name: 'Asha' },
      { name: [{ validationType: 'required' }] },
    )
    ExtValidationService.requiredValidator = () => {
      throw new Error('broken')
    }
    // 'Asha' would pass the real validator. A check that throws refuses the field, unlike an
    // unknown type, which lets it pass.
    expect(run('name')).toBe(false)
    expect(root.pageErrorArr).toEqual({ name: 'notValid' })
  })

  it('gets an answer from every type, and a mark with every refusal, whatever the fields hold', () => {
    const odd = [
      undefined,
      null,
      true,
      NaN,
      0,
      '',
      'null',
      '(',
      'SET_SECURITY_QUESTIONS',
      new Date(NaN),
      {},
      [null, {}],
    ]
    // A type that is added or dropped has to be counted here as well.
    expect(validationTypes.size).toBe(83)
    for (const [validationType, [, ...keys]] of validationTypes) {
      // Each argument is the name 'other', so a validator that takes it for a field reads the
      // second odd value. Twelve values in both places make 144 runs a type.
      const record = { validationType, ...Object.fromEntries(keys.map(key => [key, 'other'])) }
      const { root, Logger, run } = setUp({}, { field: [record] })
      for (const field of odd) {
        for (const other of odd) {
          Object.assign(root, { field, other })
          // The run comes first, since it replaces the marks that are then counted. A refusal
          // without a mark fails here, and so does a mark without a refusal.
          expect(run('field'), validationType).toBe(Object.keys(root.pageErrorArr).length === 0)
        }
      }
      // A validator that throws is caught and looks like an ordinary refusal with a mark; only the
      // log tells them apart.
      expect(Logger.fatal.mock.calls).toEqual([])
    }
  })

  it('reads the arguments that a type takes as they stand', () => {
    const { root, run } = setUp(
      { kind: 'card', first: '', second: 0, empty: '' },
      {
        a: [{ validationType: 'conditionalParamEqualRequired', conditionVar: 'kind', valueEqual: 'card' }],
        b: [{ validationType: 'conditionalParamEqualRequired', conditionVar: 'kind', valueEqual: 'loan' }],
        c: [{ validationType: 'conditionalRequiredNotOne', conditionVar: 'first, second' }],
        d: [{ validationType: 'conditionalRequiredNotOne', conditionVar: 'first, empty' }],
      },
    )
    // None of the four fields has a value. For `b` the kind is 'card' and not 'loan', so nothing
    // is required. For `c` the 0 in `second` counts as filled in, while for `d` both named fields
    // are empty.
    expect(run('a', 'b', 'c', 'd')).toBe(false)
    expect(root.pageErrorArr).toEqual({ a: 'emptyField', d: 'emptyField' })
  })

  // Each row holds a record, the validator it leads to and the arguments after the field's name. A
  // length of 0 gives way to the mobile length 10, and a missing argument is passed as undefined
  // so that the next keeps its place.
  it.each<[ValidationRecord, string, unknown[]]>([
    [
      { validationType: 'numericValueGreaterthan', numericValue: '5' },
      'numericValueLogicValidator',
      ['5', 'LOGIC_INT_GREATER_THAN'],
    ],
    [
      { validationType: 'fieldValue', field: 'kind', value: 'text', length: 0, mobileLength: 10 },
      'fieldValueValidator',
      ['kind', 'text', 10],
    ],
    [
      { validationType: 'conditionalRequiredForDate', dateField: 'b' },
      'conditionalRequiredForDateValidator',
      [undefined, 'b'],
    ],
    [{ validationType: 'dateValid', conditionVar: 'ignored' }, 'validDateValidator', []],
  ])('calls the validator of %j', (record, member, args) => {
    const { ExtValidationService, run } = setUp({}, { field: [record] })
    const validator = vi.fn(() => true)
    Object.assign(ExtValidationService, { [member]: validator })
    run('field')
    // The number of arguments counts too, so the last row fails if the ignored condition is handed
    // on.
    expect(validator).toHaveBeenCalledWith('field', ...args)
  })
})
