/*
 * Checks that an inserted value is not searched again, though it holds `$&` and `{AND}`.
 */
import { expect, it } from 'vitest'
import { filled } from './filled'

it('puts each value into its place, as it stands', () => {
  const texts = { AND: 'and', DEED: 'Pay' }
  expect(filled('{DEED} {name} {AND} {other}: {AND}', { ...texts, name: '$& {AND}' })).toBe(
    'Pay $& {AND} and {other}: and',
  )
})
