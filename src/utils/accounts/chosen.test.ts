/*
 * Runs `asChosen` on pairs of spellings: the customer's choice replaces the bank's words only
 * where these are empty or can mean the same account.
 */
import { expect, it } from 'vitest'
import { asChosen } from './chosen'

// "5020XXXX1477" ends like 501009001477 but starts differently, so the bank's words stay.
it.each([
  ['', 'Farm - XXXX0588', 'Farm - XXXX0588'],
  ['XXXX0588', 'Farm - XXXX0588', 'Farm - XXXX0588'],
  ['501007260588', 'Farm - XXXX0588', 'Farm - XXXX0588'],
  ['5010****0588', 'Farm - 501007260588', 'Farm - 501007260588'],
  ['XXXX1477 (Savings)', '501009001477', '501009001477'],
  // The bank means another account, or none.
  ['501009101477', 'Savings - 501009001477', '501009101477'],
  ['5020XXXX1477', 'Savings - 501009001477', '5020XXXX1477'],
  ['XXXX1926', 'Farm - XXXX0588', 'XXXX1926'],
  ['Account', 'Farm - XXXX0588', 'Account'],
  ['XXXX1926', '', 'XXXX1926'],
])('shows "%s", of which the customer has chosen "%s", as "%s"', (told, chosen, shown) => {
  expect(asChosen(told, chosen)).toBe(shown)
})
