/*
 * Checks how passwords are rated by the rules in a bank's reply. The rules are given first, then
 * `rate` takes a text for one kind of password, and `ratingOf` tells the outcome or that nothing
 * is shown.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const level = (char: unknown, digits: unknown, specials: unknown) => ({ char, digits, specials })
/**
 * Numbers come both as text and as numbers, and both must work.
 */
const RULES = {
  minLengthOfPassword: '8',
  weak: level(0, 0, 0),
  fair: level(0, 1, 1),
  strong: level('2', 2, 1),
  ironclad: level(4, 2, 2),
}

async function meterWith(rules: unknown = RULES) {
  const { password } = (await startedContext(['myProfile'])).root.myProfile
  password.initPasswordStrengthRules([{ rules: [rules] }])
  return password
}

// A comma lifts the text to "Fair" where a full stop leaves it "Weak". Two digits and two specials
// don't suffice for "Ironclad": "abcdef12@#" stays "Strong".
it.each([
  ['', undefined],
  ['12345678901', undefined],
  ['abc', 'TooShort'],
  ['abcdefgh', 'Weak'],
  ['abcdefg1.', 'Weak'],
  ['abcdefg1,', 'Fair'],
  ['abcdefg12@', 'Strong'],
  ['abcdef12@#', 'Strong'],
  ['a1b2c@d#efgh', 'Ironclad'],
])('rates "%s" as %s', async (text, outcome) => {
  const meter = await meterWith()
  meter.rate('Login', text)
  const rating = meter.ratingOf('Login')
  expect([rating.isHidden, rating.outcome]).toEqual([outcome === undefined, outcome])
  expect(meter.ratingOf('Transaction').isHidden).toBe(true)
})

it('keeps the rules that came first, and rates nothing without any', async () => {
  const meter = await meterWith()
  // Had these rules replaced the first, eight characters would be too short for 20.
  meter.initPasswordStrengthRules([{ rules: [{ ...RULES, minLengthOfPassword: 20 }] }])
  meter.rate('Login', 'abcdefgh')
  expect(meter.ratingOf('Login').outcome).toBe('Weak')

  const another = await meterWith('none')
  another.initPasswordStrengthRules([{ errorMessage: 'Closed', rules: [RULES] }])
  another.rate('Login', 'abcdefgh')
  expect(another.ratingOf('Login').isHidden).toBe(true)
  another.initPasswordStrengthRules([{ mpinRules: [{ minLength: 4, maxLength: 6 }] }])
  another.rate('Login', 'abcdefgh')
  expect(another.ratingOf('Login').isHidden).toBe(true)
  // The level with "x" drops out, so a text that was "Ironclad" above is now "Strong".
  another.initPasswordStrengthRules([{ mpinRules: [{ ...RULES, ironclad: level('x', 0, 0) }] }])
  another.rate('Transaction', 'a1b2c@d#efgh')
  expect(another.ratingOf('Transaction').outcome).toBe('Strong')
})
