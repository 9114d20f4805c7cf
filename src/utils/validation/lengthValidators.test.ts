/*
 * Checks the length validators against limits given as they stand or through a field, with
 * numbers, empty texts and missing values among the inputs.
 */
import { it } from 'vitest'
import { expectCase, plain, type Case } from '@tests/fixtures/validation'

// The two `pinAndCVVMinLength` rows differ in how 4 arrives: held by a field it refuses "123",
// passed plainly it does not. `undefined` fails a length of 9 because it counts as empty, not as
// the word.
it.each<Case>([
  ['maxLengthValidator', 'maxLength', [plain(3)], ['abc', 123, null, undefined], ['abcd', 1234]],
  ['numberMaxLengthValidator', 'numberMaxLength', [plain('10')], ['123456789'], ['12345678901']],
  ['minLengthValidator', 'minLength', [plain(4)], ['abcd', 12], ['abc', '', null, undefined]],
  ['pinAndCVVMinLengthValidator', 'pinAndCVVMinLength', [4], ['1234'], ['123', undefined]],
  ['pinAndCVVMinLengthValidator', 'pinAndCVVMinLength', [plain(4)], ['123'], []],
  ['lengthEqualsValidator', 'lengthNotEquals', [plain('4')], ['1234', 1234], ['123', '12345', '', null]],
  ['lengthEqualsValidator', 'lengthNotEquals', [plain(9)], [], [undefined]],
  [
    'nonEmptylengthEqualsValidator',
    'nonEmptylengthNotEquals',
    [plain(2)],
    ['12', '', 'undefined', null, undefined],
    ['1'],
  ],
  [
    'lengthEqualsNotReqValidator',
    'lengthNotEqualsAndNotMandetory',
    [plain(2)],
    ['12', '', 'null', null, undefined],
    ['123'],
  ],
])('%s, %s with %j', expectCase)
