import { describe, expect, it } from 'vitest'
import type { ValidatorName as Name } from './BaseValidationService'
import { expectVerdicts, validate, type Verdicts } from '@tests/fixtures/validation'

describe('a value', () => {
  const date = new Date(0)

  it.each<Verdicts>([
    {
      name: 'requiredValidator',
      key: 'emptyField',
      passes: [0, false, date, '0', ' '],
      fails: ['', 'null', [], null, undefined],
    },
    {
      name: 'byPassRequiredValidator',
      key: 'byPassRequired',
      passes: [0, 'a'],
      fails: [null, '', undefined],
    },
    {
      name: 'mandatoryValidator',
      key: 'requiredNonZero',
      passes: ['abc', 1],
      fails: ['null', '', '0', undefined],
    },
    {
      name: 'mandatoryAndNonZeroValidator',
      key: 'requiredNonZero',
      passes: ['abc', 'null', NaN, '0.5'],
      fails: ['0', '', '-1', ' ', null, undefined],
    },
    {
      name: 'requiredNonZeroValidator',
      key: 'requiredNonZero',
      passes: ['0', '', null, undefined],
      fails: [0],
    },
    {
      name: 'textWithoutZeroValidator',
      key: 'textWithoutZero',
      passes: ['', '10', null, undefined],
      fails: [0, '0', '000', '0.00', '+0', ' '],
    },
    {
      name: 'ifValuethanNumberValidator',
      key: 'ifValuethanNumber',
      passes: [0, '', null, undefined, '10'],
      fails: ['0', '0.00', [0]],
    },
    {
      name: 'NonZeroifValueConditionallyValidator',
      key: 'NonZeroifValueConditionally',
      passes: [0, '', null, undefined, '10', 'abc'],
      fails: ['0', '0.00'],
    },
  ])('of $name', expectVerdicts)
})

describe('an empty field is wanted only under a condition', () => {
  it.each<{ name: Name; wanted: unknown[]; free: unknown[] }>([
    {
      name: 'conditionalRequiredValidator',
      wanted: [null, 'null', true, '', [], undefined],
      free: [false, 0, 'N'],
    },
    {
      name: 'conditionalMandatoryValidator',
      wanted: [true, 5, 'N', 'false'],
      free: [undefined, 'null', 0, '0', ' ', []],
    },
    { name: 'conditionalRequiredNullValidator', wanted: [undefined, 0, 'N'], free: [null, '', 'null'] },
    {
      name: 'conditionalAccountRequiredValidator',
      wanted: ['Debit to Account', 'account'],
      free: ['card', undefined],
    },
    { name: 'conditionalRequiredValidatorForForcePasword', wanted: [true], free: ['true', 1] },
    { name: 'conditionalRequiredValidatorForTrueCondition', wanted: [true], free: ['true', 1] },
    {
      name: 'stepUpRequiredValidator',
      wanted: ['SMS_OTP', 'RSA_SECURE_ID'],
      free: ['SECURITY_QUESTIONS', undefined],
    },
  ])('of $name', ({ name, wanted, free }) => {
    for (const condition of wanted)
      expect([condition, validate(name, '', condition).passes]).toEqual([condition, false])
    for (const condition of free)
      expect([condition, validate(name, '', condition).passes]).toEqual([condition, true])
    expect(validate(name, 'filled', wanted[0]).passes).toBe(true)
  })
})

it.each<[Name, unknown[], boolean, object]>([
  ['stepUpRequiredValidator', [[], 'SMS_OTP'], true, {}],
  ['nonZeroMultipleFieldValidator', [0, 'abc'], false, { 'values[0]': 'nonZeroMultipleField' }],
  [
    'nonZeroMultipleFieldValidator',
    ['abc', 0],
    false,
    { 'values[0]': 'nonZeroMultipleField', 'values[1]': 'requiredNonZero' },
  ],
  [
    'nonZeroMultipleFieldValidator',
    [0, 0],
    false,
    { 'values[0]': 'nonZeroMultipleField', 'values[1]': 'requiredNonZero' },
  ],
  ['nonZeroMultipleFieldValidator', ['0', '0'], true, {}],
  ['nonZeroMultipleFieldValidator', [0, 5], true, {}],
  ['conditionalRequiredForDateValidator', ['', 2, '2024-01-01'], false, { 'values[0]': 'emptyField' }],
  ['conditionalRequiredForDateValidator', ['', 2, ''], true, {}],
  ['conditionalRequiredForDateValidator', ['', true, ''], false, { 'values[0]': 'emptyField' }],
  [
    'conditionalNonZeroRequiredValidatorForTrueCondition',
    ['0.5', true],
    false,
    { 'values[0]': 'requiredNonZero' },
  ],
  [
    'conditionalNonZeroRequiredValidatorForTrueCondition',
    [undefined, true],
    false,
    { 'values[0]': 'requiredNonZero' },
  ],
  ['conditionalNonZeroRequiredValidatorForTrueCondition', ['5abc', true], true, {}],
  ['conditionalNonZeroRequiredValidatorForTrueCondition', ['0', false], true, {}],
  [
    'requiredNonZeroConditionallyValidator',
    ['0', true],
    false,
    { 'values[0]': 'NonZeroifValueConditionally' },
  ],
  ['requiredNonZeroConditionallyValidator', ['0', false], true, {}],
  [
    'atleatOneFieldSelectedValidator',
    ['', '', true],
    false,
    { 'values[0]': 'emptyField', 'values[1]': 'emptyField' },
  ],
  ['atleatOneFieldSelectedValidator', ['', '', false], true, {}],
  ['atleatOneFieldSelectedValidator', ['', undefined, true], true, {}],
  [
    'atleatOneYearFieldSelectedValidator',
    [...Array<string>(12).fill(''), 'Y'],
    false,
    { 'values[0]': 'emptyField', 'values[1]': 'emptyField' },
  ],
  ['atleatOneYearFieldSelectedValidator', [...Array<string>(11).fill(''), '4', 'Y'], true, {}],
])('%s of %j: %j', (name, values, passes, errors) => {
  expect(validate(name, ...values)).toEqual({ passes, errors })
})
