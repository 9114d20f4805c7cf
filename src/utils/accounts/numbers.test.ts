/*
 * Checks that `currencyOfAccount` answers only when all the accounts matching a number share one
 * currency.
 */
import { expect, it } from 'vitest'
import type { CustomerInfo } from '@/viewModels/dashboard/customerInfo'
import { currencyOfAccount } from './numbers'

it.each([
  ['501007260588', 'USD'],
  ['Farm - XXXX0588', 'USD'],
  ['501007261477', undefined],
  ['501007269999', undefined],
  ['', undefined],
])('knows the currency of %s only where one account can be meant', (number, currency) => {
  // 501007261477 fits both masks ending in 1477, one in INR and one in USD, hence `undefined`.
  const accounts = [
    { accountId: 'XXXX0588 (Farm)', currency: 'USD' },
    { accountId: 'XXXX1477', currency: 'INR' },
    { accountId: '50XXXX1477', currency: 'USD' },
  ]
  expect(currencyOfAccount({ operativeAccountsList: accounts } as CustomerInfo, number)).toBe(currency)
})
