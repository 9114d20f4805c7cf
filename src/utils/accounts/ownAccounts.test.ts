/*
 * Checks which label `toldApart` leaves on each account.
 */
import { expect, it } from 'vitest'
import { toldApart } from './ownAccounts'

it('shows the whole numbers of accounts that the bank masks alike, or not at all', () => {
  // Two share XXXX1477 and one has no mask, so only XXXX1926 stays masked.
  const accounts = [
    { number: '501001477', masked: 'XXXX1477' },
    { number: '501101477', masked: 'XXXX1477' },
    { number: '501101926', masked: 'XXXX1926' },
    { number: '501105538', masked: '' },
  ]
  expect(toldApart(accounts, 'masked', 'number').map(({ masked }) => masked)).toEqual([
    '501001477',
    '501101477',
    'XXXX1926',
    '501105538',
  ])
})
