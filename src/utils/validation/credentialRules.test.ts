/*
 * Checks secrets against a bank's rules, and the sentence that tells of those rules beforehand.
 * Each row changes a few of the default rules, and the expected texts for broken rules come from
 * the English locale.
 */
import { expect, it } from 'vitest'
import literals from '@/locale/English.json'
import { brokenRule, credentialRules, tellRules } from './credentialRules'

const texts = literals.APP.ERROR_MESSAGE
const BOUNDS = { minLength: '4', maxLength: '6', splCharset: '@#' }

// Some rows differ in one detail: '1212' has two distinct characters, whereas 'aAbB' has four
// because case counts. '91234' is refused for the 1234 inside it.
it.each([
  ['123', {}, 'MIN_CHAR'],
  ['1234567', {}, 'MAX_CHAR'],
  ['12345', {}, undefined],
  ['12345', { splCharMandatory: 'Y' }, 'SPEC_CHAR'],
  ['12-4 5', { splCharset: '' }, undefined],
  ['12$45', { splCharMandatory: 'N' }, 'PRE_SPEC'],
  ['12$45', { splCharset: '' }, 'NO_SPEC'],
  ['12$45', { splCharset: '', splCharMandatory: 'Y' }, undefined],
  ['12a45', { isNumericOnly: 'Y' }, 'IS_NUMERIC_ONLY'],
  ['abcde', { digitMandatory: 'Y' }, 'DIGIT'],
  ['91234', { numericPatternExclude: '1234,0000' }, 'EXC_CHAR'],
  ['12345', { numericPatternExclude: '', numericCharactersExclude: ',777,' }, undefined],
  ['12345', { alphaMandatory: 'Y' }, 'ALPHA'],
  ['ABcDE', { charactersCaseType: 'U' }, 'LOW_CASE'],
  ['abCde', { charactersCaseType: 'L' }, 'UP_CASE'],
  ['abCde', { charactersCaseType: 'B' }, undefined],
  ['xbank', { alphaCharactersExclude: 'bank' }, 'EXC_CHAR'],
  ['1212', { fourDistinctChar: 'Y' }, 'DIS_CHAR'],
  ['aAbB', { fourDistinctChar: 'Y' }, undefined],
])('%s with %j breaks %s', (secret, rules, text) => {
  // Later spreads win, so a row can override the bounds of 4 to 6 as well as the defaults.
  const message = brokenRule(secret, { ...credentialRules, ...BOUNDS, ...rules }, 'MPIN', texts)
  if (text) expect(message).toContain(texts[text as keyof typeof texts])
  else expect(message).toBeUndefined()
})

// Equal bounds shrink to one number, and a mandatory digit adds no words where only digits are
// allowed. BOUNDS plays no part here.
it.each([
  [{ minLength: '4', maxLength: '6', isNumericOnly: 'Y', digitMandatory: 'Y' }, 'Please use 4 to 6 digits.'],
  [{ minLength: '4', maxLength: '4', isNumericOnly: 'Y' }, 'Please use 4 digits.'],
  [
    { minLength: '6', maxLength: '28', alphaMandatory: 'Y', splCharMandatory: 'Y', splCharset: '$&' },
    'Please use 6 to 28 characters. At least one letter. At least one of these: $ &',
  ],
  [{ charactersCaseType: 'B' }, ''],
])('tells of %j beforehand: %s', (rules, words) => {
  expect(tellRules({ ...credentialRules, ...rules }, literals.APP.MYPROFILE.PASSWORD_RULES)).toBe(words)
})
