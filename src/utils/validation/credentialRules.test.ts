import { expect, it } from 'vitest'
import literals from '../../../public/locale/Literals_en.json'
import { brokenRule, credentialRules } from './credentialRules'

const texts = literals.APP.ERROR_MESSAGE
const BOUNDS = { minLength: '4', maxLength: '6', splCharset: '@#' }

it.each([
  ['123', {}, 'MIN_CHAR'],
  ['1234567', {}, 'MAX_CHAR'],
  ['12345', {}, undefined],
  ['12345', { splCharMandatory: 'Y' }, 'SPEC_CHAR'],
  ['12-4 5', { splCharset: '' }, undefined],
  ['12$45', { splCharMandatory: 'N' }, 'PRE_SPEC'],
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
  const message = brokenRule(secret, { ...credentialRules, ...BOUNDS, ...rules }, 'MPIN', texts)
  if (text) expect(message).toContain(texts[text as keyof typeof texts])
  else expect(message).toBeUndefined()
})
