import { expect, it } from 'vitest'
import { expectCase, validate, type Case } from '@tests/fixtures/validation'

it.each<Case>([
  ['isAlphaNumericValidator', 'isAlphaNumeric', [], ['Ab1', '', undefined], ['a b', 'ab\n', -1]],
  ['isAlphaNumericWithSpaceValidator', 'isAlphaNumericWithSpace', [], ['A 1'], ['A. B']],
  ['isAlphaNumericWithSpaceAndDotValidator', 'isAlphaNumericWithSpaceAndDot', [], ['A. B'], ['A, B']],
  ['isAlphaNumericWithUnderScoreValidator', 'isAlphaNumericWithUnderScore', [], ['a_1'], ['a-1', 'é']],
  ['alphabetsOnly', 'notValid', [], ['Asha Rao'], ['abc2']],
  ['specialCharaterValidator', 'notValid', [], ['Flat 12-B'], ['Flat #12']],
  ['mandatoryNonZeroSpecialCharValidator', 'requiredNonZero', [], ['12-B'], ['12/B']],
  ['hasSpaceValidator', 'hasSpace', [], ['ab', '', null], ['a\tb', 'a\u00a0b', 'ab\n']],
  ['isPasswordValidator', 'Invalid Password', [], ['abcd1234'], ['abcd123', 'abcd123!', '', null, undefined]],
  ['isNumericPasswordValidator', 'isNumericPassword', [], ['0123', ''], ['1.5', null, undefined]],
  ['notAllCapsValidator', 'notAllCaps', [], ['Abc', '', 12, undefined], ['ABC', '1234']],
])('characters: %s', expectCase)

it.each<Case>([
  ['startValueValidator', 'notValid', ['0'], ['1230', ''], ['0123']],
  ['startValueValidator', 'notValid', ['1.'], ['1', '21.5'], ['1x', '1.5']],
  ['startValueValidator', 'notValid', ['+91'], ['91'], ['+919']],
  ['startValueValidator', 'notValid', [undefined], ['1', undefined], []],
  ['stringEqualsValidator', 'stringNotEqual', ['1234'], ['1234', ''], ['1235', '01234', undefined]],
])('against another value: %s, %s with %j', expectCase)

it.each<Case>([
  [
    'isEmailValidator',
    'Invalid Email',
    [],
    ['asha.rao@bank.example', '"a b"@bank.example', 'a@[10.0.0.1]', ''],
    ['a@bank', 'a@bank.e', 'a..b@bank.example', null, undefined],
  ],
  ['isEmailNotReqValidator', 'Invalid Email', [], ['a@bank.example', '', null, undefined], ['a', 5]],
  [
    'isMobNumberNotReqValidator',
    'Invalid Contact',
    [],
    [...['', '0', '91', '+91', '0091', '+91 - '].map(start => `${start}9876543210`), '', null],
    ['+91 9876543210', '6876543210', '98765432101'],
  ],
  [
    'isPhnNumberNotReqValidator',
    'Invalid Contact',
    [],
    [
      '2125551234',
      '212-555-1234',
      '+1 212 555 1234',
      '212.555.1234 ext. 5',
      'call 2125551234',
      '',
      undefined,
    ],
    ['1125551234', '(212) 555-1234', '2115551234', '2925551234', '2125151234', '2125551234 x'],
  ],
])('addresses: %s', expectCase)

// The texts are so long that a pattern which tries each place anew would take minutes where these take a moment.
it('is not held up by a long text that nearly fits', () => {
  const runs = [' ', 'a', 'a.', '"@a.', '2', '212 '].map(run => run.repeat(400_000))
  const texts = ['', '91', '212', '2125551234', '2125551234x', 'a@', '"'].flatMap(start =>
    runs.map(run => `${start}${run}!`),
  )
  for (const name of [
    'isEmailValidator',
    'isMobNumberNotReqValidator',
    'isPhnNumberNotReqValidator',
  ] as const) {
    for (const text of texts) expect(validate(name, text).passes).toBe(false)
  }
})
