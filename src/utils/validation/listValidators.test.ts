/*
 * Exercises the validators for lists, where a failure marks an element, the list itself or one
 * member of a row. The first table names the indexes that must be marked, so a check that stopped
 * at its first failure would not pass. The row tests share a helper that builds a two-row list and
 * expects a mark on the second row or none.
 */
import { describe, expect, it } from 'vitest'
import type { ValidatorName } from './BaseValidationService'
import { expectCase, plain, validate, validatorsOver, type Case } from '@tests/fixtures/validation'

const [ASK, SET] = ['SECURITY_QUESTIONS', 'SET_SECURITY_QUESTIONS']
/**
 * Questions 1 and 3 are selected, so the first answer pair belongs to index 1 and the second to
 * index 3. With "2,Rex|4," the empty second answer is therefore marked at 3.
 */
const selection = [false, true, false, true]
const questions = ['a', 'b', 'c', 'd']

// Columns are the validator, the field's value with its further arguments, the error key and the
// marked indexes. A text is split into characters, so "105" is marked at 1. In the `ASK` row "4"
// passes for want of a comma, and "5,undefined yet" counts as an answer.
it.each<[ValidatorName, unknown[], string, number[]]>([
  ['arrayMaxLengthValidator', [['abc', 'abcd', null, 1234], plain(3)], 'arrayMaxLength', [1, 3]],
  ['arrayMaxLengthValidator', [undefined, plain(3)], '', []],
  ['validateBasedOnArrayValidation', [['NaN', 'null', '0', '', undefined]], 'indexEmptyField', [0, 1, 3, 4]],
  ['validateBasedOnArrayValidation', [Object.assign([], { 1: 'a' })], 'indexEmptyField', [0]],
  ['validateBasedOnArrayValidation', [undefined], 'indexEmptyField', [0]],
  ['validateBasedOnArrayValidation', [[]], '', []],
  [
    'validateNonZeroArrayValidation',
    [['0', '', '-5', 'abc', '1,500.00', undefined]],
    'requiredNonZero',
    [0, 1, 2, 5],
  ],
  ['validateNonZeroArrayValidation', ['105'], 'requiredNonZero', [1]],
  [
    'validateBasedOnIndex',
    [
      ['0', '', '500'],
      [0, 2],
    ],
    'requiredNonZero',
    [0],
  ],
  ['validateBasedOnIndex', [['0'], undefined], '', []],
  [
    'rqdValidateBasedOnIndex',
    [
      ['', 'null', '5'],
      ['0', 1, 2, 3],
    ],
    'requiredNonZero',
    [0, 1, 3],
  ],
  [
    'arrayBasedOnKeyValidator',
    [[], '1,Rex|2,undefined|3,|4|5,undefined yet', ASK],
    'arrayBasedOnKey',
    [1, 2],
  ],
  ['arrayBasedOnKeyValidator', [[], undefined, ASK], 'arrayBasedOnKey', [0]],
  ['arrayBasedOnKeyValidator', [[], '2,Rex|4,', SET, selection, questions], 'arrayBasedOnKey', [3]],
  ['arrayBasedOnKeyValidator', [[], '2,Rex', SET, selection, undefined], 'arrayBasedOnKey', [3]],
  ['arrayBasedOnKeyValidator', [[], '1,', 'SMS_OTP'], '', []],
])('%s of %j marks with "%s" the elements %j', (name, values, key, marked) => {
  const errors = Object.fromEntries(marked.map(i => [`values[0][${i}]`, key]))
  expect(validate(name, ...values)).toEqual({ passes: !marked.length, errors })
})

// Roles match strictly, so 1 and "1" differ, and NaN never equals itself. With a count of 2 a
// third, empty element is ignored, 0 counts as filled and a list of one is too short; a count of
// -1 asks for nothing.
it.each<Case>([
  [
    'isSameRoleSelectedValidator',
    'SameRoles',
    [],
    [[1, '1'], [NaN, NaN], [], 11, null],
    [['a', 'b', 'a'], 'aa'],
  ],
  [
    'requiredIfPresentInArrayValidator',
    'emptyField',
    [2],
    [['a', 0, '']],
    [['a', ''], [null, 'b'], ['a'], undefined],
  ],
  ['requiredIfPresentInArrayValidator', 'emptyField', [-1], [['', '']], []],
])('%s marks the list itself', expectCase)

it("checks listed elements with a bank's own validator", () => {
  const service = validatorsOver([[''], [0]])
  // The empty element at index 0 is let through only because the validator is looked up on the
  // service at each call.
  service.mandatoryValidator = () => true
  expect(service.rqdValidateBasedOnIndex('values[0]', 'values[1]')).toBe(true)
})

describe('a row', () => {
  function expectMark(name: ValidatorName, length: unknown, row: object, key?: string) {
    // The sound first row must stay unmarked, which shows that the mark carries the index of the
    // failing row.
    const rows = [{ kind: 'other', text: 'fine' }, row]
    expect(validate(name, rows, plain('kind'), plain('text'), plain(length))).toEqual({
      passes: !key,
      errors: key ? { 'values[0][1].text': key } : {},
    })
  }

  // Phone kinds need exactly 10 characters, while `payeeInputSize` caps the other kinds too: the
  // valid email address has 17 characters and exceeds 12.
  it.each([
    ['Mobile No', '987654321', 'lengthNotEquals'],
    ['Mobile No', '9876543210', undefined],
    ['fax', '', undefined],
    ['sms', undefined, undefined],
    ['email', 'abc', 'Invalid Email'],
    ['email', 'asha@bank.example', 'lengthNotEquals'],
    [undefined, '1234567890123', 'lengthNotEquals'],
  ])('that may be left empty, of the kind %s with %j: %s', (kind, text, key) => {
    expectMark('fieldValueValidator', 10, { kind, text, payeeInputSize: '12' }, key)
  })

  // An empty text gets a different key by kind, since "sms" and "email" are decided before the
  // general check for emptiness. An empty `size` sets no limit, so 13 digits pass, and kinds
  // without a rule of their own are not measured.
  it.each([
    ['Consumer Code', 'AB12', undefined],
    ['consumer code', 'AB-12', 'Special Characters'],
    ['consumer code', '0', 'lengthNotEquals'],
    ['consumer code', '', 'emptyField'],
    ['generic number', undefined, 'emptyField'],
    ['mobile no', '1234567890123', 'lengthNotEquals'],
    ['mobile no', '+919876', undefined],
    ['mobile no', '1234567890123', undefined, ''],
    ['sms', '', 'lengthNotEquals'],
    ['email', '', 'Invalid Email'],
    ['other', 'null', 'emptyField'],
    [undefined, 'longer than twelve', undefined],
  ])('that must be filled, of the kind %s with %j: %s', (kind, text, key, size = '12') => {
    expectMark('fieldValueVariableValidator', 'size', { kind, text, size }, key)
  })
})
